namespace Tervik.SDK.World.Areas;

/// <summary>Shows that an area is being cleared. Made for one cell, it spreads over the whole area.</summary>
public class ZoneProgressAnimation : Component
{
    public virtual void Init(Area _area)
    {
        Transform.Position = _area.Center;
        Transform.LocalScale = _area.Size.SetY(1);
    }

    public virtual void DestroyAnimated() => SceneObject.Destroy();
}
