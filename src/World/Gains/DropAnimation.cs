namespace Tervik.World.Gains;

/// <summary>Base of the animations that are objects in the world.</summary>
public abstract class DropAnimation : Component, IDropAnimation
{
    public virtual DropAnimator.Settings Settings { get; set; } = null!;

    public abstract void Play(ItemData? item, double count, DisplayType displayType, Transform? from, Transform? to, ResourceIndicator? indicator);

    protected void Despawn() => DropAnimator.DespawnParticleEffect(this);
}
