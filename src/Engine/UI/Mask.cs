namespace Tervik.Engine.UI;

/// <summary>Hides what its children show outside its rectangle.</summary>
public sealed class Mask : Component
{
    Placement place;

    internal Mask? Outer { get; set; }
    internal Canvas Canvas { get; set; } = null!;

    /// <summary>What can be seen through it and all masks around it, in pixels.</summary>
    internal Rect Opening { get; private set; }

    /// <summary>Masks are refreshed from the outside in.</summary>
    internal void Refresh()
    {
        place.Refresh(Transform, Canvas);
        var own = place.Cover(((RectTransform)Transform).Rect);
        Opening = Outer == null ? own : own.Intersect(Outer.Opening);
    }

    protected internal override void OnEnable() => RectTransform.Arrangement++;
    protected internal override void OnDisable() => RectTransform.Arrangement++;
}
