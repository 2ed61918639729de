/*
 * Chooses between two sets of zoom limits by the shape of the window. It checks once at the start
 * and again whenever GUIManager reports a change of dimensions, but touches the camera only if the
 * orientation differs from the one last applied.
 */
namespace Tervik.SDK.Cameras;

/// <summary>Gives the camera beside it another range of zoom in a window that is higher than wide.</summary>
public sealed class CameraForPortrait : Component
{
    [Designer] public float minZoomForPortrait { get; set; } = 8;
    [Designer] public float maxZoomForPortrait { get; set; } = 24;
    [Designer] public float ZoomClosePortrait { get; set; } = 0.1f;
    [Designer] public float minZoomForLandscape { get; set; } = 5;
    [Designer] public float maxZoomForLandscape { get; set; } = 16;
    [Designer] public float ZoomCloselandscape { get; set; } = 0.1f;

    /// <summary>
    /// Null until a set has been applied; null equals neither true nor false, so the first check
    /// gets through.
    /// </summary>
    bool? wasLandscape;

    protected override void OnStart()
    {
        GUIManager.OnDimentionChangeGlobal += ChangeResolution;
        ChangeResolution();
    }

    protected override void OnDestroy() => GUIManager.OnDimentionChangeGlobal -= ChangeResolution;

    void ChangeResolution()
    {
        // Leaving here keeps wasLandscape as it was, so a change missed while inactive is still
        // applied at a later call.
        if (!SceneObject.IsActive || wasLandscape == GUIManager.IsLandscape || Get<GameCamera>() is not { } camera)
            return;
        wasLandscape = GUIManager.IsLandscape;
        if (GUIManager.IsLandscape)
            Apply(camera, minZoomForLandscape, maxZoomForLandscape, ZoomCloselandscape);
        else
            Apply(camera, minZoomForPortrait, maxZoomForPortrait, ZoomClosePortrait);
    }

    static void Apply(GameCamera camera, float min, float max, float close)
    {
        camera.SetZoomMinMax(min, max);
        camera.Zoom(GameCamera.ZoomLevel.Far, true);
        camera.SetZoomValue(GameCamera.ZoomLevel.Close, close);
    }
}
