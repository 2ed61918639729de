namespace Tervik.Engine.UI;

/// <summary>A window onto a larger content, which the player drags, flings or turns with the wheel. At the ends it gives way and springs back.</summary>
public sealed class ScrollView : Component, IDragHandler, IScrollHandler
{
    /// <summary>The speed that is left after a second of gliding.</summary>
    const float Glide = 0.135f;

    /// <summary>How eagerly the content returns from beyond its end, and follows the wheel.</summary>
    const float SpringRate = 14, WheelRate = 20;

    const float Slowest = 2;

    Vector2 grabbed;
    Vector2 contentWhenGrabbed;
    Vector2 seenPlace;
    Vector2 seenRoom;
    Vector2 wheelLeft;
    bool isDragged;

    /// <summary>What is moved; a child of the viewport.</summary>
    [Designer] public RectTransform? Content { get; set; }

    /// <summary>The rectangle through which the content is seen; without one, the scroll view's own.</summary>
    [Designer] public RectTransform? Viewport { get; set; }
    [Designer] public bool IsHorizontal { get; set; }
    [Designer] public bool IsVertical { get; set; } = true;

    /// <summary>Whether the ends give way; otherwise they are hard.</summary>
    [Designer] public bool IsElastic { get; set; } = true;

    /// <summary>Units for each notch of the wheel.</summary>
    [Designer] public float WheelStep { get; set; } = 80;

    /// <summary>In units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>Told the normalized position after the content, or the room for it, changed.</summary>
    public Action<Vector2>? Moved { get; set; }

    public RectTransform View => Viewport.OrNull() ?? (RectTransform)Transform;

    /// <summary>Where the content stands: (0, 0) shows its lower left end, (1, 1) its upper right one. Content that fits is at its start.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (hidden, start) = (Hidden, View.Rect.Min - ContentRect.Min);
            return new(hidden.X > 0 ? start.X / hidden.X : 0, hidden.Y > 0 ? start.Y / hidden.Y : 1);
        }
        set
        {
            var way = View.Rect.Min - ContentRect.Min - value * Vector2.Max(Hidden, Vector2.Zero);
            Velocity = wheelLeft = Vector2.Zero;
            Move(way);
        }
    }

    Vector2 Axes => new(IsHorizontal ? 1 : 0, IsVertical ? 1 : 0);

    /// <summary>How much of the content is out of sight.</summary>
    Vector2 Hidden => ContentRect.Size - View.Rect.Size;

    /// <summary>The content's rectangle in the viewport.</summary>
    Rect ContentRect
    {
        get
        {
            if (!Content.IsAlive())
                return View.Rect;
            var (place, rect) = (Content.LocalPosition, Content.Rect);
            return rect with { X = rect.X + place.X, Y = rect.Y + place.Y };
        }
    }

    /// <summary>The way back to where the content may rest.</summary>
    Vector2 WayBack
    {
        get
        {
            var (view, content) = (View.Rect, ContentRect);
            var toStart = new Vector2(view.X - content.X, view.Max.Y - content.Max.Y);
            var toEnd = new Vector2(view.Max.X - content.Max.X, view.Y - content.Y);
            return Axes * new Vector2(
                toStart.X < 0 || content.Width <= view.Width ? toStart.X : MathF.Max(0, toEnd.X),
                toStart.Y > 0 || content.Height <= view.Height ? toStart.Y : MathF.Min(0, toEnd.Y));
        }
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        isDragged = true;
        wheelLeft = Vector2.Zero;
        (grabbed, contentWhenGrabbed) = (PlaceOf(pointer.PressPosition), ContentRect.Min);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!isDragged)
            return;
        Move(contentWhenGrabbed + PlaceOf(pointer.Position) - grabbed - ContentRect.Min);
        var beyond = WayBack;
        Move(IsElastic ? new(Yield(beyond.X, View.Size.X), Yield(beyond.Y, View.Size.Y)) : beyond);
    }

    public void OnEndDrag(PointerEvent pointer) => isDragged = false;

    public void OnScroll(PointerEvent pointer)
    {
        Velocity = Vector2.Zero;
        wheelLeft += pointer.Scroll * WheelStep * (IsVertical ? -Vector2.UnitY : Vector2.UnitX);
    }

    protected internal override void OnLateFrame()
    {
        if (!Content.IsAlive())
            return;
        var seconds = Time.RealDelta;
        if (UIEvents.Pointer.Dragged == SceneObject && !isDragged)
            Velocity = wheelLeft = Vector2.Zero;
        else if (isDragged && seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (ContentRect.Min - seenPlace) / seconds, MathF.Min(1, seconds * 12));
        else
            Settle(seconds);
        Tell();
    }

    protected internal override void OnDisable()
    {
        isDragged = false;
        Velocity = wheelLeft = Vector2.Zero;
    }

    void Settle(float seconds)
    {
        if (wheelLeft != Vector2.Zero)
            FollowWheel(seconds);
        if (Velocity != Vector2.Zero)
        {
            Move(Velocity * seconds);
            Velocity *= MathF.Pow(Glide, seconds);
            if (Velocity.Length() < Slowest)
                Velocity = Vector2.Zero;
        }
        var back = WayBack;
        if (back == Vector2.Zero)
            return;
        var isNear = !IsElastic || back.Length() < 0.5f;
        Move(isNear ? back : back * Share(SpringRate, seconds));
        Velocity *= new Vector2(back.X == 0 ? 1 : 1 - Share(SpringRate, seconds), back.Y == 0 ? 1 : 1 - Share(SpringRate, seconds));
    }

    void FollowWheel(float seconds)
    {
        var step = wheelLeft.Length() < 0.5f ? wheelLeft : wheelLeft * Share(WheelRate, seconds);
        wheelLeft -= step;
        Move(step);
        if (WayBack is var back && back != Vector2.Zero)
        {
            Move(back);
            wheelLeft = Vector2.Zero;
        }
    }

    void Move(Vector2 way)
    {
        if (Content.IsAlive() && way != Vector2.Zero)
            Content.AnchoredPosition += way * Axes;
    }

    void Tell()
    {
        var (place, room) = (ContentRect.Min, Hidden);
        if (place == seenPlace && room == seenRoom)
            return;
        (seenPlace, seenRoom) = (place, room);
        Moved?.Invoke(NormalizedPosition);
    }

    Vector2 PlaceOf(Vector2 pixel) => Canvas.FromScreen(View, pixel);

    /// <summary>The farther the content is pulled beyond its end, the less it follows.</summary>
    static float Yield(float beyond, float room) => beyond - beyond / (1 + MathF.Abs(beyond) * 1.8f / MathF.Max(room, 1));

    static float Share(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);
}
