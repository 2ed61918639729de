namespace Tervik.Town.Waiting;

/// <summary>Does nothing. Older scripts have it.</summary>
[StageName("Entities/SpeedupPartial")]
public sealed class TutorialActionPartialSpeedup : TutorialActionAtOnce
{
    protected override void Act() { }
}
