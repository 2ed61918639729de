/*
 * Moves a locomotive with a carriage for each order of its station. Grow adds carriages when more
 * are needed, and SetCarriageCount turns them on or off by index, at once or one after the other.
 * On the way, OnMove turns the locomotive and pulls the visible carriages along from front to
 * back. Init subscribes to the station, whose events load carriages and empty them, and OnDestroy
 * unsubscribes. StartRecord and EndRecord enclose each part of the reward, so that its gains can
 * fly out of a carriage later.
 */
namespace Tervik.Town.Railway;

/// <summary>The train of a station. Each of its carriages carries an order, and follows the one before as if they were chained.</summary>
public sealed class Train : Vehicle
{
    /// <summary>Wheels never turn faster than so many times as they are animated.</summary>
    const float TopPace = 3;

    /// <summary>Seconds from one carriage that comes or goes to the next.</summary>
    const float CountPause = 0.33f;

    /// <summary>Seconds until a carriage gives its reward, and more for each one before it.</summary>
    const float RewardDelay = 1, RewardPause = 0.1f;

    static readonly int isMoving = NameHash.Of("IsMoving"), speed = NameHash.Of("Speed");

    /// <summary>The locomotive's.</summary>
    [Designer] Animator anim = null!;

    /// <summary>Units a second at which the wheels turn as they are animated.</summary>
    [Designer(Min = 0.01)] float animatorSpeedPerUnit = 1;

    [Designer] Transform CarriageParent = null!;
    [Designer] Carriage defaultCarriage = null!;

    /// <summary>Where the first carriage is hooked on.</summary>
    [Designer] Transform CarriageFollowPoint = null!;

    /// <summary>From each carriage to the next, where the train stands.</summary>
    [Designer] Vector3 carriageSpacing = Vector3.UnitX;

    /// <summary>
    /// Length of carriageSpacing, taken on waking. Pull uses it as the length of the chain.
    /// </summary>
    float spacingLength;
    Routine? setCountRoutine;

    /// <summary>Those that aren't needed stay here, out of sight.</summary>
    [Designer] public Carriage[] Carriages { get; private set; } = [];

    /// <summary>
    /// Null when the vehicle belongs to something other than such a station; then Init subscribes
    /// to nothing.
    /// </summary>
    public new EntityExportParts? Owner => base.Owner as EntityExportParts;

    public override void Init(EntityBase? entity, EntityData data)
    {
        base.Init(entity, data);
        if (Owner == null)
            return;
        Owner.OnGenerate += InitCarriages;
        Owner.OnRequestComplete += LoadCarriage;
        Owner.OnRewardTaken += TakeRewards;
        Owner.OnBeforeRewardPartTaken += StartRecord;
        Owner.OnRewardPartTaken += EndRecord;
    }

    public void InitCarriages() => InitCarriages(true);

    public void InitCarriages(bool animated)
    {
        // Without a repaired station the carriages vanish at once, whatever the caller asked for.
        if (Owner is { IsRepaired: true } station)
            SetCarriageCount(station.Requests.Length, animated);
        else
            SetCarriageCount(0, false);
    }

    /// <param name="animated">Whether they come and go one after the other, with puffs.</param>
    public void SetCarriageCount(int count, bool animated)
    {
        // Comes first, because the steps below only reach carriages that are in the array.
        Grow(count);
        // A change still under way would go on switching carriages towards its old count.
        this.StopCoroutine(ref setCountRoutine);
        if (animated)
            this.StartCoroutine(SetCarriageCountSmooth(count), ref setCountRoutine);
        else
            for (var i = Carriages.Length - 1; i >= 0; i--)
                EnableCarriage(i, i < count, false);
    }

    /// <summary>Returns whether that was news.</summary>
    public bool EnableCarriage(int index, bool enabled, bool playPuff)
    {
        var carriage = Carriages[index];
        // Has to be read before the switch below, which wipes out the difference.
        var isNews = carriage.SceneObject.IsOn != enabled;
        carriage.SceneObject.IsOn = enabled;
        if (enabled)
        {
            // Hidden carriages are not pulled along, so one that appears may have been left far
            // behind.
            if (isNews)
                carriage.Transform.Position = PlaceBehind(index);
            if (Available)
                carriage.Idle();
            else
                carriage.Moving();
        }
        if (isNews && playPuff)
            Effects.Play(carriage.Transform.Position, "Puff");
        return isNews;
    }

    public void ResetCarriagePositions()
    {
        // Goes from front to back, since each place is reckoned from the carriage before.
        for (var i = 0; i < Carriages.Length; i++)
            (Carriages[i].Transform.Position, Carriages[i].Transform.Rotation) = (PlaceBehind(i), Ahead(-carriageSpacing));
    }

    protected override void OnWake()
    {
        base.OnWake();
        spacingLength = carriageSpacing.Length();
        SetCarriageCount(0, false);
    }

    protected override void OnDestroy()
    {
        // Kept before the base class cleans up, so that unsubscribing does not depend on Owner
        // still being set afterwards.
        var station = Owner;
        base.OnDestroy();
        if (station == null)
            return;
        station.OnGenerate -= InitCarriages;
        station.OnRequestComplete -= LoadCarriage;
        station.OnRewardTaken -= TakeRewards;
        station.OnBeforeRewardPartTaken -= StartRecord;
        station.OnRewardPartTaken -= EndRecord;
    }

