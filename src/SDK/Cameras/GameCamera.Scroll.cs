namespace Tervik.SDK.Cameras;

// The player's hand on the map: presses, drags and what follows from them.
partial class GameCamera
{
    const float FastestScroll = 150;

    [Designer] public BoxCollider? mapBorders { get; set; }

    /// <summary>How far inside the borders the view stays at zoom 0 and at zoom 1; below 0 it may leave them.</summary>
    [Designer] public Vector2 borderMod { get; set; } = new(-15);

    /// <summary>Units a second when something is dragged to the edge of the screen.</summary>
    [Designer] float scrollSpeed = 5;

    /// <summary>How far the pointer may move for a tap, in parts of what the interface allows.</summary>
    [Designer] float scrollDeadzone = 1;

    Vector3 scrollVelocity;
    Vector3 dragOrigin;

    /// <summary>What the pointer went before the drag counted; the map catches up with it softly.</summary>
    Vector3 dragSlack;
    Vector2 dragStartScreenPoint;
    bool isClick;
    bool isScrolling;
    Routine? inertia;

    public static event Action? OnScrollBegin;

    /// <summary>When the map has come to rest after a drag.</summary>
    public static event Action? OnScrollEnd;

    /// <summary>Sets the point at which the camera looks.</summary>
    public void ScrollTo(Vector3 _point) => scrollOffset = _point;

    /// <summary>Scrolls while the pointer is near the edge of the screen; to be called each frame while the player drags something.</summary>
    public void DoScreenBorderScroll(float _area, float _speed)
    {
        var pointer = Camera.MouseViewport() - new Vector2(0.5f);
        var strength = Vector2.Min((Vector2.Abs(pointer) - new Vector2(0.5f - _area)) * _speed, Vector2.One);
        var ahead = Vector3.Normalize(Transform.Forward.SetY(0));
        if (strength.X > 0)
            scrollOffset += Transform.Right * (Time.Delta * scrollSpeed * strength.X * MathF.Sign(pointer.X));
        if (strength.Y > 0)
            scrollOffset += ahead * (Time.Delta * scrollSpeed * strength.Y * MathF.Sign(pointer.Y));
    }

    /// <summary>Brings the point at which the camera looks back inside the borders and to the ground.</summary>
    public void ClampScroll()
    {
        if (!mapBorders.IsAlive())
            return;
        var inset = borderMod.X + (borderMod.Y - borderMod.X) * ClampZoom(zoom);
        var reach = Vector3.Max(mapBorders.Size / 2 - new Vector3(inset), Vector3.Zero).SetY(float.PositiveInfinity);
        var place = mapBorders.Transform.ToLocal(scrollOffset);
        var inside = Vector3.Clamp(place, -reach, reach);
        scrollOffset = (inside != place ? mapBorders.Transform.ToWorld(inside) : scrollOffset).SetY(0);
    }

    void CentreBorders()
    {
        if (mapBorders == null)
            return;
        mapBorders.Transform.Position = mapBorders.Transform.ToWorld(mapBorders.Center);
        mapBorders.Center = Vector3.Zero;
    }

    IEnumerator ScrollControlRoutine()
    {
        var isPressed = false;
        while (true)
        {
            if (isPressed != Input.IsDown)
            {
                isPressed = Input.IsDown;
                SetFPS(isPressed);
                if (isPressed)
                {
                    Guard.Raise(OnPreClick, !IsRestricted(Restrictions.Clicks));
                    // After a show this may be an older press, which still drags something out of the interface.
                    if (!IsPointerOverUIObject() && UIEvents.Pointer is { IsDragging: false, IsStray: false })
                    {
                        yield return ScrollDragRoutine();
                        continue;
                    }
                }
            }
            ReadWheel();
            yield return null;
        }
    }

    /// <summary>One press on the map, up to its release or the end of a long press.</summary>
    IEnumerator ScrollDragRoutine()
    {
        if (!OnClickValidate.Execute(ExGenericDelegates.FuncMode.All, true))
            yield break;
        this.StopCoroutine(ref inertia);
        EndScroll();
        (dragOrigin, dragStartScreenPoint) = (PointMouse(), Input.Pointer);
        (scrollVelocity, dragSlack, isClick) = (Vector3.Zero, Vector3.Zero, true);
        BeginCharge();
        // The frame of the release still moves the map, or the end of a quick stroke would be lost.
        while (true)
        {
            if (Input.IsDown && Charge())
                break;
            LeaveDeadzone();
            if (!isClick && !IsRestricted(Restrictions.Move))
                Drag();
            if (!Input.IsDown)
                break;
            ReadWheel();
            yield return null;
        }
        EndCharge();
        if (isClick)
            Click();
        else if (isScrolling)
            this.StartCoroutine(ScrollVelocity(), ref inertia);
    }

    void LeaveDeadzone()
    {
        if (isScrolling || Vector2.Distance(Input.Pointer, dragStartScreenPoint) <= UIEvents.DragThreshold * Screen.Density * scrollDeadzone)
            return;
        EndCharge();
        (isClick, isScrolling) = (false, true);
        dragSlack = PointMouse() - dragOrigin;
        Guard.Raise(OnScrollBegin);
    }

    /// <summary>Keeps the ground that was grabbed under the pointer.</summary>
    void Drag()
    {
        dragSlack *= 1 - Approach(12);
        var step = dragOrigin + dragSlack - PointMouse();
        scrollOffset += step;
        if (Time.Delta <= 0)
            return;
        scrollVelocity = Vector3.Lerp(scrollVelocity, step / Time.Delta, Approach(30));
        if (scrollVelocity.Length() > FastestScroll)
            scrollVelocity *= FastestScroll / scrollVelocity.Length();
    }

    /// <summary>The map runs out after the release, the same way at every frame rate.</summary>
    IEnumerator ScrollVelocity()
    {
        const float slowing = 10;
        while (scrollVelocity.LengthSquared() > 0.5f)
        {
            var part = Approach(slowing);
            scrollOffset += scrollVelocity * (part / slowing);
            scrollVelocity *= 1 - part;
            yield return null;
        }
        EndScroll();
    }

    void EndScroll()
    {
        if (!isScrolling)
            return;
        isScrolling = false;
        Guard.Raise(OnScrollEnd);
    }
}
