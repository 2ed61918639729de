namespace Tervik.Engine.Content;

/// <summary>A tree of objects from which copies are made.</summary>
public sealed class Template : Asset
{
    readonly Action complete = () => { };
    readonly Func<SceneObject>? build;
    SceneObject? root;

    public Template(SceneObject root) => this.root = root;

    /// <param name="build">Makes the bare tree.</param>
    /// <param name="complete">Fills in the components, which may refer to this very template.</param>
    internal Template(Func<SceneObject> build, Action complete) => (this.build, this.complete) = (build, complete);

    /// <summary>The original, which lies in no scene. It is made when first asked for.</summary>
    public SceneObject Root
    {
        get
        {
            if (root != null)
                return root;
            root = build!();
            complete();
            return root;
        }
    }

    public SceneObject Copy(Transform? parent = null) => Root.Copy(parent);

    /// <summary>A copy, seen as one of the components at its root.</summary>
    public T Copy<T>(Transform? parent = null) where T : class =>
        Copy(parent).Get<T>() ?? throw new InvalidOperationException($"The template \"{Id}\" has no {typeof(T).Name} at its root.");
}
