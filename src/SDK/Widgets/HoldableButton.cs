namespace Tervik.SDK.Widgets;

/// <summary>A button that also tells when it is pressed and let go.</summary>
public class HoldableButton : Button
{
    [Designer] public Signal onPress { get; private set; } = new();
    [Designer] public Signal onRelease { get; private set; } = new();

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        onPress.Raise();
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        onRelease.Raise();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        onRelease.Raise();
    }
}
