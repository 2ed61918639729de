/*
 * Feeds an animator random numbers in an endless routine that sleeps between rounds. OnStart looks
 * up the animator and starts the routine; later appearances start it again from OnEnable.
 */
namespace Tervik.SDK.Behaviours;

/// <summary>Gives the animator beside it a new random number now and then, and tells it to switch.</summary>
[Needs<Animator>]
public sealed class RandomAnimator : Component
{
    const float ShortestInterval = 2;

    static readonly int switchHash = NameHash.Of("switch");
    static readonly int randomHash = NameHash.Of("random");

    [Designer] float triggerInterval = ShortestInterval;

    Animator? animator;
    bool gotSwitch;

    /// <summary>Seconds from one switch to the next, about.</summary>
    public float TriggerInterval
    {
        get => triggerInterval;
        set => triggerInterval = MathF.Max(value, ShortestInterval);
    }

    protected override void OnStart()
    {
        animator = Get<Animator>()!;
        gotSwitch = animator.HasParameter(switchHash);
        Run(Switch());
    }

    protected override void OnEnable()
    {
        // Until OnStart has found the animator there is nothing to drive, and OnStart starts the
        // routine itself.
        if (animator != null)
            Run(Switch());
    }

    IEnumerator Switch()
    {
        animator!.SetFloat(randomHash, Chance.Value);
        // The first wait is longer and more widely spread: with an interval of 2, a Chance.Value
        // of 0.5 gives 3 seconds here but 2 in the loop.
        yield return Wait.Seconds(triggerInterval * (1 + Chance.Value));
        while (true)
        {
            animator.SetFloat(randomHash, Chance.Value);
            if (gotSwitch)
                animator.SetTrigger(switchHash);
            yield return Wait.Seconds(triggerInterval * (0.85f + 0.3f * Chance.Value));
        }
    }
}
