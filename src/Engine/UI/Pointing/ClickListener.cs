namespace Tervik.Engine.UI.Pointing;

/// <summary>Lets other code hear of clicks on an object: add it at run time and subscribe.</summary>
public sealed class ClickListener : Component, IClickHandler
{
    public event Action<PointerEvent>? Clicked;

    public void OnPointerClick(PointerEvent pointer) => Clicked?.Invoke(pointer);
}
