/*
 * Moves the game camera toward the target by the frame's weight, once time is past zero and while
 * the target is alive.
 */
namespace Tervik.SDK.Cameras;

sealed class TimelineCameraPlayable(Camera? target) : TimelineBehaviour
{
    protected override void ProcessFrame(in TimelineFrame frame)
    {
        if (target.IsAlive() && frame.Time > 0)
            GameCamera.Instance.SyncCamera(target, GameCamera.InFrame(frame.Weight), false);
    }
}
