namespace Tervik.World.Guiding;

/// <summary>Leads the player to one thing on the map: the camera follows it and comes nearer, an arrow points at it, and it can be tapped.</summary>
public static class ExShow
{
    const float NoZoom = -1;

    /// <summary>What the zoom was before; below 0 it needn't return.</summary>
    static float zoomBeforeShow = NoZoom;
    static Transform? target;
    static object? showOwner;

    static ExShow() => Statics.OnReset(() => (zoomBeforeShow, target, showOwner) = (NoZoom, null, null));

    /// <summary>Leads to an entity of a definition, if the player has any.</summary>
    /// <param name="_owner">Who asks; owns the arrow.</param>
    public static void ShowObject(this GameCamera? _camera, object? _owner, EntityData? _kind)
    {
        if (_kind != null && PlayerEntities.Current.GetEntities(_kind) is { Count: > 0 } entities)
            ShowObject(_camera, _owner, entities, false);
    }

    /// <summary>Leads to the nearest one.</summary>
    public static void ShowObject(this GameCamera? _camera, object? _owner, IEnumerable<IObjectGetter>? _entity, bool _showShop)
    {
        if (_entity != null)
            ShowObject(_camera, _owner, FloatingGUI.DoesExists(_owner) ? _entity.FirstOrDefault() : FindNearest(_entity, thing => thing?.GetGameObject()), _showShop);
    }

    public static void ShowObject(this GameCamera? _camera, object? _owner, IObjectGetter? _entity, bool _showShop) =>
        ShowObject(_camera, _entity?.GetGameObject()?.Transform, _owner, true, ScaledSize(_entity), true);

    /// <inheritdoc cref="ShowObject(GameCamera, object, IEnumerable{IObjectGetter}, bool)"/>
    public static void ShowObject(this GameCamera? _camera, object? _owner, IEnumerable<SceneObject>? _objects) =>
        ShowObject(_camera, _owner, _objects == null ? null : FindNearest(_objects, thing => thing));

    public static void ShowObject(this GameCamera? _camera, object? _owner, SceneObject? _object) =>
        ShowObject(_camera, _object.OrNull()?.Transform, _owner, true, Vector3.Zero, true);

    /// <param name="offset">From the thing to the tip of the arrow; none for a unit above it.</param>
    public static void ShowObject(
        this GameCamera? _camera, Transform? _trans, object? _owner, bool _showVignette, Vector3 offset, bool needGetBackZoom)
    {
        if (!_trans.IsAlive())
            return;
        GUIManager.CloseAllWindows(true);
        // Nobody could answer any more whether what he holds may stay.
        Map.Instance.OrNull()?.DragCancel(false);
        if (target != null)
            End();
        (showOwner, target) = (_owner ?? GameCamera.Instance, _trans);
        PointAt(_trans, offset == Vector3.Zero ? Vector3.UnitY : offset);
        // A window that has just closed may still be giving back what it had taken.
        if (needGetBackZoom && zoomBeforeShow < 0)
            zoomBeforeShow = GameCamera.Instance.zoomTarget;
        GameCamera.Allow(showOwner, GameCamera.Restrictions.None, [_trans.SceneObject]);
        GameCamera.OnClick += OnPressAnywhere;
        GameCamera.OnStopFollow += ClickTarget;
        GameCamera.Instance.Follow(_trans, false);
        if (_trans.Get<BoxCollider>() is { } collider)
            GameCamera.Instance.Zoom((collider.Bounds.Size.X + collider.Bounds.Size.Z) * 0.7f * 0.05f, false);
        else
            GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close, false);
        if (_showVignette)
            GUIVignette.Show(1);
    }

    public static Vector3 ScaledSize(object? _ent) => _ent is ISizeDefine sized ? new(0, sized.Size.Y, 0) : Vector3.Zero;

    /// <summary>The player has found it, or looks elsewhere.</summary>
    public static void ClickTarget()
    {
        if (target == null)
            return;
        End();
        Delay.CallIn(RestoreZoom, 0.15f);
    }

    /// <summary>A tap that reaches nothing only takes the arrow out of the way.</summary>
    public static void OnPressAnywhere(bool _clicksEnabled)
    {
        if (showOwner != null)
            FloatingGUI.SetVisible(showOwner, false);
        if (_clicksEnabled)
            ClickTarget();
    }

    /// <summary>What is in nobody's shade comes first: the player has to find and tap it.</summary>
    static T? FindNearest<T>(IEnumerable<T> things, Func<T, SceneObject?> objectOf) where T : class
    {
        var center = GameCamera.PointCamera();
        var byDistance = things.Where(thing => objectOf(thing).IsAlive()).OrderBy(thing => Vector3.DistanceSquared(center, objectOf(thing)!.Transform.Position)).ToList();
        return byDistance.Find(thing => Map.Instance.IsInSight(objectOf(thing)!)) ?? byDistance.FirstOrDefault();
    }

    static void PointAt(Transform place, Vector3 offset)
    {
        if (FloatingGUI.GetTarget(showOwner) != place)
        {
            if (place.Get<IObjectGetter>() is { } getter)
                FloatingGUI.ArrowShow(showOwner, getter, offset, 0);
            else
                FloatingGUI.ArrowShow(showOwner, place, offset, 0);
        }
        FloatingGUI.SetVisible(showOwner!, true);
    }

    /// <summary>Unless the player is being led on.</summary>
    static void RestoreZoom()
    {
        if (target != null || zoomBeforeShow < 0)
            return;
        GameCamera.Instance.OrNull()?.Zoom(zoomBeforeShow, false);
        zoomBeforeShow = NoZoom;
    }

    static void End()
    {
        GameCamera.OnStopFollow -= ClickTarget;
        GameCamera.OnClick -= OnPressAnywhere;
        GameCamera.Disallow(showOwner);
        GUIVignette.Hide(1);
        FloatingGUI.Hide(showOwner);
        FloatingGUI.SetVisible(showOwner!, false);
        (target, showOwner) = (null, null);
    }
}
