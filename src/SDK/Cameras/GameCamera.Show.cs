namespace Tervik.SDK.Cameras;

// The game leads the camera: it shows a place, or follows what moves.
partial class GameCamera
{
    /// <summary>The way that costs no extra time, and the seconds for every unit beyond.</summary>
    const float NearWay = 10;
    const float SecondsPerUnit = 0.25f;

    /// <summary>How much the shown place lies beside the middle of the view, at zoom 0 and at zoom 1.</summary>
    [Designer] Vector2 _showCameraOffset;
    [Designer] Curve showApproachCurve;

    bool useCameraOffset;

    /// <summary>Whether a show or a follow leads the camera.</summary>
    bool show;

    /// <summary>Raised once for whoever waits now: the camera has arrived, or was led elsewhere.</summary>
    public static event Action? OnCameraReach;
    public static event Action? OnStopFollow;

    /// <summary>What the camera follows.</summary>
    public static List<Transform> CurrentShowTargets { get; private set; } = [];

    /// <summary>Seconds to a place that is not far.</summary>
    [Designer] public float showDuration { get; set; } = 0.85f;

    public float ShowDurationDefault => showDuration;

    public Vector3 showCameraOffset =>
        useCameraOffset ? new Vector3(0.5f, 0, 0.5f) * (_showCameraOffset.X + (_showCameraOffset.Y - _showCameraOffset.X) * zoom) : Vector3.Zero;

    public float ShowDuration(Vector3 _point) => TimeTo(PointFlattenHeight(_point) + cameraOffset);

    /// <summary>Glides to a place; without a duration it takes the time the way needs.</summary>
    public void Show(Vector3 _point, float _showDuration, bool _useCameraOffset)
    {
        if (ShowDisabled)
            return;
        Take([], _useCameraOffset);
        Run(ShowRoutine(PointFlattenHeight(_point), _showDuration));
    }

    /// <summary>Glides to the middle of something of a height.</summary>
    public void Show(Transform? _transform, float _height, float _showDuration, bool _useCameraOffset)
    {
        if (_transform.IsAlive())
            Show(_transform.Position + PointHeightOffset(_height * 0.5f), _showDuration, _useCameraOffset);
    }

    public void Show(ISizeDefine? _target, float _showDuration, bool _useCameraOffset)
    {
        if (_target == null)
        {
            Log.Error("Null target!");
            return;
        }
        var place = _target is Component component ? component.SceneObject : (_target as IObjectGetter)?.GetGameObject();
        Show(place?.Transform, _target.Size.Y, _showDuration, _useCameraOffset);
    }

    /// <summary>Jumps to a place, whatever is restricted.</summary>
    public void ShowInstant(Vector3 _point, bool _useCameraOffset)
    {
        StopMoving();
        Unblock(this);
        CurrentShowTargets = [];
        useCameraOffset = _useCameraOffset;
        scrollOffset = _point;
        ViewPosition = _point + cameraOffset;
        LetGo();
    }

    public void Follow(Transform? _target, bool _useCameraOffset)
    {
        if (_target != null)
            Follow([_target], _useCameraOffset);
    }

    /// <summary>Glides to the middle of the targets and stays with them until the player touches the map or all are gone.</summary>
    public void Follow(IReadOnlyList<Transform>? _targets, bool _useCameraOffset)
    {
        if (ShowDisabled || _targets == null || !PointCenter(_targets, out _))
            return;
        Take([.. _targets], _useCameraOffset);
        Run(FollowRoutine(CurrentShowTargets));
    }

    /// <summary>Leaves the camera where the follow has brought it.</summary>
    public void StopFollow()
    {
        if (CurrentShowTargets.Count == 0)
            return;
        StopMoving();
        Unblock(this);
        EndFollow(hasReached: false);
    }

    /// <summary>Moves towards the place and zoom of another camera, by a weight from 0 to 1.</summary>
    public void SyncCamera(Camera _camera, float _weight, bool _finaliseZoom)
    {
        CurrentShowTargets = [];
        ViewPosition = Vector3.Lerp(ViewPosition, _camera.Transform.Position, _weight);
        scrollOffset = PointRaycast(ViewPosition);
        cameraOffset = ViewPosition - scrollOffset;
        SetZoom(zoom + (ZoomOf(_camera.HalfHeight) - zoom) * Math.Clamp(_weight, 0, 1));
        if (_finaliseZoom)
            Zoom(zoom, false);
    }

