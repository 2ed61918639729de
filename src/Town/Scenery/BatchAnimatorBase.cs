namespace Tervik.Town.Scenery;

/// <summary>Changes the look of many things, a few at a time. Events of the scene start it.</summary>
public abstract class BatchAnimatorBase : Component
{
    /// <summary>The routine that does it, if it takes a while.</summary>
    public abstract Routine? Show();

    public virtual SceneObject[]? GetTargets() => null;
}
