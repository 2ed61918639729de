namespace Tervik.SDK.Cameras;

/// <summary>A layer of the background that drifts a little against the camera and hides when it lies too low in the view.</summary>
public sealed class Paralax : Component
{
    /// <summary>The part of the camera's way, across and up, by which it drifts.</summary>
    [Designer] public Vector2 ParalaxLevel { get; set; } = new(0.1f, 0.05f);

    [Designer] public Renderer DisabledMesh { get; set; } = null!;

    /// <summary>Hides the children too.</summary>
    [Designer] public bool DisableChildObjects { get; set; }

    /// <summary>How far up, as the camera sees it, the layer is visible: at zoom 0 and at zoom 1.</summary>
    [Designer] public Vector2 YBorder { get; set; }

    Vector3 startPosition;
    Vector3 paralaxCenter;
    Vector3 right;
    Vector3 up;
    bool isVisible = true;

    protected override void OnWake() => startPosition = Transform.Position;

    protected override void OnEnable()
    {
        (right, up) = (GameCamera.Instance.Transform.Right, GameCamera.Instance.Transform.Up);
        paralaxCenter = GameCamera.PointRaycast(startPosition);
    }

    protected override void OnLateFrame()
    {
        var way = paralaxCenter - GameCamera.PointCamera();
        Transform.Position = startPosition
            + right * (ParalaxLevel.X * Vector3.Dot(right, way))
            + up * (ParalaxLevel.Y * Vector3.Dot(up, way));
        var border = YBorder.X + (YBorder.Y - YBorder.X) * GameCamera.Instance.zoom;
        SetVisible(Vector3.Dot(up, Transform.Position) > border);
    }

    void SetVisible(bool visible)
    {
        if (visible == isVisible)
            return;
        DisabledMesh.IsEnabled = isVisible = visible;
        if (DisableChildObjects)
            foreach (var child in Transform.Children)
                child.SceneObject.IsOn = visible;
    }
}
