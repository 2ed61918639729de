using System.Collections.Concurrent;

namespace Tervik.Engine.Content;

/// <summary>Finds what content left out though the code counts on it.</summary>
static class Gaps
{
    /// <summary>The partners that each class needs.</summary>
    static readonly ConcurrentDictionary<Type, INeed[]> known = [];

    public static IEnumerable<string> In(object owner) => InItself(owner).Concat(
        from member in DesignerMember.Of(owner.GetType())
        from part in PartsOf(member.Get(owner))
        from gap in In(part)
        select gap);

    /// <summary>The plain values in a member. What has a place of its own, such as assets, components and what judges itself, is looked at there.</summary>
    static IEnumerable<object> PartsOf(object? value) => value switch
    {
        null or string or Asset or IMortal or IChecked => [],
        IDictionary values => values.Values.Cast<object?>().SelectMany(PartsOf),
        IList values => values.Cast<object?>().SelectMany(PartsOf),
        _ when value.GetType() is { IsValueType: false, Assembly: var home } && home != typeof(object).Assembly => [value],
        _ => [],
    };

    static IEnumerable<string> InItself(object owner) =>
        from member in DesignerMember.Of(owner.GetType())
        let value = member.Get(owner)
        where value == null ? member.IsRequired : member.Rules.Names is { } kind && value is string { Length: > 0 } name && !Assets.Has(kind, name)
        select value == null
            ? $"{owner.GetType().Name} needs a \"{MemberNames.Shown(member.Name)}\""
            : $"{owner.GetType().Name} needs a {member.Rules.Names!.Name} \"{value}\", unless its \"{MemberNames.Shown(member.Name)}\" is another";

    /// <summary>The same for every component of a tree, told with the object's path.</summary>
    public static IEnumerable<string> In(SceneObject root, SceneObject? scene = null, string path = "")
    {
        var own = root.Components.SelectMany(component => In(component).Concat(FindMissingPartners(component, scene)).Concat(Judge(component, scene)));
        return own.Select(gap => path == "" ? gap : $"\"{path}\": {gap}")
            .Concat(root.Transform.Children.SelectMany(child => In(child.SceneObject, scene, path == "" ? child.Name : $"{path}/{child.Name}")));
    }

    static IEnumerable<string> FindMissingPartners(Component component, SceneObject? scene) =>
        from need in known.GetOrAdd(component.GetType(), static type => [.. type.GetCustomAttributes(true).OfType<INeed>()])
        where !need.IsMet(component, scene)
        select $"{component.GetType().Name} needs {need.Missing}";

    static IEnumerable<string> Judge(Component component, SceneObject? scene) =>
        scene != null && component is ISceneChecked judge ? judge.FindMistakes(scene) : [];
}
