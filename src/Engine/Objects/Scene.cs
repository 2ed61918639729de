namespace Tervik.Engine.Objects;

/// <summary>A loaded tree of objects.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name => name;
    public IReadOnlyList<SceneObject> Roots => roots;

    internal void AddRoot(SceneObject root) => roots.Add(root);
    internal void RemoveRoot(SceneObject root) => roots.Remove(root);

    internal void DestroyAll()
    {
        for (var i = roots.Count - 1; i >= 0; i = Math.Min(i, roots.Count) - 1)
            roots[i].DestroyNow();
    }
}
