namespace Tervik.SDK.World;

// What the player's finger finds, and what it has chosen.
partial class Map
{
    public delegate void OnClickDelegate(Transform? _target, bool _clicksAllowed);

    public delegate void MapObjectEventHandler(IMapObject _mapObject);

    /// <summary>May forbid something by clearing the flag.</summary>
    public delegate void ConfirmationDelegate(IMapObject _mapObject, ref bool _isAllowed);

    /// <summary>How far rays look for what is found first, and for everything else.</summary>
    const float ClickerReach = 500;
    const float ClickableReach = 2000;

    /// <summary>In pixels and seconds, what counts as one more press on the same spot.</summary>
    const float SameSpot = 12, Again = 1.5f;

    /// <summary>The part of a long press that passes before it shows.</summary>
    const float SilentCharge = 0.2f;

    const string LongPressGroup = "longpress";

    static readonly List<RayHit> hits = [];
    static readonly List<(ModelRenderer Look, float Distance)> looks = [];

    /// <summary>The answer to the last question. The next one overwrites it.</summary>
    static readonly List<SceneObject> found = [];

    /// <summary>What the last press has found, and where and when that was.</summary>
    static SceneObject? lastTarget;
    static Vector2 lastPixel;
    static double lastPress = double.NegativeInfinity;
    static IMapObject? currentSelected;

    /// <summary>Whether things with colliders take turns with those behind them, instead of always being found first.</summary>
    [Designer] bool enableOrderedClicksForColliders = true;

    /// <summary>Fills up over what is being held.</summary>
    [Designer] BubbleFill? progressBubble;

    BubbleFill? progressBubbleInstance;
    IClickChargeable? longPressTarget;

    /// <summary>Asked before a tap counts, with its target. One "yes" takes the tap for something else.</summary>
    public static event Func<Transform?, bool>? IsClickTaken;

    /// <summary>A tap anywhere on the map; the target is null for the bare ground.</summary>
    public static event OnClickDelegate? OnClick;

    public static event MapObjectEventHandler? OnObjectClick;
    public static event MapObjectEventHandler? OnObjectSelect;
    public static event MapObjectEventHandler? OnObjectDeselect;

    /// <summary>Asked before a long press on something that could be dragged.</summary>
    public static event ConfirmationDelegate? IsDragAllowed;

    public static IMapObject? CurrentSelected => currentSelected.OrNull();

    /// <summary>What a press finds. Pressed again and again on one spot, it goes on to what is hidden behind.</summary>
    public SceneObject? GetScreenPointObjectAuto()
    {
        var ray = GameCamera.Camera.MouseRay();
        var isAgain = Vector2.Distance(Input.Pointer, lastPixel) < SameSpot && Time.Now < lastPress + Again;
        (lastPixel, lastPress) = (Input.Pointer, Time.Now);
        if (!enableOrderedClicksForColliders && GetScreenPointCollider(ray) is { } hit)
            return lastTarget = hit;
        var found = FindAll(ray);
        var next = isAgain && lastTarget != null ? found.IndexOf(lastTarget) + 1 : 0;
        return lastTarget = found.Count == 0 ? null : found[next % found.Count];
    }

    /// <summary>What the ray hits, preferring what wasn't found the last time.</summary>
    public SceneObject? GetScreenPointCollider(Ray ray)
    {
        Colliders.HitAll(ray, hits, ClickerReach, LayersManager.clicker);
        if (hits.Count == 0)
            Colliders.HitAll(ray, hits, ClickableReach, LayersManager.clickable | LayersManager.area);
        if (hits.Count == 0)
            return null;
        foreach (var hit in hits)
            if (hit.SceneObject != lastTarget)
                return hit.SceneObject;
        return hits[0].SceneObject;
    }

    public SceneObject? GetScreenPointCollider() => GetScreenPointCollider(GameCamera.Camera.MouseRay());

    public SceneObject? GetScreenPointMapObject(Ray ray, int depth) => GetObject(GameCamera.PointRaycast(ray), depth)?.SceneObject;

    public SceneObject? GetScreenPointMapObject(int depth) => GetScreenPointMapObject(GameCamera.Camera.MouseRay(), depth);

    /// <summary>What is seen where a ray leads, passing over the first things.</summary>
    public SceneObject? GetScreenPointObject(Ray ray, int depth) => FindAll(ray).ElementAtOrDefault(depth);

    public SceneObject? GetScreenPointObject(int depth) => GetScreenPointObject(GameCamera.Camera.MouseRay(), depth);

    /// <summary>Everything under the pointer.</summary>
    public SceneObject[] GetScreenPointObjects(int depth) => [.. FindAll(GameCamera.Camera.MouseRay()).Skip(depth)];

