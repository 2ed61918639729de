/*
 * Runs a routine that pans and zooms one after the other, in an order that depends on the
 * direction of the zoom. Aim picks what to look at, and the camera's reach event or a deadline
 * ends the pan. Complete is called either at once by Begin or at the end by the routine, depending
 * on WaitForAnimation.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Leads the camera to the targets and zooms, and may wait until it is there.</summary>
[StageName("Camera/Move")]
public sealed class TutorialActionCameraMove : TutorialAction
{
    /// <summary>Smaller changes of the zoom aren't worth an animation.</summary>
    const float LeastZoom = 0.05f;
    const float PauseAfterFirstZoom = 0.5f, PauseAfterLastZoom = 1;

    bool doContinue;

    [Designer] GameCamera.ZoomLevel Zoom { get; set; } = GameCamera.ZoomLevel.Normal;

    /// <summary>Whether the camera stays with the targets.</summary>
    [Designer] bool Follow { get; set; }

    /// <summary>Whether it looks at the middle of all of them instead of the first.</summary>
    [Designer] bool ShowAll { get; set; }
    [Designer] bool WaitForAnimation { get; set; }

    protected override void Begin()
    {
        Run(PlayInOrder());
        if (!WaitForAnimation)
            Complete();
    }

    /// <summary>
    /// Detaches the handler if the action ends in the middle of a pan; otherwise this does nothing.
    /// </summary>
    protected override void End() => GameCamera.OnCameraReach -= OnReach;

    void OnReach() => doContinue = true;

    IEnumerator PlayInOrder()
    {
        var camera = GameCamera.Instance;
        var way = camera.GetZoomValue(Zoom) - camera.zoom;
        // From 1 to 1.5 it zooms, pauses and then pans; from 1.5 to 1 it pans first. From 1 to
        // 1.03 the zoom is instant and has no pause.
        var (zoomsFirst, isInstant) = (way > 0, MathF.Abs(way) < LeastZoom);
        if (zoomsFirst)
        {
            camera.Zoom(Zoom, isInstant);
            if (!isInstant)
                yield return Wait.Seconds(PauseAfterFirstZoom);
        }
        doContinue = false;
        // Subscribed before aiming, so that a camera that arrives at once isn't missed.
        GameCamera.OnCameraReach += OnReach;
        Aim(camera);
        // Without this limit, the loop would hang when nothing is aimed at and the event doesn't
        // come.
        var deadline = Time.RealNow + camera.showDuration;
        while (!doContinue && Time.RealNow < deadline)
            yield return null;
        GameCamera.OnCameraReach -= OnReach;
        if (!zoomsFirst)
        {
            camera.Zoom(Zoom, isInstant);
            if (!isInstant)
                yield return Wait.Seconds(PauseAfterLastZoom);
        }
        if (WaitForAnimation)
            Complete();
    }

    void Aim(GameCamera camera)
    {
        if (Targets.Count > 0 && Follow)
            camera.Follow([.. Targets.Select(target => target.ViewObjectTransform).OfType<Transform>()], false);
        else if (Targets.Count > 0)
        {
            var shown = Targets.GetRange(0, ShowAll ? Targets.Count : 1);
            // Averages the raised positions: targets at x 2 and 6 give 4.
            var sum = shown.Aggregate(Vector3.Zero, (sum, target) => sum + target.ViewObjectWorldPosition + GameCamera.PointHeightOffset(target.GetData<ComponentMapObjectData>()?.mapObject));
            camera.Show(sum / shown.Count, 0, false);
        }
        else if (UITargets is [{ Rect: null } thing, ..] && thing.IsAlive())
        {
            if (Follow)
                camera.Follow(thing.Transform, false);
            else
                camera.Show(thing.Transform.Position, 0, false);
        }
    }
}
