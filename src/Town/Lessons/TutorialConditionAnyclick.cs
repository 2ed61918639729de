/*
 * Completes on the first GameCamera.OnPreClick while it is subscribed.
 */
namespace Tervik.Town.Lessons;

/// <summary>Waits until the player presses anywhere.</summary>
[StageName("Conditions/AnyClick")]
public sealed class TutorialConditionAnyclick : TutorialCondition
{
    protected override void Subscribe() => GameCamera.OnPreClick += OnPress;

    protected override void Unsubscribe() => GameCamera.OnPreClick -= OnPress;

    /// <summary>
    /// The flag is ignored, so a press counts even when clicks aren't allowed.
    /// </summary>
    void OnPress(bool areClicksAllowed) => Complete();
}
