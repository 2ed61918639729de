/*
 * Depending on UsageMode, plays a state on each target's animator or sets one of its parameters.
 * AnimationName serves as the name in all modes.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Lets the targets do something, or tells their animators.</summary>
[StageName("Visual/PlayAnim")]
public sealed class TutorialActionPlayAnim : TutorialActionAnimator
{
    /// <summary>What is named: something to do, or a parameter.</summary>
    public enum Mode { Animation, Trigger, Bool, Float }

    [Designer] string AnimationName { get; set; } = "idle";
    [Designer] Mode UsageMode { get; set; }
    /// <summary>
    /// Read only in Bool mode, as the value to set.
    /// </summary>
    [Designer] new bool IsEnabled { get; set; } = true;
    [Designer] float Value { get; set; }

    /// <summary>
    /// Only a state is looked up before use, and a missing one gives a warning. Parameter names go
    /// to the animator unchecked.
    /// </summary>
    protected override void Change(Animator animator)
    {
        if (UsageMode == Mode.Trigger)
            animator.SetTrigger(AnimationName);
        else if (UsageMode == Mode.Bool)
            animator.SetBool(AnimationName, IsEnabled);
        else if (UsageMode == Mode.Float)
            animator.SetFloat(AnimationName, Value);
        else if (animator.HasState(AnimationName))
            animator.Play(AnimationName);
        else
            Warn($"Object {animator.SceneObject.Name} does not have animation with name {AnimationName}");
    }

    protected override string Autoname() => $"{base.Autoname()}: {AnimationName}";
}
