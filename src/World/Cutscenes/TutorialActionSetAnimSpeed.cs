/*
 * Sets the configured speed on the animator passed to Change; the invariant culture makes 1.5 read
 * the same in the name everywhere.
 */
using System.Globalization;

namespace Tervik.World.Cutscenes;

/// <summary>Lets the targets do everything faster or slower.</summary>
[StageName("Visual/SetAnimSpeed")]
public sealed class TutorialActionSetAnimSpeed : TutorialActionAnimator
{
    [Designer] float Speed { get; set; } = 1;

    protected override void Change(Animator animator) => animator.Speed = Speed;

    protected override string Autoname() => string.Create(CultureInfo.InvariantCulture, $"{base.Autoname()}: {Speed}");
}
