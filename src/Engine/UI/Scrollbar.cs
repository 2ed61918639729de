/*
 * Keeps a handle and a scroll view in step both ways. OnLateFrame turns the view's position and
 * visible share into the handle's anchors; a press or drag goes through Follow, which only sets
 * the view's position and leaves the handle to OnLateFrame.
 */
namespace Tervik.Engine.UI;

/// <summary>Shows where a scroll view stands, and moves it. It hides its handle while everything fits.</summary>
public sealed class Scrollbar : Component, IPressHandler, IDragHandler
{
    const float SmallestHandle = 0.08f;

    /// <summary>
    /// The handle's share of the bar. Until OnLateFrame has measured it, 1 makes Follow ignore the
    /// pointer.
    /// </summary>
    float size = 1;

    [Designer] public ScrollView? View { get; set; }

    /// <summary>Stretches along the bar.</summary>
    [Designer] public RectTransform? Handle { get; set; }
    [Designer] public bool IsHorizontal { get; set; }

    int Axis => IsHorizontal ? 0 : 1;

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);
    public void OnPointerUp(PointerEvent pointer) { }
    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnDrag(PointerEvent pointer) => Follow(pointer);
    public void OnEndDrag(PointerEvent pointer) { }

    protected internal override void OnLateFrame()
    {
        if (!View.IsAlive() || !View.Content.IsAlive() || !Handle.IsAlive())
            return;
        size = Math.Clamp(View.View.Size[Axis] / MathF.Max(View.Content.Size[Axis], 1), SmallestHandle, 1);
        Handle.SceneObject.IsOn = size < 1;
        // A view of 300 on a content of 1200 gives size 0.25, so start runs from 0 to 0.75.
        var start = Math.Clamp(View.NormalizedPosition[Axis], 0, 1) * (1 - size);
        var (min, max) = (Handle.AnchorMin, Handle.AnchorMax);
        (min[Axis], max[Axis]) = (start, start + size);
        (Handle.AnchorMin, Handle.AnchorMax) = (min, max);
    }

    void Follow(PointerEvent pointer)
    {
        // A size of 1 would make Follow divide by zero.
        if (!View.IsAlive() || size >= 1)
            return;
        var rect = (RectTransform)Transform;
        var place = (Canvas.FromScreen(rect, pointer.Position) - rect.Rect.Min) / Vector2.Max(rect.Size, Vector2.One);
        var position = View.NormalizedPosition;
        // Centres the handle on the pointer: place 0.5 with size 0.25 gives 0.375 / 0.75 = 0.5.
        position[Axis] = Math.Clamp((place[Axis] - size / 2) / (1 - size), 0, 1);
        View.NormalizedPosition = position;
    }
}
