namespace Tervik.Engine.UI.Pointing;

// What a component can implement to hear of the pointer. An event goes to the nearest object, from the element hit upwards, that has an active
// component for it, and there to all such components.

public interface IPressHandler
{
    void OnPointerDown(PointerEvent pointer);

    /// <summary>The button went up, wherever that was, or the press became a drag that another object takes.</summary>
    void OnPointerUp(PointerEvent pointer);
}

public interface IClickHandler
{
    /// <summary>Pressed and released over the object, with no drag between.</summary>
    void OnPointerClick(PointerEvent pointer);
}

public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer);
    void OnPointerExit(PointerEvent pointer);
}

public interface IDragHandler
{
    void OnBeginDrag(PointerEvent pointer);
    void OnDrag(PointerEvent pointer);
    void OnEndDrag(PointerEvent pointer);
}

public interface IDropHandler
{
    /// <summary>A drag ended over the object; <see cref="PointerEvent.Dragged"/> is what was dragged.</summary>
    void OnDrop(PointerEvent pointer);
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}
