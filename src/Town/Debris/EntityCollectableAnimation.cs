namespace Tervik.Town.Debris;

/// <summary>An effect that knows itself how to play on what is collected, and when it is over.</summary>
public abstract class EntityCollectableAnimation : Component
{
    public abstract IEnumerator PlayAnimation(SceneObject target);
}
