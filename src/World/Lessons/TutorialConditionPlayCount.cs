/*
 * Checks how often Target has played when the stage begins, and again whenever a tutorial ends.
 */
namespace Tervik.SDK.Tutorial;

/// <summary>Waits until another tutorial has played so often.</summary>
[StageName("Conditions/TutorialPlayCount")]
public sealed class TutorialConditionPlayCount : TutorialCondition
{
    public enum ConditionType { NotPlayed, Played, ExactValue, MoreThan, LessThan }

    [Designer] Tutorial? Target { get; set; }
    [Designer] ConditionType Condition { get; set; }
    /// <summary>
    /// Read only for ExactValue, MoreThan and LessThan.
    /// </summary>
    [Designer] short Count { get; set; }

    /// <summary>
    /// Tutorials.Begin raises the count at the start of a play, so during the first one it is
    /// already 1; the IsPlaying check makes the stage wait for the end. A null Target counts as 0
    /// plays.
    /// </summary>
    protected override bool Holds() => (Target == null || !Tutorials.IsPlaying(Target)) && IsMet(Tutorials.PlayCount(Target));

    protected override void Subscribe() => Tutorials.OnEnd += OnEnd;

    protected override void Unsubscribe() => Tutorials.OnEnd -= OnEnd;

    void OnEnd(Tutorial tutorial, int count) => CompleteIf(tutorial == Target && IsMet(count));

    bool IsMet(int count) => Condition switch
    {
        ConditionType.NotPlayed => count == 0,
        ConditionType.Played => count > 0,
        ConditionType.ExactValue => count == Count,
        ConditionType.MoreThan => count > Count,
        ConditionType.LessThan => count < Count,
        _ => false,
    };
}