    public bool PointRayContainsObject(SceneObject go) => FindAll(GameCamera.Camera.MouseRay()).Exists(found => found.Transform.IsUnder(go.Transform));

    /// <summary>Whether a tap on the middle of a thing finds it, and nothing that stands before it.</summary>
    public bool IsInSight(SceneObject thing)
    {
        var middle = thing.Transform.Position + Vector3.UnitY * (thing.Get<ISizeDefine>()?.Size.Y ?? 0) / 2;
        var forward = GameCamera.Camera.Transform.Forward;
        return GetScreenPointObject(new Ray(middle - forward * ClickerReach / 2, forward), 0) is { } seen && seen.Transform.IsUnder(thing.Transform);
    }

    public bool IsCursorOverSelection() => CurrentSelected is { } selected && PointRayContainsObject(selected.SceneObject);

    public void SelectMapObject(IMapObject target)
    {
        if (target == CurrentSelected)
            return;
        DeselectCurrentMapObject(true);
        currentSelected = target;
        (target as IMapObjectSelectable)?.Select();
        OnObjectSelect?.Invoke(target);
    }

    /// <summary>Nothing is chosen any more, unless it is being dragged and the player still has to agree to its place.</summary>
    public void DeselectCurrentMapObject(bool forced)
    {
        if (CurrentSelected is not { } selected)
            return;
        if (CurrentMode == MapControlMode.Drag)
        {
            // The end of a drag drops the selection by itself; what is selected after it belongs to the next drag.
            DragAccept(forced);
            return;
        }
        (selected as IMapObjectSelectable)?.Deselect();
        OnObjectDeselect?.Invoke(selected);
        currentSelected = null;
    }

    /// <summary>The same, unless the player has tapped the chosen object itself.</summary>
    public void DeselectCurrentMapObject(Transform? target, bool forced)
    {
        if (!target.IsAlive() || CurrentSelected is not { } selected || !target.IsUnder(selected.Transform))
            DeselectCurrentMapObject(forced);
    }

    /// <summary>Nobody can press again while a window covers the map, so that time doesn't count.</summary>
    protected override void OnFrame()
    {
        if (WindowBase.Opened.Exists(static window => !window.Settings.IsSecondary() && !window.Settings.IsHideDarkBack()))
            lastPress += Time.Delta;
    }

    static void ResetTaps()
    {
        hits.Clear();
        looks.Clear();
        found.Clear();
        (lastTarget, lastPixel, lastPress, currentSelected) = (null, default, double.NegativeInfinity, null);
        (IsClickTaken, OnClick, OnObjectClick, OnObjectSelect, OnObjectDeselect, IsDragAllowed) = (null, null, null, null, null, null);
    }

    void ListenToCamera()
    {
        GameCamera.OnClickValidate += CameraOnClickValidate;
        GameCamera.OnClickBeginCharge += CameraOnClickBeginCharge;
        GameCamera.OnClickCharging += CameraOnClickCharging;
        GameCamera.OnClickCharged += CameraOnClickCharged;
        GameCamera.OnClickEndCharge += CameraOnClickEndCharge;
        GameCamera.OnClick += CameraOnClick;
    }

    void IgnoreCamera()
    {
        GameCamera.OnClickValidate -= CameraOnClickValidate;
        GameCamera.OnClickBeginCharge -= CameraOnClickBeginCharge;
        GameCamera.OnClickCharging -= CameraOnClickCharging;
        GameCamera.OnClickCharged -= CameraOnClickCharged;
        GameCamera.OnClickEndCharge -= CameraOnClickEndCharge;
        GameCamera.OnClick -= CameraOnClick;
    }

    /// <summary>A press on what is being dragged takes it up again; any other belongs to the camera.</summary>
    bool CameraOnClickValidate()
    {
        if (GetScreenPointObjectAuto() == null || !Player.IsCurrent(Player.Active) || CurrentMode != MapControlMode.Drag || !IsCursorOverSelection())
            return true;
        StartDrag(CurrentSelected);
        return false;
    }

    bool CameraOnClickBeginCharge()
    {
        var target = lastTarget.OrNull()?.Transform;
        if (!Player.IsCurrent(Player.Active) || CurrentMode == MapControlMode.Drag || !GameCamera.CheckClickAllowed(ref target, true))
            return false;
        var held = target!.GetInParents<IClickChargeable>();
        if (held == null || held is IMapObject thing && !MayDrag(thing))
            return false;
        longPressTarget = held;
        return true;
    }

