using System.Diagnostics.CodeAnalysis;

namespace Tervik.World.People;

/// <summary>Lets a figure walk, stand about and turn as the character that it shows does.</summary>
public abstract class UnitAppearance : Component
{
    const float CrossFade = 0.1f;

    /// <summary>Where a state begins that is to be seen at once, in seconds.</summary>
    const float ForcedStart = 0.04f;

    static readonly int idMove = NameHash.Of("Move"), idSpeed = NameHash.Of("speed"), idRandom = NameHash.Of("random");

    Routine? randomUpdater;
    bool gotSpeedParam, gotRandomParam;

    /// <summary>The first one on or below it when not given.</summary>
    [Designer] public Animator? Animator { get; set; }

    /// <summary>What turns; the object itself when not given.</summary>
    [Designer, AllowNull] public Transform ScalingNode { get => field ?? Transform; set; }

    /// <summary>Leaves it to the animator's own ways how it gets to a state.</summary>
    [Designer] public bool CallWithTriggers { get; set; }

    /// <summary>What it does while it stands, one at random each time.</summary>
    [Designer] public List<UnitPath.AnimationState> IdleAnimationStates { get; private set; } = [];

    [Designer] public StringHashed OnPauseAnimation { get; set; } = "";

    protected bool IsMoving { get; private set; }

    protected bool IsAnimatorReady => Animator is { IsReady: true };

    /// <summary>Looks to the right of the screen.</summary>
    public abstract bool Reverted { get; set; }

    public abstract void TurnToward(Vector3 position);

    public virtual void TurnToPlayer() => TurnToward(Transform.Position + Vector3.One);

    public virtual void TriggerState(int animNameHash, bool forced)
    {
        if (!IsAnimatorReady)
            return;
        if (CallWithTriggers)
        {
            Animator!.SetTrigger(animNameHash);
            return;
        }
        Animator!.Play(animNameHash, 0);
        if (forced)
            Animator.Update(ForcedStart);
    }

    public virtual void TriggerState(string animName) => TriggerState(NameHash.Of(animName), false);

    /// <summary>Called in every frame of a walk, with the speed as a part of the usual one.</summary>
    public virtual void OnMove(Vector3 position, float speed)
    {
        if (!IsAnimatorReady)
            return;
        if (!IsMoving)
        {
            IsMoving = true;
            TriggerState(idMove, false);
        }
        SetSpeed(Math.Clamp(speed, 0.1f, 2.5f));
    }

    public virtual void OnStop()
    {
        if (!IsAnimatorReady)
            return;
        IsMoving = false;
        if (CallWithTriggers)
            Animator!.ResetTrigger(idMove);
        if (IdleAnimationStates.Count == 0)
            return;
        StartRandomUpdater();
        TriggerState(Chance.Pick(IdleAnimationStates), true);
    }

    public virtual void OnPause()
    {
        if (OnPauseAnimation.IsDefined)
            Animator?.Play(OnPauseAnimation.Hash, 0);
    }

    /// <summary>Seconds that a loop of what it does takes.</summary>
    public float CurrentAnimationTime() => Animator?.CurrentState().Length ?? 0;

    /// <summary>Seconds to the end of the present loop.</summary>
    public float CurrentAnimationTimeLeft() => Animator?.CurrentState().TimeLeft ?? 0;

    /// <summary>A routine that ends with the present state, or when it has been played once.</summary>
    public Routine WaitForAnim(bool precise) => Run(precise ? WaitForOtherState() : WaitForOnePlay());

    /// <summary>Does something, and ends after so many rounds of it.</summary>
    public IEnumerator PlayLoops(int state, int times)
    {
        TriggerState(state, false);
        yield return null;
        for (; times > 0; times--)
            yield return Wait.Seconds(CurrentAnimationTime());
    }

    public void SetSpeed(float speed)
    {
        if (gotSpeedParam)
            Animator!.SetFloat(idSpeed, speed);
    }

    /// <summary>Gives the animator a new random number now and each second while the figure stands, for variety in what it does.</summary>
    public void StartRandomUpdater()
    {
        if (!gotRandomParam || !IsAnimatorReady)
            return;
        Animator!.SetFloat(idRandom, Chance.Value);
        if (randomUpdater is not { IsRunning: true })
            randomUpdater = this.StartCoroutineSafe(UpdateRandom());
    }

    /// <summary>Lets a figure do one idle thing after the other, on behalf of an owner.</summary>
    public static void StartAnimationLoop(UnitAppearance? unit, Component owner, ref Routine? routine, StringHashed? firstAnimation)
    {
        owner.StopCoroutine(ref routine);
        if (unit is { IdleAnimationStates.Count: > 0 })
        {
            if (unit.Animator != null)
                routine = owner.Run(UpdateAnimation(unit.Animator, unit.IdleAnimationStates, firstAnimation));
        }
        else if (firstAnimation is { IsDefined: true })
            owner.GetInChildren<Animator>()?.CrossFade(firstAnimation.Hash, CrossFade);
    }

    /// <summary>The same with a single thing, over and over.</summary>
    public static void StartSingleAnimationLoop(UnitAppearance? unit, Component owner, ref Routine? routine, StringHashed? animation)
    {
        owner.StopCoroutine(ref routine);
        if (animation is { IsDefined: true } && unit?.Animator is { } animator)
            routine = owner.Run(UpdateAnimation(animator, [new(animation)], animation));
    }

    protected override void OnWake()
    {
        Animator ??= GetInChildren<Animator>(withInactive: true);
        gotRandomParam = Animator?.HasParameter(idRandom) ?? false;
        gotSpeedParam = Animator?.HasParameter(idSpeed) ?? false;
        OnStop();
    }

    static IEnumerator UpdateAnimation(Animator animator, List<UnitPath.AnimationState> animations, StringHashed? firstAnimation)
    {
        var pause = Wait.Seconds(0);
        var offset = 0f;
        if (firstAnimation is { IsDefined: true })
            animator.CrossFade(firstAnimation.Hash, CrossFade);
        while (true)
        {
            yield return null;
            var state = animator.NextState() is { Length: > 0 } next ? next : animator.CurrentState();
            pause.Seconds = offset + state.TimeLeft;
            yield return pause;
            var animation = Chance.Pick(animations);
            offset = animation.DurationOffset;
            animator.CrossFade(animation.Hash, CrossFade);
        }
    }

    IEnumerator UpdateRandom()
    {
        var second = Wait.Seconds(1);
        while (true)
        {
            yield return second;
            if (!IsMoving)
                Animator!.SetFloat(idRandom, Chance.Value);
        }
    }

    IEnumerator WaitForOtherState()
    {
        var state = Animator?.CurrentState().Hash;
        while (Animator?.CurrentState().Hash == state && state != null)
            yield return null;
    }

    IEnumerator WaitForOnePlay()
    {
        yield return null;
        if (Animator?.CurrentState() is { } state)
            yield return Wait.Seconds(state.Length * (1 - state.NormalizedTime));
    }
}
