namespace Tervik.SDK.Objects;

/// <summary>Finds and adds things on scene objects.</summary>
public static class ExGameObject
{
    /// <summary>Adds a component like another one.</summary>
    public static Component AddComponent(this SceneObject go, Component clonnedComponent) =>
        go.Add(clonnedComponent.GetType()).CopyValues(clonnedComponent)!;

    public static T GetComponentForced<T>(this SceneObject go) where T : Component, new() => go.GetOrAdd<T>();

    public static T? GetComponentInChildren<T>(this SceneObject go, bool includeInactive) where T : class =>
        go.GetInChildren<T>(includeInactive);

    /// <summary>Among the direct children only.</summary>
    public static SceneObject? FindChild(this SceneObject? go, string name) => go?.Transform.FindChild(name)?.SceneObject;

    /// <summary>The object itself or the first active one below it, depth first.</summary>
    public static SceneObject? FindChildGameObject(this SceneObject go, string withName)
    {
        if (go.Name == withName)
            return go;
        foreach (var child in go.Transform.Children)
            if (child.SceneObject.IsActive && FindChildGameObject(child.SceneObject, withName) is { } found)
                return found;
        return null;
    }
}
