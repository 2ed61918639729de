namespace Tervik.SDK.World.Units;

/// <summary>Lets a character walk: to a place, from place to place, along a path, or about without end.</summary>
public partial class Unit : Component, IEarlyEntityView, IEntityView, IDisableInGUI
{
    /// <summary>Near enough to count as there.</summary>
    const float MoveStopThreshold = 0.2f;

    [Designer] UnitAppearance? appearance;

    bool isInitialized, isTellingStop;
    Routine? pauseRoutine;
    UnitPathPosition? usedPoint;

    /// <summary>Units a second.</summary>
    [Designer(Min = 0.01)] public float Speed { get; set; } = 1;

    /// <summary>How wide the circle is on which it stands.</summary>
    [Designer] public float Size { get; set; } = 0.5f;

    /// <summary>The shortest and the longest rest between two walks, in seconds.</summary>
    [Designer] public float WaitMin { get; set; } = 1.5f;
    [Designer] public float WaitMax { get; set; } = 4.5f;

    /// <summary>Raised with where it sets out for.</summary>
    public new event Action<Unit, Vector3>? OnStart;

    /// <summary>Raised at each end of a walk, and once more when there is nowhere left to go.</summary>
    public event Action<Unit>? OnStop;

    public UnitAppearance Appearance => appearance!;
    public EntityView? View { get; private set; }

    /// <summary>The direction in which it walks; zero while it stands.</summary>
    public Vector3 MoveVector { get; private set; }

    public bool IsMoving { get; private set; }
    public bool IsPaused { get; private set; }
    public bool CanStartCoroutine => IsActive;
    public bool IsMoveRoutineActive => MoveCoroutine != null;

    protected Routine? MoveCoroutine { get; private set; }

    /// <summary>The waypoint where it stands or is going.</summary>
    public UnitPathPosition? UsedPoint
    {
        get => usedPoint;
        set
        {
            if (usedPoint == value)
                return;
            usedPoint?.Users -= 1;
            usedPoint = value;
            usedPoint?.Users += 1;
        }
    }

    public virtual void InitEarly(EntityBase entity, EntityData data)
    {
        View = entity.ViewObject;
        InitEarly();
    }

    public virtual void Init(EntityBase? entity, EntityData data)
    {
        if (entity == null)
            return;
        View = entity.ViewObject;
        Init();
    }

    public virtual void Init()
    {
        appearance ??= Get<UnitAppearance>() ?? SceneObject.Add<UnitAppearance2D>();
        isInitialized = true;
    }

    public virtual void InitEarly() { }

    /// <summary>Lets it hold still for some seconds, wherever it is.</summary>
    public void Pause(float time)
    {
        this.StopCoroutine(ref pauseRoutine);
        pauseRoutine = this.CallTimeout(() => IsPaused = false, time);
        IsPaused = pauseRoutine != null;
    }

    /// <summary>A pause between walks that ends with a loop of what it is doing.</summary>
    public float GetRandomWaitTime() => GetRandomWaitTime(Chance.Range(WaitMin, WaitMax));

    public float GetRandomWaitTime(float waitTime)
    {
        var length = Appearance.CurrentAnimationTime();
        if (length <= 0)
            return waitTime;
        var left = Appearance.CurrentAnimationTimeLeft();
        return left + length * MathF.Round(MathF.Max(0, waitTime - left) / length);
    }

    /// <summary>Whether nobody else stands too near.</summary>
    public bool IsPositionFree(Vector3 destination) => IsPositionFree(destination, GetOthers());

    public bool IsPositionFree(Vector3 destination, List<Unit>? others)
    {
        for (var i = 0; i < others?.Count; i++)
            if (!IsSelf(others[i]) && Vector3.DistanceSquared(others[i].Transform.Position, destination) < Size * Size * 0.2f)
                return false;
        return true;
    }

    public float? DoLocalAvoidance() => DoLocalAvoidance(GetOthers());

    /// <summary>How far others are in its way, for those who can tell.</summary>
    public virtual float? DoLocalAvoidance(List<Unit>? others) => null;

    /// <summary>Those of whom it keeps clear.</summary>
    public virtual List<Unit>? GetOthers() => null;

    protected override void OnWake()
    {
        if (isInitialized || !IsEnabled)
            return;
        InitEarly();
        Init();
    }

    protected override void OnDisable()
    {
        Stop();
        this.StopCoroutine(ref pauseRoutine);
        (UsedPoint, View) = (null, null);
        (IsMoving, IsPaused) = (false, false);
    }

    bool IsSelf(Unit other) => other == this || View != null && other.View == View;

    /// <summary>Listeners may come and go on the way. What they stop is not told again.</summary>
    void TellStop()
    {
        if (isTellingStop)
            return;
        isTellingStop = true;
        try
        {
            OnStop?.Invoke(this);
        }
        finally
        {
            isTellingStop = false;
        }
    }
}
