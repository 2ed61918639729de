namespace Tervik.Engine.UI.Pointing;

/// <summary>Lets other code hear of presses on an object and their end.</summary>
public sealed class PressListener : Component, IPressHandler
{
    public event Action<PointerEvent>? Pressed;
    public event Action<PointerEvent>? Released;

    public void OnPointerDown(PointerEvent pointer) => Pressed?.Invoke(pointer);
    public void OnPointerUp(PointerEvent pointer) => Released?.Invoke(pointer);
}
