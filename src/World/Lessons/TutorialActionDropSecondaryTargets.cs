namespace Tervik.World.Lessons;

/// <summary>Keeps only the first entity among the targets.</summary>
[StageName("Targets/DropSecondary")]
public sealed class TutorialActionDropSecondaryTargets : TutorialActionAtOnce
{
    protected override void Act()
    {
        Targets.RemoveRange(Math.Min(1, Targets.Count), Math.Max(0, Targets.Count - 1));
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
