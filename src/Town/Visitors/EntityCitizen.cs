namespace Tervik.Town.Visitors;

/// <summary>Lives in the town and strolls from house to house. Whoever would like to have something keeps out of doors and waits to be asked.</summary>
public partial class EntityCitizen : EntityNPC, TutorialActionMoveReactor
{
    const byte ClickPriority = 5;
    const float JoyTime = 5;

    /// <summary>Seconds until the next attempt of somebody who couldn't set out.</summary>
    const float Retry = 1;

    /// <summary>Nearer than this nobody comes out of a house to somebody else.</summary>
    const float Distance = 0.6f;

    /// <summary>Seconds for which somebody lets others before the door pass. Who is hemmed in there never does.</summary>
    const int Patience = 10;

    /// <summary>How many seconds somebody stays in a house.</summary>
    static readonly FloatPair stay = new(9, 20);

    static readonly StringHashed[] joyAnims = ["Joy1", "Joy2"];

    /// <summary>Where somebody may go, while he makes up his mind.</summary>
    static readonly List<EntityBase> choices = [];

    EntityBase? target, targetPrevious;
    Routine? pauseRoutine, moveOutTimer;

    /// <summary>Whether a stop is the end of a walk, and not the beginning of something else.</summary>
    bool isUnderWay;

    static EntityCitizen() => Statics.OnReset(() =>
    {
        choices.Clear();
        Citizens.Clear();
        ResetTimer();
    });

    public EntityCitizen() => FirstState = EntityState.QUEST;

    /// <summary>All who live in a town now.</summary>
    public static List<EntityCitizen> Citizens { get; } = [];

    /// <summary>Where the citizen is going, or is now.</summary>
    public EntityBase? Target
    {
        get => target;
        set
        {
            if (target != value)
                (targetPrevious, target) = (target, value);
        }
    }

    /// <summary>Whoever wants to go in needs a door; beside anything else one can only stand.</summary>
    public virtual bool TargetMatch(EntityBase entity) =>
        entity.GetData<ComponentMapObjectData>() is { IsDynamic: false } place && (Quest != null || place.GotEntrance)
        && AreaManager.FindArea(entity.ViewObjectPosition) is { Unlocked: true };

    public override void StartMoving()
    {
        if (unit is { IsMoving: false })
            StartMoving(Target);
    }

    /// <summary>Sets out for something; without a wish of the caller's, for something of the citizen's own choice.</summary>
    public virtual void StartMoving(EntityBase? requested)
    {
        if (unit == null || CurrentEntityState == EntityState.IDLE || !ViewObject.IsAlive())
            return;
        Target = requested.OrNull() ?? ChooseTarget();
        isUnderWay = false;
        var place = Target?.GetData<ComponentMapObjectData>();
        var isWalking = place != null ? unit.Move(PointAt(place)) : unit.MoveAround(ViewObjectWorldPosition, new(2), false);
        if (place == null)
            Pause(LookAgain());
        isUnderWay = true;
        if (!isWalking)
        {
            Player.StopCoroutine(ref moveOutTimer);
            moveOutTimer = Player.CallTimeout(() => StartMoving(null), Retry);
        }
        if (Quest != null)
            Remind();
    }

    public override void StopMoving()
    {
        ViewObject.OrNull()?.StopCoroutine(ref pauseRoutine);
        isUnderWay = false;
        base.StopMoving();
    }

    public override void PlayHello() => PlayHello("Hello");

    public virtual void PlayHello(string animName) => Pause(Hello(animName));

    public void PlayJoy() => Pause(Joy());

    public virtual void TutorialMoveBegin() => StopMoving();

    public virtual void TutorialMoveEnd()
    {
        if (CurrentEntityState != EntityState.IDLE)
            StartMoving(null);
    }

    public override void Start()
    {
        base.Start();
        TakeQuest();
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        if (IsDestroyed)
            return;
        Player.StopCoroutine(ref moveOutTimer);
        Map.OnDragCellProgress -= CancelMoving;
        base.Destroy(isClearing, removeViewObject);
        Citizens.Remove(this);
    }

