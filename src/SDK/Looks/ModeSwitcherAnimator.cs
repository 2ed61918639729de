/*
 * Sets the listed bools and fires the listed triggers on an animator each time its look is
 * applied, or does nothing without a live animator.
 */
namespace Tervik.SDK;

/// <summary>Tells an animator which look was chosen.</summary>
public sealed class ModeSwitcherAnimator : ModeSwitcher.SwitchData
{
    public sealed class Controls
    {
        [Designer] public string Name { get; set; } = "";
        [Designer] public bool value { get; set; }
    }

    [Designer] Animator? _animator;
    [Designer] Controls[] controls = [];
    [Designer] string[] triggers = [];

    /// <summary>The animator may have begun anew since.</summary>
    public override bool AlwaysUpdate => true;

    public override void Apply(bool isDefault)
    {
        if (!_animator.IsAlive())
            return;
        foreach (var control in controls)
            _animator.SetBool(control.Name, control.value);
        // Triggers follow the bools, so a transition that tests both finds the new values.
        foreach (var trigger in triggers)
            _animator.SetTrigger(trigger);
    }
}
