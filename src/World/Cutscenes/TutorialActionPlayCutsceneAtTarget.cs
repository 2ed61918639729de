/*
 * Plays the chosen timeline on the first Director found among the targets' views, and puts the
 * director's earlier timeline back once it stops. Begin starts the scene and OnStopped cleans up
 * after it; without a director the action logs an error and completes at once.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Plays a scene with the first target that has a director of its own.</summary>
[StageName("Cutscene/PlayAtTarget")]
public sealed class TutorialActionPlayCutsceneAtTarget : TutorialAction
{
    Timeline? originalAsset;

    [Designer] Timeline Timeine { get; set; } = null!;
    [Designer] bool WaitForComplete { get; set; } = true;

    protected override void Begin()
    {
        if (Targets.Select(target => target.GetViewComponent<Director>()).FirstOrDefault(found => found != null) is not { } director)
        {
            Log.Error("No PlayableDirector found on targets/no targets");
            Complete();
            return;
        }
        // Read before Play, so that OnStopped has the earlier timeline to restore.
        originalAsset = director.Timeline;
        director.Play(Timeine);
        director.Stopped += OnStopped;
        if (!WaitForComplete)
            Complete();
    }

    void OnStopped(Director director)
    {
        director.Stopped -= OnStopped;
        director.Timeline = originalAsset;
        Complete();
    }
}
