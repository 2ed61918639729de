/*
 * Drives a live tween when its look is applied: normally it plays in the direction of forward,
 * while a hard switch disables it and puts it straight at that end.
 */
namespace Tervik.SDK;

/// <summary>Plays a tween to one of its ends, or jumps there.</summary>
public sealed class SwitchTweener : ModeSwitcher.SwitchData
{
    [Designer] public Tween? tweener { get; set; }
    [Designer] public bool forward { get; set; } = true;
    [Designer] public bool hardSwitch { get; set; }

    public override void Apply(bool isDefault)
    {
        if (!tweener.IsAlive())
            return;
        if (!hardSwitch)
        {
            tweener.Play(forward);
            return;
        }
        tweener.IsEnabled = false;
        if (forward)
            tweener.JumpToEnd();
        else
            tweener.ResetToBeginning();
    }
}
