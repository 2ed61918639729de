namespace Tervik.Town.Controls;

/// <summary>A picture that follows the pointer and looks different while it is pressed.</summary>
public sealed class CustomCursor : Component
{
    [Designer] ModeSwitcher Modes = null!;

    protected override void OnFrame()
    {
        var mode = Input.IsDown ? 1 : 0;
        if (Modes.Mode != mode)
            Modes.Mode = mode;
        var plane = (RectTransform)Transform.Parent!;
        Transform.Position = plane.ToWorld(new(Canvas.FromScreen(plane, Input.Pointer), 0));
    }
}
