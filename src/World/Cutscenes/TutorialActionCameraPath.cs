/*
 * Moves the camera along a spline through the configured places, one step per frame, and completes
 * at the end. A single place is shown at once, and an empty path completes without moving.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Flies the camera over a smooth line of places.</summary>
[StageName("Camera/Path")]
public sealed class TutorialActionCameraPath : TutorialAction
{
    public sealed class PathElement
    {
        [Designer] public Vector3 Position { get; set; }

        /// <summary>In seconds. Only the sum of all counts.</summary>
        [Designer] public float Time { get; set; } = 1;
    }

    [Designer] PathElement[] path = [];
    [Designer] Ease easing;

    protected override void Begin()
    {
        if (path.Length > 1)
        {
            Run(PathRoutine());
            return;
        }
        if (path.Length == 1)
            GameCamera.Instance.ShowInstant(path[0].Position, false);
        Complete();
    }

    protected override void End() => StopRoutines();

    IEnumerator PathRoutine()
    {
        var line = new Spline(Array.ConvertAll(path, element => element.Position));
        var duration = path.Sum(element => element.Time);
        // Progress runs from 0 to 1 over the summed time: with 6 seconds, a frame of 0.03 adds
        // 0.005. A sum of 0 can't be divided by, so the loop ends after one frame.
        for (var progress = 0f; progress < 1; progress = duration > 0 ? progress + Time.Delta / duration : 1)
        {
            GameCamera.Instance.ShowInstant(line.At(easing.At(progress)), false);
            yield return null;
        }
        Complete();
    }
}
