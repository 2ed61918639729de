namespace Tervik.World.Vehicles;

/// <summary>
/// Something that comes and goes along paths through the town, and parks where the way in ends. Whoever derives from it turns it on the way
/// and decides when it comes back.
/// </summary>
public partial class Vehicle : Component, IEntityView
{
    /// <summary>How much of the way to its place on the path it makes up in a frame.</summary>
    const float Follow = 0.9f;

    /// <summary>How much of its speed is even.</summary>
    const float EvenShare = 0.25f;

    /// <summary>The time of a frame by which it looks ahead.</summary>
    const float LookAheadFrame = 0.033f;

    Routine? pathRoutine;

    static Vehicle() => Statics.OnReset(Vehicles.Clear);

    /// <summary>The first one of each class.</summary>
    public static Dictionary<Type, Vehicle> Vehicles { get; } = [];

    [Designer] public BezierPath? PathIn { get; set; }

    /// <summary>Without one it leaves as it came.</summary>
    [Designer] public BezierPath? PathOut { get; set; }

    /// <summary>For coming back in a hurry. Without one it takes the usual way.</summary>
    [Designer] public BezierPath? PathSpeedUp { get; set; }

    /// <summary>For its very first arrival.</summary>
    [Designer] public BezierPath? PathFirst { get; set; }

    /// <summary>Units a second.</summary>
    [Designer(Min = 0.01)] public float SpeedNormal { get; set; } = 5;
    [Designer(Min = 0.01)] public float SpeedFast { get; set; } = 5;

    /// <summary>How many frames it looks ahead.</summary>
    [Designer] public float kInertial { get; set; }

    /// <summary>Can't be tapped on the way. All on and below it when none are named.</summary>
    [Designer] public List<BoxCollider> Colliders { get; set; } = [];

    /// <summary>Raised when it has come back and can be tapped again.</summary>
    public event Action? OnReturnEvent;

    public EntityBase? Owner { get; private set; }

    /// <summary>Parked and ready to be sent.</summary>
    public bool Available { get; private set; }

    public bool IsMoving => pathRoutine is { IsRunning: true };
    public bool IsSpeedUp { get; protected set; }
    public bool IsGoingOut { get; protected set; }

    public PathData? PathInCache { get; private set; }
    public PathData? PathOutCache { get; private set; }
    public PathData? PathSpeedUpCache { get; private set; }

    /// <summary>How much of its speed the road allows now.</summary>
    protected virtual float Pace => 1;

    protected IVehicleMoveReactor[] Reactors { get; set; } = [];

    /// <summary>From a start and an end to the value after a part of the way.</summary>
    protected Func<float, float, float, float> PathEasing { get; set; } = null!;

    public virtual void Init(EntityBase? entity, EntityData data) => Owner = entity;

    public virtual void PlayFirstAppearance() => Set(Prepare(PathFirst?.Nodes));

    public void Send()
    {
        if (!Available)
            return;
        IsGoingOut = true;
        Set(PathOutCache);
    }

    public virtual void Send(Vector3 target) => Send();

    public virtual void Send(string target) => Send();

    /// <summary>Calls it back.</summary>
    public void Summon()
    {
        if (!Available)
            Return();
    }

    /// <summary>Parks it at once, wherever it is.</summary>
    public virtual void SummonInstant()
    {
        this.StopCoroutine(ref pathRoutine);
        IsGoingOut = false;
        if (PathInCache != null)
        {
            Transform.Position = PathInCache.GetAtPos(1);
            for (var i = Reactors.Length - 1; i >= 0; i--)
                Reactors[i].PathDone(PathInCache);
        }
        IsSpeedUp = false;
        Available = true;
        SetColliders(true);
    }

    /// <summary>Lets it hurry back, from where it is away or on its way.</summary>
    public virtual void SpeedUp(float customSpeed = 0)
    {
        IsSpeedUp = true;
        Summon();
    }

    /// <summary>Starts a trip in the place of the present one.</summary>
    public virtual void Set(PathData? path)
    {
        if (path != null)
            this.StartCoroutine(Travel(path), ref pathRoutine);
    }

    /// <summary>Slow at the place where it parks.</summary>
    public float EaseFunc(float start, float end, float value)
    {
        var quarter = value * MathF.PI / 2;
        var eased = start + (end - start) * (IsGoingOut ? 1 - MathF.Cos(quarter) : MathF.Sin(quarter));
        return eased + (value - eased) * EvenShare;
    }

    public static Quaternion Interp(Quaternion a, Quaternion b, float amount) => Quaternion.Slerp(a, b, Math.Clamp(amount, 0, 1));

    public static Quaternion Interp(Transform a, Transform b, float amount) => Interp(a.Rotation, b.Rotation, amount);