    bool MayDrag(IMapObject thing)
    {
        if (!IsDragAvailable || thing is not IMapObjectDraggable { Draggable: true })
            return false;
        var isAllowed = true;
        IsDragAllowed?.Invoke(thing, ref isAllowed);
        return isAllowed;
    }

    void CameraOnClickCharging(float progress)
    {
        if (!longPressTarget.IsAlive() || progress < SilentCharge)
            return;
        if (!progressBubbleInstance.IsAlive() && progressBubble.IsAlive())
            progressBubbleInstance = Bubbles.GetBubbleNode(longPressTarget.Transform)?.GroupAdd(LongPressGroup, 1, true).AddPrefab(progressBubble);
        progressBubbleInstance.OrNull()?.Set((progress - SilentCharge) / (1 - SilentCharge));
    }

    void CameraOnClickCharged() => longPressTarget.OrNull()?.OnTapCharged();

    void CameraOnClickEndCharge()
    {
        if (progressBubbleInstance.IsAlive())
            Bubbles.Hide(progressBubbleInstance.Owner, 0);
        (progressBubbleInstance, longPressTarget) = (null, null);
    }

    void CameraOnClick(bool clicksAllowed)
    {
        var target = lastTarget.OrNull()?.Transform;
        if (clicksAllowed && IsClickTaken.Execute(target, ExGenericDelegates.FuncMode.Any, false))
            return;
        OnClick?.Invoke(target, clicksAllowed);
        if (CurrentMode == MapControlMode.Drag)
        {
            if (cancelDragOnTap)
                DeselectCurrentMapObject(false);
        }
        else if (GameCamera.CheckClickAllowed(ref target, false))
            Tap(target!);
        else if (clicksAllowed)
            DeselectCurrentMapObject(target, true);
    }

    void Tap(Transform target)
    {
        foreach (var thing in NearestHandlers<IMapObject>(target))
            if (thing.IsClickable)
            {
                OnObjectClick?.Invoke(thing);
                SelectMapObject(thing);
            }
        foreach (var handler in NearestHandlers<IClickable>(target))
            if (handler is not IMapObject { IsClickable: false })
                handler.OnTap();
    }

    /// <summary>
    /// Everything that a press may mean, the likeliest first: pictures that float before the town, then what is drawn there from the nearest on,
    /// and then what the pointer only just misses.
    /// </summary>
    List<SceneObject> FindAll(Ray ray)
    {
        found.Clear();
        Colliders.HitAll(ray, hits, ClickableReach, LayersManager.clicker | LayersManager.clickable | LayersManager.area);
        AddTouched(withBody: false);
        AddSeen(ray);
        AddTouched(withBody: true);
        foreach (var thing in GetObjects(GameCamera.PointRaycast(ray), 0))
            found.AddOnce(thing.SceneObject);
        return found;
    }

    static void AddTouched(bool withBody)
    {
        var first = found.Count;
        foreach (var hit in hits)
            if (HasBody(hit.SceneObject) == withBody)
                Add(hit.SceneObject, first);
    }

    static void AddSeen(Ray ray)
    {
        var first = found.Count;
        ModelRenderer.HitAll(ray, looks);
        foreach (var (look, _) in looks)
            if (FindTarget(look.Transform) is { } target)
                Add(target, first);
    }

    /// <summary>What is to be picked up comes before all others from a place on: it mustn't lie behind a tree for ever.</summary>
    static void Add(SceneObject thing, int first)
    {
        if (found.Contains(thing))
            return;
        var place = found.Count;
        if (IsClicker(thing))
            while (place > first && !IsClicker(found[place - 1]))
                place--;
        found.Insert(place, thing);
    }

    static bool IsClicker(SceneObject thing) => LayersManager.IsInLayerMask(thing, LayersManager.clicker);

    static bool HasBody(SceneObject thing) => thing.GetInChildren<ModelRenderer>() != null;

    /// <summary>What answers for a tap on a part of it, if that can be tapped.</summary>
    static SceneObject? FindTarget(Transform? part)
    {
        for (; part.IsAlive(); part = part.Parent)
            if (part.SceneObject.Get<IClickable>() is { } target)
                return target is IMapObject { IsClickable: false } ? null : part.SceneObject;
        return null;
    }

    /// <summary>The components of a kind on the nearest object, from the tapped one upwards, that has any switched on.</summary>
    static T[] NearestHandlers<T>(Transform? target) where T : class
    {
        for (; target.IsAlive(); target = target.Parent)
            if (target.SceneObject.GetAll<T>().Where(handler => handler is Component { IsActive: true }).ToArray() is { Length: > 0 } handlers)
                return handlers;
        return [];
    }
}
