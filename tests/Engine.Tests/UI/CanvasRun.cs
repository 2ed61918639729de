namespace Tervik.Engine.Tests.UI;

/// <summary>A fresh run with an empty canvas over a window of 1280 by 720 pixels.</summary>
public abstract class CanvasRun : FreshRun
{
    protected CanvasRun() => Canvas = SceneObject.NewRect("Canvas").Add<Canvas>();

    protected Canvas Canvas { get; }

    /// <summary>An element whose lower left corner stands at a place of its parent, or of the canvas.</summary>
    protected T Put<T>(string name, Rect place, Transform? parent = null) where T : Component, new()
    {
        var rect = SceneObject.NewRect(name, parent ?? Canvas.Transform).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.Size) = (place.Min, place.Size);
        return rect.SceneObject.Add<T>();
    }
}
