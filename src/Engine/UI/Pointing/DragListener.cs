namespace Tervik.Engine.UI.Pointing;

/// <summary>Lets other code hear of drags that begin on an object.</summary>
public sealed class DragListener : Component, IDragHandler
{
    public event Action<PointerEvent>? Began;
    public event Action<PointerEvent>? Dragged;
    public event Action<PointerEvent>? Ended;

    public void OnBeginDrag(PointerEvent pointer) => Began?.Invoke(pointer);
    public void OnDrag(PointerEvent pointer) => Dragged?.Invoke(pointer);
    public void OnEndDrag(PointerEvent pointer) => Ended?.Invoke(pointer);
}
