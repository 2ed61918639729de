namespace Tervik.Town.People;

/// <summary>Turns characters to one side or the other.</summary>
[StageName("Visual/FaceDirection")]
public sealed class TutorialActionReverseUnit : TutorialActionAtOnce
{
    [Designer] bool IsReversed { get; set; } = true;

    protected override void Act()
    {
        foreach (var target in GetTargetObjects())
            target.Get<UnitAppearance>()?.Reverted = IsReversed;
    }
}
