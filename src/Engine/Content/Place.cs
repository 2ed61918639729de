namespace Tervik.Engine.Content;

/// <summary>Where in a tree of objects a value is written: paths start at the object, or with "/" at the root.</summary>
readonly record struct Place(SceneObject? Here, SceneObject? Root)
{
    /// <summary>What a text such as "Panel/Title", "..", "/Shop" or "Panel:Image" means for a member that takes this class.</summary>
    public object Find(Type type, Entry text)
    {
        if (Here == null || Root == null)
            throw new Mistake(text, $"there are no objects to refer to here; expected \"@\" and the name of a template");
        var (path, component) = text.Text.Split(':') is [var before, var after] ? (before, after) : (text.Text, null);
        var found = path.StartsWith('/') ? Root : Here;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            found = Step(found, name, text);
        return Pick(found, type, component, text);
    }

    /// <summary>The object itself or its component, as a member of this class wants it.</summary>
    public static object Pick(SceneObject owner, Type type, string? component, Entry text)
    {
        if (type == typeof(SceneObject))
            return owner;
        var wanted = component == null ? type : TypeCatalog.Find(component, type).FirstOrDefault() ?? throw new Mistake(text, $"there is no component \"{component}\" that fits here");
        return owner.Components.FirstOrDefault(other => wanted.IsInstanceOfType(other) && (wanted != typeof(Component) || other != owner.Transform))
            ?? throw new Mistake(text, $"\"{owner.Name}\" has no {wanted.Name}");
    }

    static SceneObject Step(SceneObject from, string name, Entry text) => name switch
    {
        "." => from,
        ".." => from.Transform.Parent?.SceneObject ?? throw new Mistake(text, $"nothing lies above \"{from.Name}\""),
        _ => from.Transform.FindChild(name)?.SceneObject
            ?? throw new Mistake(text, $"\"{from.Name}\" has no child \"{name}\"{Spelling.Hint(name, from.Transform.Children.Select(child => child.Name))}"),
    };
}
