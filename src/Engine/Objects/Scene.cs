namespace Tervik.Engine.Objects;

/// <summary>A loaded tree of objects.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name => name;
    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Whether it is being unloaded, or was. Whatever is put into it then is gone at once.</summary>
    internal bool IsClosed { get; private set; }

    internal void AddRoot(SceneObject root) => roots.Add(root);
    internal void RemoveRoot(SceneObject root) => roots.Remove(root);

    /// <summary>Takes over all that lies below a holder, and brings it to life together.</summary>
    internal void TakeChildren(Transform holder)
    {
        SceneObject[] taken = [.. holder.Children.Select(child => child.SceneObject)];
        foreach (var root in taken)
            root.Transform.Place(null, this, keepWorldPlace: false);
        SceneObject.RefreshActive(taken);
    }

    internal void Close()
    {
        IsClosed = true;
        for (var i = roots.Count - 1; i >= 0; i = Math.Min(i, roots.Count) - 1)
            roots[i].DestroyNow();
    }
}
