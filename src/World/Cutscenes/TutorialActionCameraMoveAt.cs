namespace Tervik.World.Cutscenes;

/// <summary>Glides to a place: of the camera itself, or on the ground.</summary>
[StageName("Camera/MoveAt")]
public sealed class TutorialActionCameraMoveAt : TutorialAction
{
    [Designer] Vector3 CameraTransformPosition { get; set; }

    /// <summary>In seconds.</summary>
    [Designer] float Duration { get; set; }

    /// <summary>Whether it is the camera's own place, from which its zoom follows, and not a point to look at.</summary>
    [Designer] bool TransformCamera { get; set; } = true;

    protected override void Begin()
    {
        GameCamera.Instance.StopFollow();
        if (TransformCamera)
        {
            Run(Mover());
            return;
        }
        GameCamera.Instance.Show(CameraTransformPosition, MathF.Max(0, Duration), false);
        Complete();
    }

    protected override void End() => StopRoutines();

    /// <summary>The borders of the map may hold the camera back, so that only the time tells when it is over.</summary>
    IEnumerator Mover()
    {
        var start = GameCamera.Instance.Transform.Position;
        for (var progress = 0f; progress < 1;)
        {
            progress = Duration > 0 ? MathF.Min(progress + Time.Delta / Duration, 1) : 1;
            GameCamera.Instance.MoveTo(Vector3.Lerp(start, CameraTransformPosition, progress), false);
            yield return null;
        }
        GameCamera.Instance.MoveTo(CameraTransformPosition, false);
        Complete();
    }
}
