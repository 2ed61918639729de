/*
 * Switches an Animator off at the start and on again after the delay; Restart can repeat this, and
 * does nothing without an animator.
 */
namespace Tervik.Town.Scenery;

/// <summary>Lets an animation begin later.</summary>
public sealed class DelayAnimation : Component
{
    [Designer] Animator? animator;

    /// <summary>Seconds.</summary>
    [Designer] float delay;

    public void Restart()
    {
        if (animator is not { } held)
            return;
        held.IsEnabled = false;
        Delay.CallIn(() =>
        {
            // The animator may have been destroyed while the delay ran.
            if (held.IsAlive())
                held.IsEnabled = true;
        }, delay);
    }

    protected override void OnStart() => Restart();
}
