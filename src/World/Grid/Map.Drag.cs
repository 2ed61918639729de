namespace Tervik.SDK.World;

// Moving things about. While it lasts, features may have a say at every turn.
partial class Map
{
    public enum MapControlMode { Normal, Drag }

    /// <summary>May exchange what is to be dragged, or forbid it by clearing it.</summary>
    public delegate void ValidateDragDelegate(ref IMapObject? _mapObject);

    public delegate void DragProcessDelegate(IMapObject _mapObject, IReadOnlyList<Node> _nodes, bool _isAllowed);

    public delegate void DargEndDelegate(IMapObject _mapObject, ref bool _showConfirm);

    public delegate void CancelDelegate(ref bool _isAllowed, bool _failedToAccept);

    /// <summary>A drag that ends within so many seconds was hardly meant to place anything.</summary>
    const float QuickRelease = 0.25f;

    static MapControlMode currentMode;

    /// <summary>Whether the object may stay where it is now.</summary>
    static bool allow;

    [Designer] bool dragEnabled = true;
    [Designer] UnlockCondition? dragUnlockCondition;

    /// <summary>A tap anywhere puts the object down.</summary>
    [Designer] bool cancelDragOnTap;

    /// <summary>Asks the player each time, and not only after a hasty drag.</summary>
    [Designer] bool alwaysShowDragConfirm = true;

    [Designer] StringLocale dragNotAllowedTag = new("dragnotallowed");

    /// <summary>The cells on which the object is now.</summary>
    readonly List<Node> dragNodes = [];

    /// <summary>The end of a drag turns the object back; that doesn't begin another one.</summary>
    bool isReturning;
    float dragStartTime;
    Action? onDragConfirm;
    Action? onDragCancel;
    Routine? dragRoutine;

    public static event Action<MapControlMode>? OnModeChanged;
    public static event ValidateDragDelegate? OnValidateDragObject;
    public static event Action<IMapObject>? OnDragStart;

    /// <summary>The object came to other cells.</summary>
    public static event DragProcessDelegate? OnDragCellProgress;

    /// <summary>The player let go. Decides whether he is asked to confirm the place.</summary>
    public static event DargEndDelegate? OnDragEnd;

    /// <summary>Has the last word about a place.</summary>
    public static event ConfirmationDelegate? OnDragConfirm;

    public static event ConfirmationDelegate? BeforeDragConfirm;
    public static event CancelDelegate? BeforeDragCancel;

    /// <summary>The drag is over; tells what was dragged if that still exists.</summary>
    public static event Action<IMapObject?>? OnDragFinalize;

    /// <summary>Asks whoever shows it for the choice between yes and no, or to take it away.</summary>
    public static Action<bool>? OnConfirmUIRequested { get; set; }

    public static MapControlMode CurrentMode
    {
        get => currentMode;
        set
        {
            if (currentMode == value)
                return;
            currentMode = value;
            OnModeChanged?.Invoke(value);
        }
    }

    public static IMapObject? DraggedObject => currentMode == MapControlMode.Drag ? CurrentSelected : null;

    /// <summary>Where the object stood before, and returns to if the player changes his mind.</summary>
    public static Vector3 DraggedObjectPositionOrigin { get; set; }

    /// <summary>The last place on the way at which it could have stayed.</summary>
    public static Vector3 DraggedObjectLastAllowedPoint { get; set; }

    public static bool DraggedObjectFlipOrigin { get; set; }

    public bool IsDragAvailable => dragEnabled && (dragUnlockCondition?.IsUnlocked(showLockMessage: false) ?? true);

    /// <summary>Takes an object up again, or up at all.</summary>
    public void StartDrag(IMapObject? _object) => StartDrag(_object, onDragConfirm, onDragCancel);

    public void StartDrag(IMapObject? _object, Action? _onDragConfirm, Action? _onDragCancel)
    {
        if (isReturning)
            return;
        OnValidateDragObject?.Invoke(ref _object);
        if (!_object.IsAlive())
        {
            Log.Info("Invalid drag object");
            return;
        }
        if (_object != CurrentSelected)
            DeselectCurrentMapObject(true);
        if (CurrentSelected != null && CurrentSelected != _object)
            return;
        if (CurrentMode != MapControlMode.Drag)
            BeginDrag(_object);
        SelectMapObject(_object);
        (onDragConfirm, onDragCancel) = (_onDragConfirm, _onDragCancel);
        SnapToNavGrid(_object);
        ObjectPut(_object, 0);
        DragProcess();
        this.StopCoroutine(ref dragRoutine);
        var routine = Run(ObjectDragRoutine());
        // Its first step may have ended the drag already, and even begun the next one.
        if (CurrentMode == MapControlMode.Drag && dragRoutine == null)
            dragRoutine = routine;
        else
            routine.Stop();
    }

    /// <summary>Judges the place at which the object is now.</summary>
    public void DragProcess()
    {
        if (CurrentSelected is not { } dragged)
            return;
        GetNodesInArea(GetBoundingBox(dragged), dragNodes);
        allow = dragNodes.Count > 0;
        foreach (var node in dragNodes)
            allow = allow && NodeIsAvailable(dragged, node);
        ObjectPut(dragged, 0);
        if (allow)
        {
            Messages.Hide();
            DraggedObjectLastAllowedPoint = dragged.Transform.Position;
        }
        else
            TellNoRoom();
        OnDragCellProgress?.Invoke(dragged, dragNodes, allow);
    }

