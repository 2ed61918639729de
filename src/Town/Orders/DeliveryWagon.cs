/*
 * Adds animations, dust, shadows and rewards to the journey that RoadVehicle drives, by overriding
 * its steps. On the way out wagon and horses take up the load, walk and then run; on the way back
 * they run first and walk at the end, until OnReturn leaves the parked look to SetStayAnim, which
 * chooses it by the board's GotRewards. Two events of the board enclose the collecting: the first
 * holds item effects back, the second lets them fly from the bag.
 */
namespace Tervik.Town.Orders;

/// <summary>Takes what was ordered away behind its horses, and brings back what is paid for it.</summary>
public class DeliveryWagon : RoadVehicle
{
    const string Puff = "Puff";

    /// <summary>How long the horses go before they run, and run before they go, in rounds of what they do.</summary>
    const int GoRounds = 3, RunRounds = 5;
    const float GiveFade = 0.2f, GiveTime = 1, RestTime = 2, DustDelay = 1;

    /// <summary>How much of a shadow is lost with every unit of height.</summary>
    const float FadeByHeight = 0.25f;

    [Designer] Animator wagonAnimator = null!;
    [Designer] Animator[] horses = [];

    /// <summary>From where rewards fly to the player.</summary>
    [Designer] SceneObject? bag;

    /// <summary>Shown while rewards wait.</summary>
    [Designer] SceneObject? readyEffect;

    /// <summary>Lie flat below it.</summary>
    [Designer] SpriteRenderer[] shadows = [];

    [Designer] StringHashed animGiveWagon = "stay_give";
    [Designer] StringHashed animIdle = "stay_1";
    [Designer] StringHashed animWaitCollectWagon = "stay_product";
    [Designer] StringHashed animMoveInWagon = "go_back";
    [Designer] StringHashed animMoveOutWagon = "go";
    [Designer] StringHashed animRunInWagon = "run_back";
    [Designer] StringHashed animRunOutWagon = "run";
    [Designer] StringHashed animStartWagon = "stay_takes";
    [Designer] StringHashed animGoHorse = "go";
    [Designer] StringHashed animRunHorse = "run";
    [Designer] StringHashed animStayHorse = "stay_1";
    [Designer] StringHashed animGiveHorse = "stay_give";
    [Designer] StringHashed animTakeHorse = "stay_take";

    GroundShadow[] grounds = [];

    /// <summary>The board that it serves, if it does.</summary>
    public new EntityBoard? Owner => base.Owner as EntityBoard;

    public override void Init(EntityBase? entity, EntityData data)
    {
        base.Init(entity, data);
        // Without a board there is nothing to collect, and there are no handlers to detach in
        // OnDestroy.
        if (Owner is not { } board)
            return;
        board.OnBeforeCollectReward += DoBeforeCollect;
        board.OnCollectReward += OnCollected;
        SetStayAnim(true);
    }

    public override void SummonInstant()
    {
        base.SummonInstant();
        SetStayAnim(false);
    }

    public void SetStayAnim() => SetStayAnim(true);

    /// <summary>Lets a parked wagon show whether it has brought something.</summary>
    public void SetStayAnim(bool playPuff)
    {
        if (!Available)
            return;
        bag?.IsOn = true;
        var isLoaded = Owner is { GotRewards: true };
        readyEffect?.IsOn = isLoaded;
        // A loaded wagon puffs at its bag whatever playPuff says, since PlayGoldAppearing does so
        // itself; playPuff counts for the empty one.
        if (isLoaded)
        {
            Play(null, animStayHorse);
            Run(PlayGoldAppearing());
            return;
        }
        Play(animIdle, animStayHorse);
        if (playPuff)
            Effects.Play(Transform.Position, Puff);
    }

    protected override void OnWake()
    {
        grounds = Array.ConvertAll(shadows, shadow => new GroundShadow(shadow, FadeByHeight));
        base.OnWake();
    }

    protected override void OnDestroy()
    {
        Owner?.OnBeforeCollectReward -= DoBeforeCollect;
        Owner?.OnCollectReward -= OnCollected;
        base.OnDestroy();
    }

