/*
 * Turns a press or drag into a share of the rectangle's width, and that into a value between Min
 * and Max. Follow only sets Value; the setter rounds, limits, moves the filling and handle through
 * Show, and tells Changed if the number differs and the slider is active.
 */
namespace Tervik.Engine.UI;

/// <summary>Lets the player choose a value by dragging a handle, or pressing anywhere, along its rectangle.</summary>
public sealed class InputSlider : Control, IPressHandler, IDragHandler
{
    float value;

    [Designer] public float Min { get; set; }
    [Designer] public float Max { get; set; } = 1;

    /// <summary>Values between are rounded to multiples of this from the smallest; 0 for none.</summary>
    [Designer] public float Step { get; set; }

    /// <summary>Reaches from the left end to the value.</summary>
    [Designer] public RectTransform? Filling { get; set; }
    [Designer] public RectTransform? Handle { get; set; }

    [Designer]
    public float Value
    {
        get => value;
        set
        {
            // Rounded first and limited after, so Max can be reached off the steps: from 1 in
            // steps of 2, 6.2 becomes 7, and with Max 6 it ends as 6.
            var next = Step > 0 ? Min + MathF.Round((value - Min) / Step) * Step : value;
            // A Max below Min would make Clamp throw; this way the value is Min.
            next = Math.Clamp(next, Min, MathF.Max(Min, Max));
            if (next == this.value)
                return;
            this.value = next;
            Show();
            if (IsActive)
                Changed?.Invoke(next);
        }
    }

    public Action<float>? Changed { get; set; }

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);
    public void OnPointerUp(PointerEvent pointer) { }
    public void OnBeginDrag(PointerEvent pointer) { }
    public void OnDrag(PointerEvent pointer) => Follow(pointer);
    public void OnEndDrag(PointerEvent pointer) { }

    protected internal override void OnEnable() => Show();

    void Follow(PointerEvent pointer)
    {
        if (!CanBeUsed)
            return;
        var rect = (RectTransform)Transform;
        var place = Canvas.FromScreen(rect, pointer.Position).X - rect.Rect.X;
        // With 10 to 20 over a width of 200, a press at 50 gives 12.5. A pointer beyond either end
        // gives that end, and the least width of 1 avoids dividing by zero.
        Value = Min + (Max - Min) * Math.Clamp(place / MathF.Max(rect.Size.X, 1), 0, 1);
    }

    void Show()
    {
        var share = Max > Min ? (value - Min) / (Max - Min) : 0;
        if (Filling.IsAlive())
            Filling.AnchorMax = Filling.AnchorMax with { X = share };
        if (!Handle.IsAlive())
            return;
        (Handle.AnchorMin, Handle.AnchorMax) = (Handle.AnchorMin with { X = share }, Handle.AnchorMax with { X = share });
    }
}
