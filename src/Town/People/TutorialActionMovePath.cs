/*
 * Checks that there is a path, then leaves sending and waiting to the base.
 */
namespace Tervik.Town.People;

/// <summary>Lets characters follow a drawn line.</summary>
[StageName("Visual/MoveUnitPath")]
public sealed class TutorialActionMovePath : TutorialActionWalk
{
    [Designer] BezierPath? Path { get; set; }

    protected override void Begin()
    {
        if (Path != null)
        {
            base.Begin();
            return;
        }
        // Completes here too, since base.Begin, which otherwise does so, is skipped.
        Log.Error("Path not specified!");
        Complete();
    }

    protected override bool Send(Unit unit) => unit.Move(Path);
}