    protected override void OnPathBegin(PathData data)
    {
        base.OnPathBegin(data);
        if (IsGoingOut)
            this.CallTimeout(() => Effects.Play(Transform.Position, Puff), DustDelay);
        Run(IsGoingOut ? PlayGoAnimations() : PlayGoBackAnimations());
    }

    protected override IEnumerator StartPathPrepareRoutine(PathData data)
    {
        if (IsGoingOut)
            Play(animStartWagon, animTakeHorse);
        // Gives the new animation a frame to take hold, for Rest measures the state that is
        // current when it is called.
        yield return null;
        if (!IsGoingOut)
            yield break;
        yield return Rest(1);
        Effects.Play(Transform.Position, Puff);
    }

    protected override void OnMove(Transform trans, Vector3 positionPrevious, Vector3 positionCurrent, Quaternion nodeRotation)
    {
        base.OnMove(trans, positionPrevious, positionCurrent, nodeRotation);
        foreach (var shadow in grounds)
            shadow.Follow(positionCurrent.Y);
    }

    protected override void OnAway()
    {
        base.OnAway();
        Play(animMoveOutWagon, null);
    }

    protected override void OnReturn()
    {
        base.OnReturn();
        SetStayAnim(true);
    }

    /// <summary>
    /// From here on item effects are held back, until OnCollected ends the delay.
    /// </summary>
    void DoBeforeCollect() => PlayerItems.EffectDelayBegin();

    void OnCollected(bool collected)
    {
        // Ends the delay in either case, so that none stays open; the gains are played only if
        // something was collected.
        var gains = PlayerItems.EffectDelayEnd();
        if (collected)
            Run(PlayCollectRoutine(gains));
        readyEffect?.IsOn = false;
    }

    IEnumerator PlayGoAnimations()
    {
        yield return null;
        yield return Rest(1);
        Play(animMoveOutWagon, animGoHorse);
        yield return null;
        // Rest multiplies what is left of the current round at this moment: 0.8 seconds left make
        // 3 × 0.8 = 2.4 seconds of walking, after which they run.
        yield return Rest(GoRounds);
        Play(animRunOutWagon, animRunHorse);
    }

    IEnumerator PlayGoBackAnimations()
    {
        yield return null;
        Play(animRunInWagon, animRunHorse);
        yield return null;
        // The change to a walk goes by time, not by the distance that is left.
        yield return Rest(RunRounds);
        Play(animMoveInWagon, animGoHorse);
    }

    IEnumerator PlayGoldAppearing()
    {
        Play(animWaitCollectWagon, null);
        yield return null;
        yield return Rest(1);
        Effects.Play((bag ?? SceneObject).Transform.Position, Puff);
    }

    IEnumerator PlayCollectRoutine(PlayerItems.EffectStack gains)
    {
        Play(animGiveWagon, animGiveHorse, GiveFade);
        // Set before the effects are run, so that they start from the bag, or from the wagon when
        // it has none.
        foreach (var gain in gains)
            gain.Object = bag ?? SceneObject;
        PlayerItems.EffectDelayExecute(gains, GiveTime);
        // 1 + 2 = 3 seconds: the gains fly out and the wagon rests before SetStayAnim asks the
        // board again what to show.
        yield return Wait.Seconds(GiveTime + RestTime);
        SetStayAnim(true);
    }

    /// <summary>Waits for so many rounds of what the wagon does.</summary>
    WaitSeconds Rest(int rounds) => Wait.Seconds(rounds * wagonAnimator.CurrentState().TimeLeft);

    /// <summary>
    /// Null leaves the wagon or the horses in what they are doing.
    /// </summary>
    void Play(StringHashed? wagon, StringHashed? horse, float fade = 0)
    {
        if (wagon != null)
            wagonAnimator.CrossFade(wagon.Hash, fade);
        if (horse != null)
            foreach (var one in horses)
                one.CrossFade(horse.Hash, fade);
    }
}