    protected override void OnWake()
    {
        PathEasing = EaseFunc;
        Reactors = [.. SceneObject.GetAllInChildren<IVehicleMoveReactor>(withInactive: true)];
        if (Colliders.Count == 0)
            Colliders = SceneObject.GetAllInChildren<BoxCollider>(withInactive: true);
        Vehicles.TryAdd(GetType(), this);
        PathInCache = Prepare(PathIn?.Nodes);
        if (PathInCache == null)
        {
            Log.Error($"Path is null for {SceneObject.Name}");
            return;
        }
        PathOutCache = Prepare(PathOut?.Nodes) ?? new(PathIn!.ReverseNodes) { IsReversed = true };
        PathSpeedUpCache = Prepare(PathSpeedUp?.Nodes) ?? PathInCache;
        Transform.Position = PathInCache.GetAtPos(0);
    }

    protected override void OnDestroy()
    {
        Owner = null;
        if (Vehicles.GetValueOrDefault(GetType()) == this)
            Vehicles.Remove(GetType());
    }

    /// <summary>A routine that runs before each trip.</summary>
    protected virtual IEnumerator StartPathPrepareRoutine(PathData data)
    {
        yield return null;
    }

    /// <summary>Level, along a way.</summary>
    protected static Quaternion Ahead(Vector3 way) => Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), 0, 0);

    protected virtual void OnPathBegin(PathData data) { }

    protected virtual void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation) { }

    /// <param name="positionFuture">Where it is going to be soon.</param>
    protected virtual void OnMove(
        Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Vector3 positionFuture, Quaternion nodeRotation) =>
        OnMove(trans, positionPrevious, positionCurrent, nodeRotation);

    /// <summary>It has left. Here it turns around at once.</summary>
    protected virtual void OnAway()
    {
        if (!Available)
            Return();
    }

    protected virtual void OnReturn() => OnReturnEvent?.Invoke();

    /// <summary>A routine that turns it to where a path begins.</summary>
    protected IEnumerator RotateTowardPathRoutine(PathData data, bool instant)
    {
        var ahead = data.Path[2] - data.Path[1];
        var forward = Transform.Forward;
        var (from, to) = (MathF.Atan2(forward.X, forward.Z), MathF.Atan2(ahead.X, ahead.Z));
        var turn = MathF.IEEERemainder(to - from, MathF.Tau);
        var speed = MathF.Min(4, 90 / (MathF.Abs(turn) * 180 / MathF.PI + 1));
        for (var t = instant ? 1 : 0f; t < 1; t += speed * Time.Delta)
        {
            Face(from + turn * (1 - MathF.Cos(t * MathF.PI)) / 2);
            yield return null;
        }
        Face(to);
    }

    void Face(float heading) => Transform.Rotation = Quaternion.CreateFromYawPitchRoll(heading, 0, 0);

    static PathData? Prepare(Transform[]? nodes) => nodes is { Length: > 0 } ? new(nodes) : null;

    void Return()
    {
        IsGoingOut = false;
        Set(IsSpeedUp ? PathSpeedUpCache : PathInCache);
    }

    void SetColliders(bool on)
    {
        foreach (var collider in Colliders)
            collider.IsEnabled = on;
    }

    IEnumerator Travel(PathData data)
    {
        Available = false;
        SetColliders(false);
        OnPathBegin(data);
        for (var i = Reactors.Length - 1; i >= 0; i--)
            Reactors[i].PathBegin(data);
        yield return StartPathPrepareRoutine(data);
        var step = data.Length > 0 ? (IsSpeedUp ? SpeedFast : SpeedNormal) / data.Length : float.MaxValue;
        for (var position = 0f; ; position = MathF.Min(1, position + Time.Delta * step * Pace))
        {
            MoveTo(data, position, MathF.Min(1, position + kInertial * LookAheadFrame * step));
            if (position >= 1)
                break;
            yield return null;
        }
        pathRoutine = null;
        for (var i = Reactors.Length - 1; i >= 0; i--)
            Reactors[i].PathDone(data);
        Arrive();
    }

    void MoveTo(PathData data, float position, float ahead)
    {
        var previous = Transform.Position;
        var eased = PathEasing(0, 1, position);
        var current = data.GetAtPos(eased);
        var rotation = data.GetRotationAt(eased);
        Transform.Position = Vector3.Lerp(previous, current, Follow);
        OnMove(Transform, previous, current, data.GetAtPos(PathEasing(0, 1, ahead)), rotation);
        for (var i = Reactors.Length - 1; i >= 0; i--)
            Reactors[i].OnMove(Transform.Parent, previous, current, rotation);
    }

    void Arrive()
    {
        IsSpeedUp = false;
        Available = !IsGoingOut;
        if (IsGoingOut)
        {
            OnAway();
            return;
        }
        SetColliders(true);
        OnReturn();
    }
}
