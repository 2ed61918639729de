namespace Tervik.World.Cutscenes;

/// <summary>Lets the targets stand still as they are, or go on.</summary>
[StageName("Visual/AllowAnim")]
public sealed class TutorialActionBlockAnim : TutorialActionAnimator
{
    [Designer] new bool IsEnabled { get; set; } = true;

    protected override void Change(Animator animator) => animator.IsEnabled = IsEnabled;

    protected override string Autoname() => $"{base.Autoname()}: {IsEnabled}";
}
