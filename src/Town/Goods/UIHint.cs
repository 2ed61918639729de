namespace Tervik.Town.Goods;

/// <summary>A small window beside what the player tapped. The next tap closes it, wherever it goes.</summary>
public abstract class UIHint : WindowBase
{
    public enum PressPhase { InitHolding, InitRelease, SecondHolding, SecondRelease }

    /// <summary>Covers the window of the game, so that the hint finds its place in it.</summary>
    [Designer] RectTransform hintTransform = null!;

    [Designer] RectTransform arrow = null!;

    /// <summary>From the tapped thing to the hint.</summary>
    [Designer] Vector2 cursorOffset = new(8, 8);

    /// <summary>Where the arrow stands on a hint that opened to the right, and to the left, seen from the edge beside the tapped thing.</summary>
    [Designer] Vector2 left = new(4, 0);
    [Designer] Vector2 right = new(-4, 0);

    /// <summary>How far the arrow keeps from the corners.</summary>
    [Designer] float arrowMargin = 30;

    /// <summary>The lowest and the highest part of the hint that may lie beside the tapped thing.</summary>
    [Designer] Vector2 pivotBounds = new(0, 1);

    PressPhase isPressed;

    /// <param name="tapTarget">What was tapped, on the interface or in the town; the pointer's place when null.</param>
    public virtual void OnInit(Transform? tapTarget)
    {
        isPressed = Input.IsDown ? PressPhase.InitHolding : PressPhase.InitRelease;
        Transform.ToFront();
        var (from, to) = SpanOf(tapTarget);
        SetPosition(from, to);
    }

    public void SetPosition(Vector2 point) => SetPosition(point, point);

    /// <summary>Stands beside a span of the screen, on the side with more room.</summary>
    public void SetPosition(Vector2 tapLeft, Vector2 tapRight)
    {
        var middle = (tapLeft + tapRight) / 2 / Screen.Size;
        var pivot = new Vector2(middle.X < 0.5f ? 0 : 1, Math.Clamp(middle.Y, pivotBounds.X, pivotBounds.Y));
        var place = Canvas.FromScreen((RectTransform)hintTransform.Parent!, Vector2.Lerp(tapRight, tapLeft, pivot.X));
        hintTransform.Pivot = pivot;
        hintTransform.LocalPosition = new(place - cursorOffset * (pivot - new Vector2(0.5f)) * 2, 0);
        arrow.SceneObject.IsOn = false;
        if (IsActive)
            Run(PlaceArrow());
    }

    protected override void OnFrame()
    {
        switch (isPressed)
        {
            case PressPhase.SecondRelease:
                Close();
                break;
            case PressPhase.InitHolding or PressPhase.SecondHolding when !Input.IsDown:
            case PressPhase.InitRelease when Input.IsDown:
                isPressed++;
                break;
        }
    }

    static (Vector2 From, Vector2 To) SpanOf(Transform? target)
    {
        switch (target.OrNull())
        {
            case null:
                return (Input.Pointer, Input.Pointer);
            case RectTransform element:
                var (rect, middle) = (element.Rect, element.Rect.Center.Y);
                return (Canvas.ToScreen(element, new(rect.X, middle)), Canvas.ToScreen(element, new(rect.Max.X, middle)));
            case var thing:
                var point = GUIManager.PositionConvert(thing, CoordSpace.ScreenSpace);
                return (new(point.X, point.Y), new(point.X, point.Y));
        }
    }

    /// <summary>In the next frame the hint has taken the size of its text. A wide one is kept inside the window.</summary>
    IEnumerator PlaceArrow()
    {
        yield return null;
        KeepInside();
        var isLeft = hintTransform.Pivot.X < 0.5f;
        arrow.SceneObject.IsOn = true;
        arrow.LocalScale = new(1, isLeft ? 1 : -1, 1);
        var (own, tapped) = (hintTransform.Rect, cursorOffset.Y * (2 * hintTransform.Pivot.Y - 1));
        var edge = new Vector2(isLeft ? own.X : own.Max.X, Math.Clamp(tapped, own.Y + arrowMargin, MathF.Max(own.Y + arrowMargin, own.Max.Y - arrowMargin)));
        arrow.LocalPosition = new(edge + (isLeft ? left : right), 0);
    }

    void KeepInside()
    {
        var room = ((RectTransform)hintTransform.Parent!).Rect;
        var (place, own) = (hintTransform.LocalPosition, hintTransform.Rect);
        place.X = Math.Clamp(place.X, room.X - own.X, MathF.Max(room.X - own.X, room.Max.X - own.Max.X));
        hintTransform.LocalPosition = place;
    }
}
