namespace Tervik.Town.People;

/// <summary>Sends characters to a place, or lets them stroll around it.</summary>
[StageName("Visual/MoveUnit")]
public sealed class TutorialActionMove : TutorialActionWalk
{
    [Designer] Vector3 Target { get; set; }

    /// <summary>Where they stroll, along x and z; without it they stand there.</summary>
    [Designer] Vector2 AreaSize { get; set; }

    protected override bool Send(Unit unit) => AreaSize == Vector2.Zero ? unit.Move(Target) : unit.MoveAround(Target, AreaSize, true);
}