    /// <summary>Puts the camera at a place of the world. A perspective one finds its zoom from its distance to the ground.</summary>
    public void MoveTo(Vector3 _position, bool _finaliseZoom)
    {
        CurrentShowTargets = [];
        ViewPosition = _position;
        if (!Camera.IsOrthographic)
        {
            var distance = Vector3.Distance(_position, PointRaycast(_position)) + 1;
            _zoom = zoomPrev = ZoomOf(-distance);
            cameraOffset = Transform.Forward * -distance;
        }
        scrollOffset = PointRaycast(_position);
        Guard.Raise(OnZoom, zoom);
        if (_finaliseZoom)
            Zoom(zoom, false);
    }

    float ZoomOf(float size)
    {
        var square = (size - minZoom) / (maxZoom - minZoom);
        return float.IsFinite(square) ? MathF.Sign(square) * MathF.Sqrt(MathF.Abs(square)) : zoom;
    }

    float TimeTo(Vector3 place) => showDuration + SecondsPerUnit * MathF.Max(0, Vector3.Distance(place, ViewPosition) - NearWay);

    /// <summary>Takes the camera from the player, and from whoever led it before.</summary>
    void Take(List<Transform> targets, bool withOffset)
    {
        if (show)
        {
            scrollOffset = ViewPosition - cameraOffset;
            Reach();
        }
        StopMoving();
        (CurrentShowTargets, useCameraOffset, show) = (targets, withOffset, true);
        Block(this, Restrictions.Move);
    }

    /// <summary>Gives the camera back to the player.</summary>
    void LetGo()
    {
        show = false;
        Release(Restrictions.Move);
        OnEnable();
    }

    static void Reach()
    {
        var waiting = OnCameraReach;
        OnCameraReach = null;
        Guard.Raise(waiting);
    }

    IEnumerator ShowRoutine(Vector3 point, float duration)
    {
        if (duration <= 0)
            duration = ShowDuration(point);
        for (var progress = 0f; progress < 1;)
        {
            yield return null;
            progress += Time.Delta / duration;
            var goal = point + cameraOffset + showCameraOffset;
            ViewPosition = Vector3.Lerp(ViewPosition, goal, InFrame(showApproachCurve.At(progress)));
            if (Vector3.DistanceSquared(ViewPosition, goal) < 0.0005f)
                break;
        }
        scrollOffset = ViewPosition - cameraOffset;
        LetGo();
        Reach();
    }

    IEnumerator FollowRoutine(List<Transform> targets)
    {
        var lift = LiftOf(targets);
        var (progress, duration, hasReached) = (0f, 0f, false);
        // Whoever asked may begin to wait for the arrival only afterwards.
        yield return null;
        while (PointCenter(targets, out var center))
        {
            var goal = center + lift + cameraOffset + showCameraOffset;
            if (duration == 0)
                duration = TimeTo(goal);
            if (hasReached && Input.IsDown && !IsRestricted(Restrictions.Map))
                break;
            progress = MathF.Min(1, progress + Time.Delta / duration);
            ViewPosition = Vector3.Lerp(ViewPosition, goal, InFrame(showApproachCurve.At(progress)));
            if (!hasReached && (progress >= 1 || Vector3.DistanceSquared(ViewPosition, goal) < 0.25f))
            {
                hasReached = true;
                Release(Restrictions.Move);
                OnEnable();
                Reach();
            }
            yield return null;
        }
        EndFollow(hasReached);
    }

    /// <param name="hasReached">The player has the camera back already.</param>
    void EndFollow(bool hasReached)
    {
        scrollOffset = ViewPosition - cameraOffset;
        CurrentShowTargets = [];
        show = false;
        if (!hasReached)
            LetGo();
        Guard.Raise(OnStopFollow);
    }

    /// <summary>From the feet of the targets to their middle, as the camera sees it.</summary>
    static Vector3 LiftOf(List<Transform> targets)
    {
        var lifts = targets.Where(target => target.IsAlive()).Select(LiftOf).OfType<Vector3>().ToArray();
        return lifts.Aggregate(Vector3.Zero, (sum, lift) => sum + lift / lifts.Length);
    }

    static Vector3? LiftOf(Transform target)
    {
        if (target.Get<ISizeDefine>() is { } sized)
            return PointHeightOffset(sized);
        return target.Get<BoxCollider>() is { } box ? PointHeightOffset(box.Size.Y * 0.5f) : null;
    }
}
