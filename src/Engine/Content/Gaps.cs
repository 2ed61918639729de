namespace Tervik.Engine.Content;

/// <summary>Finds members that content left empty though the code counts on them.</summary>
static class Gaps
{
    public static IEnumerable<string> In(object owner) =>
        from member in DesignerMember.Of(owner.GetType())
        where member.IsRequired && member.Get(owner) == null
        select $"{owner.GetType().Name} needs a \"{MemberNames.Shown(member.Name)}\"";

    /// <summary>The same for every component of a tree, told with the object's path.</summary>
    public static IEnumerable<string> In(SceneObject root, string path = "")
    {
        var own = root.Components.SelectMany(In).Select(gap => path == "" ? gap : $"\"{path}\": {gap}");
        return own.Concat(root.Transform.Children.SelectMany(child => In(child.SceneObject, path == "" ? child.Name : $"{path}/{child.Name}")));
    }
}