    protected override void Init()
    {
        base.Init();
        IsTemporary = true;
        map.IsClickableSet(this, true, ClickPriority);
        Map.OnDragCellProgress += CancelMoving;
        Generators = Array.ConvertAll(generators, id => TaskDatabase.Instance?[id]);
        Citizens.Add(this);
    }

    protected override void OnAfterStateChanged(EntityState previous, EntityState newState)
    {
        if (!ViewObject.IsAlive() || IsInitializing)
            return;
        if (newState == EntityState.IDLE)
        {
            StopMoving();
            TryRejectQuest();
            return;
        }
        StartMoving(null);
        if (Player.Loaded)
            TakeQuest();
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        StartMoving(null);
    }

    protected override void OnStop(Unit walker)
    {
        if (!isUnderWay || walker.IsMoving)
            return;
        base.OnStop(walker);
        if (Quest == null)
        {
            if (Target != null)
                GoIn();
            return;
        }
        Target = null;
        if (walker.Appearance.IdleAnimationStates is { Count: > 0 } idle)
            PlayHello(Chance.Pick(idle)!);
    }

    /// <summary>What the citizen is going to is being moved.</summary>
    void CancelMoving(IMapObject draggedObject, IReadOnlyList<Node> nodes, bool isAllowed)
    {
        if (Target?.ViewObjectTransform is { } goal && goal == draggedObject.Transform)
            StartMoving(null);
    }

    /// <summary>Somewhere else than before, where nobody else is going.</summary>
    EntityBase? ChooseTarget()
    {
        choices.Clear();
        var last = target ?? targetPrevious;
        foreach (var entity in Controller.GetEntities())
            if (entity != last && TargetMatch(entity) && !IsTaken(entity))
                choices.Add(entity);
        return choices.Count > 0 ? Chance.Pick(choices) : null;
    }

    static bool IsTaken(EntityBase entity)
    {
        foreach (var citizen in Citizens)
            if (citizen.target == entity)
                return true;
        return false;
    }

    Vector3 PointAt(ComponentMapObjectData place) =>
        place.GotEntrance ? Quest == null ? place.EntrancePosition() : place.PreEntrancePosition()
        : Quest == null ? place.Entity.ViewObjectPosition : place.RandomBorderPosition(false, 0.5f);

    void GoIn()
    {
        ViewObjectDestroy();
        moveOutTimer = Player.StartCoroutineSafe(Stay());
    }

    IEnumerator Stay()
    {
        yield return Wait.Seconds(stay.GetRandom());
        for (var i = 0; i < Patience && IsSomebodyAt(WayOut()); i++)
            yield return Wait.Seconds(1);
        moveOutTimer = null;
        ViewObjectCreate(WayOut());
    }

    /// <summary>Before the door, if that is still where it was.</summary>
    Vector3 WayOut()
    {
        var house = Target.OrNull()?.GetData<ComponentMapObjectData>();
        if (house == null || house.mapObject is { } dragged && Map.DraggedObject == dragged)
            return ViewObjectPosition;
        return house.GotEntrance ? house.PreEntrancePosition() : house.Entity.ViewObjectPosition;
    }

    static bool IsSomebodyAt(Vector3 place) => TownUnit.Units.Exists(walker => Vector3.DistanceSquared(walker.Transform.Position, place) < Distance * Distance);

    void Pause(IEnumerator routine)
    {
        if (ViewObject.OrNull() is not { IsActive: true } view)
            return;
        view.StopCoroutine(ref pauseRoutine);
        pauseRoutine = view.Run(routine);
    }

    /// <summary>Whoever found no place to go to strolls about, until somebody else may have left one.</summary>
    IEnumerator LookAgain()
    {
        yield return Wait.Seconds(stay.GetRandom());
        pauseRoutine = null;
        if (Target == null)
            StartMoving(null);
    }

    IEnumerator Hello(string animName)
    {
        StopMoving();
        unit!.Appearance.TriggerState(animName);
        yield return unit.Appearance.WaitForAnim(precise: false);
        pauseRoutine = null;
        StartMoving(null);
    }

    IEnumerator Joy()
    {
        StopMoving();
        unit!.Appearance.TriggerState(Chance.Pick(joyAnims), false);
        yield return Wait.Seconds(JoyTime);
        pauseRoutine = null;
        StartMoving(null);
    }
}