    protected override void OnPathBegin(PathData data)
    {
        (Transform.Position, Transform.Rotation) = (data.GetAtPos(0), Ahead(data.Path[2] - data.Path[1]));
        InitCarriages(true);
        // Comes after InitCarriages, so that carriages it has just added are lined up as well.
        ResetCarriagePositions();
        anim.SetBool(isMoving, true);
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        var way = trans.Position - positionPrevious;
        // The speed as a multiple of the animated one. Moving 0.1 units in 0.02 seconds is 5 units
        // a second, which at 2 for animatorSpeedPerUnit gives 2.5; anything above TopPace is cut.
        // A frame that took no time gives 0 instead of a division by zero.
        var pace = Time.Delta > 0 ? Math.Clamp(way.Length() / Time.Delta / animatorSpeedPerUnit, 0, TopPace) : 0;
        Turn(trans, way);
        anim.SetFloat(speed, pace);
        // The order matters: each carriage is pulled towards the place that the one before it has
        // just reached.
        for (var i = 0; i < Carriages.Length; i++)
        {
            Carriages[i].SetSpeed(pace);
            if (Carriages[i].SceneObject.IsOn)
                Pull(i);
        }
    }

    protected override void OnAway()
    {
        SetCarriageCount(0, true);
        anim.SetBool(isMoving, false);
    }

    protected override void OnReturn()
    {
        InitCarriages(true);
        anim.SetBool(isMoving, false);
        base.OnReturn();
    }

    void Grow(int count)
    {
        if (Carriages.Length >= count)
            return;
        var reactors = Reactors.ToList();
        var known = Carriages.Length;
        // A property can't be passed by ref, so the array is resized through a local and put back.
        var all = Carriages;
        Array.Resize(ref all, count);
        Carriages = all;
        // Starts at 0, so that growing also numbers the carriages that were there before; only
        // those from known on are made.
        for (var i = 0; i < count; i++)
        {
            if (i >= known)
            {
                // Needs the carriage before it to be in the array already. Growing from 2 to 4
                // makes carriage 2 behind 1, then 3 behind 2.
                Carriages[i] = MakeCarriage(i);
                // The new carriage is still off, so its parts are found only if inactive ones are
                // included.
                Colliders.AddRange(Carriages[i].SceneObject.GetAllInChildren<BoxCollider>(withInactive: true));
                reactors.AddRange(Carriages[i].SceneObject.GetAllInChildren<IVehicleMoveReactor>(withInactive: true));
            }
            (Carriages[i].Index, Carriages[i].Owner) = (i, this);
        }
        Reactors = [.. reactors];
    }

    Carriage MakeCarriage(int index)
    {
        var carriage = defaultCarriage.SceneObject.Copy(CarriageParent).Get<Carriage>()!;
        // Starts off, so that EnableCarriage later takes it as news, puts it in place and can play
        // the puff.
        carriage.SceneObject.IsOn = false;
        (carriage.Transform.Position, carriage.Transform.Rotation) = (PlaceBehind(index), Ahead(-carriageSpacing));
        return carriage;
    }

    /// <summary>
    /// The offset is the same whichever way the carriage before is facing, so this suits a standing
    /// train and not a curve.
    /// </summary>
    Vector3 PlaceBehind(int index) => index == 0 ? CarriageFollowPoint.Position : Carriages[index - 1].Transform.Position + carriageSpacing;

    /// <summary>The first carriage hangs on the locomotive, each other one on a chain that may be slack.</summary>
    void Pull(int index)
    {
        var carriage = Carriages[index].Transform;
        var way = (index == 0 ? CarriageFollowPoint : Carriages[index - 1].Transform).Position - carriage.Position;
        var slack = index == 0 ? 0 : spacingLength;
        // On a slack chain the carriage stays where it is. This also keeps a length of 0 from the
        // division below.
        if (way.Length() <= slack)
            return;
        Turn(carriage, way);
        // Goes just far enough to leave the chain taut. With a spacing of 2 and a gap of 5 it
        // covers 1 - 2/5 = 0.6 of the way, 3 units, and 2 remain. The first carriage has no slack
        // and covers it all.
        carriage.Position += way * (1 - slack / way.Length());
    }

    static void Turn(Transform thing, Vector3 way)
    {
        // So short a way, up to 0.001 units, gives no reliable direction, so the old rotation
        // stays.
        if (way.LengthSquared() > 1e-6f)
            thing.Rotation = Ahead(way);
    }

    IEnumerator SetCarriageCountSmooth(int count)
    {
        var pause = Wait.Seconds(CountPause);
        // Waits only after a carriage that changed. From 2 to 4, carriages 0 and 1 pass without
        // delay and only 2 and 3 take a pause.
        for (var i = 0; i < Carriages.Length; i++)
            if (EnableCarriage(i, i < count, true))
                yield return pause;
    }

    void LoadCarriage(QuestInfo order, PlayerItems.EffectStack losses)
    {
        PlayerItems.EffectDelayExecute(losses, -1);
        // Finds the carriage by the order it holds; if none holds it, only the effects play.
        Array.Find(Carriages, carriage => carriage.MyTask == order)?.Load();
    }

    void StartRecord(int index) => PlayerItems.EffectDelayBegin();

    void EndRecord(int index)
    {
        // Ends the recording even without carriages, because StartRecord begins one in any case.
        var gains = PlayerItems.EffectDelayEnd();
        if (Carriages.Length > 0)
            gains.ComeFrom(Carriages[Math.Min(index, Carriages.Length - 1)].PresentAnimator.SceneObject);
        // Part 0 flies after 1 second, part 3 after 1.3.
        PlayerItems.EffectDelayExecute(gains, RewardDelay + RewardPause * index);
    }

    void TakeRewards()
    {
        // Carriages that aren't active are passed over; the others empty 0.1 seconds apart by
        // their index.
        foreach (var carriage in Carriages)
            if (carriage.IsActive)
                carriage.CallTimeout(carriage.TakeReward, RewardPause * carriage.Index);
    }
}
