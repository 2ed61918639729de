/*
 * Removes a figure from its land half a second after a puff, once its Area is unlocked, whether an
 * event tells of it or the land is already open when the view is enabled.
 */
namespace Tervik.Town.Land;

/// <summary>Somebody on land that isn't open yet. When it is, he is gone in a puff.</summary>
public abstract class EntityOnClosedLand : EntityBase
{
    const float LeaveTime = 0.5f;

    bool isLeaving;

    /// <summary>Where it lives.</summary>
    public virtual Area? Area { get; set; }

    protected override void Init()
    {
        base.Init();
        var map = GetData<ComponentMapObjectData>()!;
        (map.IsDynamic, map.IsDraggable) = (true, false);
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        isLeaving = false;
        Area.OnGlobalUnlocked += OnUnlocked;
        // The land may have been opened while the view was disabled and not listening.
        OnUnlocked(null, true);
    }

    protected override void OnViewDisable()
    {
        Area.OnGlobalUnlocked -= OnUnlocked;
        base.OnViewDisable();
    }

    void OnUnlocked(Area? area, bool isUnlocked)
    {
        // Events of other areas arrive too, so the figure's own Area is tested, not the argument;
        // isLeaving prevents a second puff and Destroy.
        if (!isUnlocked || isLeaving || Area is not { Unlocked: true } || ViewObject.OrNull() is not { } view)
            return;
        isLeaving = true;
        Effects.Play(view.Transform.Position, "Puff");
        view.CallTimeout(() => Destroy(isClearing: false, removeViewObject: true), LeaveTime);
    }
}
