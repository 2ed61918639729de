/*
 * Compares the number of targets with Value once, as the stage begins; it subscribes to nothing,
 * so a later change of the lists doesn't complete it.
 */
namespace Tervik.SDK.Tutorial;

/// <summary>Goes on if there are so many targets, and else stays until somebody leads the script elsewhere.</summary>
[StageName("Conditions/TargetCount")]
public sealed class TutorialConditionTargetNumber : TutorialCondition
{
    public enum Kind { Less, More, Equal, LessEqual, MoreEqual }

    [Designer] Kind CheckType { get; set; } = Kind.Equal;
    [Designer] int Value { get; set; }
    [Designer] bool CountTargets { get; set; } = true;
    [Designer] bool CountUITargets { get; set; }

    public static bool Compare(int count, Kind kind, int value) => kind switch
    {
        Kind.Less => count < value,
        Kind.More => count > value,
        Kind.Equal => count == value,
        Kind.LessEqual => count <= value,
        Kind.MoreEqual => count >= value,
        _ => false,
    };

    /// <summary>
    /// A list that is switched off adds 0: 2 entity and 3 UI targets give 2 by default, and 5 with
    /// both switches on.
    /// </summary>
    protected override bool Holds() => Compare((CountTargets ? Targets.Count : 0) + (CountUITargets ? UITargets.Count : 0), CheckType, Value);
}
