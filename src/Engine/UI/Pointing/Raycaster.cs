namespace Tervik.Engine.UI.Pointing;

/// <summary>Answers which elements of the canvas beside it lie under the pointer. A canvas needs none; derive from it to change the answer.</summary>
public class Raycaster : Component
{
    /// <summary>Adds the hits, topmost first.</summary>
    public virtual void Raycast(PointerEvent pointer, List<UIHit> hits)
    {
        if (Get<Canvas>() is { } canvas)
            UIEvents.Raycast(canvas, pointer.Position, hits, this);
    }
}
