namespace Tervik.Engine.UI;

/// <summary>Reacts to a click. While it is pressed its face sinks onto its edge, and what stands on it sinks too.</summary>
public class Button : Control, IPressHandler, IClickHandler
{
    Vector2 contentPlace;
    bool isPressed;
    double answeredAt = double.NegativeInfinity;

    /// <summary>The label and whatever else moves with the face.</summary>
    [Designer] public RectTransform? Content { get; set; }

    /// <summary>What a click does.</summary>
    [Designer] public Signal Clicked { get; private set; } = new();

    /// <summary>Seconds for which it doesn't answer after a click: long enough to see what came of it, where a second click would cost once more.</summary>
    [Designer] public float Pause { get; set; }

    public bool IsPressed
    {
        get => isPressed;
        private set
        {
            if (isPressed == value)
                return;
            isPressed = value;
            Sink();
        }
    }

    /// <summary>Does what a click does, if the button can be used.</summary>
    public void Click()
    {
        if (!CanBeUsed || Time.RealNow < answeredAt + Pause)
            return;
        answeredAt = Time.RealNow;
        Clicked.Raise();
    }

    public virtual void OnPointerDown(PointerEvent pointer) => IsPressed = CanBeUsed;
    public virtual void OnPointerUp(PointerEvent pointer) => IsPressed = false;

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.IsStray)
            Click();
    }

    protected internal override void OnDisable() => IsPressed = false;

    void Sink()
    {
        var shape = Get<Shape>();
        if (shape != null)
            shape.Sink = isPressed ? 1 : 0;
        if (!Content.IsAlive())
            return;
        if (isPressed)
            contentPlace = Content.AnchoredPosition;
        Content.AnchoredPosition = isPressed ? contentPlace - new Vector2(0, shape?.Edge ?? 0) : contentPlace;
    }
}