    /// <summary>Leaves the object where it is, or at the nearest free place. Returns whether the drag is over, one way or the other.</summary>
    public bool DragAccept(bool _forced)
    {
        if (DraggedObject is not { } dragged)
            return true;
        if (!allow)
        {
            allow = FindFreeSpace(dragged, dragged.Transform.Position, out var place, -1);
            if (allow)
                dragged.Transform.Position = place;
        }
        OnDragConfirm?.Invoke(dragged, ref allow);
        if (!allow)
            return Refuse(dragged, _forced);
        var isConfirmed = true;
        BeforeDragConfirm?.Invoke(dragged, ref isConfirmed);
        if (!isConfirmed && !_forced)
            return KeepOpen();
        DragFinalize(true);
        return true;
    }

    /// <summary>Returns the object to where it was. Returns whether the drag is over.</summary>
    public bool DragCancel(bool _forced)
    {
        if (CurrentMode != MapControlMode.Drag)
            return true;
        var isAllowed = true;
        BeforeDragCancel?.Invoke(ref isAllowed, false);
        if (!isAllowed && !_forced)
            return KeepOpen();
        if (CurrentSelected is { } dragged)
        {
            dragged.Transform.Position = DraggedObjectPositionOrigin;
            TurnBack(dragged);
        }
        DragFinalize(false);
        return true;
    }

    public void DragFinalize(bool _isConfirmed)
    {
        this.StopCoroutine(ref dragRoutine);
        Messages.Hide();
        HideConfirm();
        var dragged = CurrentSelected;
        if (dragged != null)
            ObjectPut(dragged, 0);
        (dragged as IMapObjectDraggable)?.OnDragEnd();
        CurrentMode = MapControlMode.Normal;
        DeselectCurrentMapObject(true);
        var callback = _isConfirmed ? onDragConfirm : onDragCancel;
        (onDragConfirm, onDragCancel) = (null, null);
        OnDragFinalize?.Invoke(dragged);
        callback?.Invoke();
    }

    public void ShowConfirm() => OnConfirmUIRequested?.Invoke(true);

    public void HideConfirm() => OnConfirmUIRequested?.Invoke(false);

    static void ResetDrag()
    {
        (currentMode, allow, OnConfirmUIRequested) = (MapControlMode.Normal, false, null);
        (DraggedObjectPositionOrigin, DraggedObjectLastAllowedPoint, DraggedObjectFlipOrigin) = (default, default, false);
        (OnModeChanged, OnValidateDragObject, OnDragStart, OnDragCellProgress, OnDragEnd) = (null, null, null, null, null);
        (OnDragConfirm, BeforeDragConfirm, BeforeDragCancel, OnDragFinalize) = (null, null, null, null);
    }

    void BeginDrag(IMapObject dragged)
    {
        CurrentMode = MapControlMode.Drag;
        dragStartTime = (float)Time.Now;
        DraggedObjectLastAllowedPoint = DraggedObjectPositionOrigin = dragged.Transform.Position;
        DraggedObjectFlipOrigin = dragged.IsFlipped;
        (dragged as IMapObjectDraggable)?.OnDragStart();
    }

    /// <summary>There is no room: the object goes to the last place at which it would have had some.</summary>
    bool Refuse(IMapObject dragged, bool forced)
    {
        var isCancelled = true;
        BeforeDragCancel?.Invoke(ref isCancelled, true);
        if (!isCancelled && !forced)
        {
            KeepOpen();
            // The question that opens again hides what was said before.
            TellNoRoom();
            return false;
        }
        var origin = DraggedObjectPositionOrigin;
        // It was free for the way the object stood then; that may have been another than at the beginning.
        var box = GetBoundingBox(DraggedObjectLastAllowedPoint, dragged.GetSize(false), DraggedObjectFlipOrigin);
        if (CheckFreeSpace(dragged, GetNodesInArea(box)))
            DraggedObjectPositionOrigin = DraggedObjectLastAllowedPoint;
        if (DragCancel(forced))
            return true;
        DraggedObjectPositionOrigin = origin;
        return false;
    }

    void TellNoRoom() => Messages.Show(dragNotAllowedTag.Text ?? "", 1);

    /// <summary>Somebody objects to the end of the drag, so the player is asked again.</summary>
    bool KeepOpen()
    {
        ShowConfirm();
        return false;
    }

    /// <summary>Turns the object as it stood at first. In a drag this would begin the next one, to judge the place anew.</summary>
    void TurnBack(IMapObject dragged)
    {
        isReturning = true;
        try
        {
            dragged.IsFlipped = DraggedObjectFlipOrigin;
        }
        finally
        {
            isReturning = false;
        }
    }

    /// <summary>The object follows the finger from cell to cell until the player lets go, and then waits for his decision.</summary>
    IEnumerator ObjectDragRoutine()
    {
        if (CurrentSelected is not { } dragged)
            yield break;
        OnDragStart?.Invoke(dragged);
        var grip = dragged.Transform.Position - GameCamera.PointMouse();
        var place = SnapToNavGrid(dragged);
        while (Input.IsDown && dragged.IsAlive())
        {
            var snapped = SnapToNavGrid(GameCamera.PointMouse() + grip, dragged.GetSize(false), dragged.IsFlipped);
            if (snapped != place)
            {
                dragged.Transform.Position = place = snapped;
                DragProcess();
            }
            GameCamera.Instance.DoScreenBorderScroll(0.1f, 10);
            yield return null;
        }
        if (dragged.IsAlive())
            Release(dragged);
        // The end of the drag also ends this routine.
        do
            yield return null;
        while (dragged.IsAlive());
        DragFinalize(false);
    }

    void Release(IMapObject dragged)
    {
        var showConfirm = alwaysShowDragConfirm || dragStartTime > 0 && Time.Now <= dragStartTime + QuickRelease;
        OnDragEnd?.Invoke(dragged, ref showConfirm);
        dragStartTime = -1;
        if (showConfirm)
            ShowConfirm();
        else
            DeselectCurrentMapObject(false);
    }
}
