namespace Tervik.SDK.Cameras;

// Between the screen, the ground and what stands on it.
partial class GameCamera
{
    const float FakeGUIDistance = 100;

    static Camera? guiCamera;

    /// <summary>The camera that sees the interface.</summary>
    public static Camera? GUICamera
    {
        get
        {
            if (guiCamera.IsAlive())
                return guiCamera;
            guiCamera = GUIManager.Camera ?? Scenes.FindAll<Canvas>().Find(canvas => canvas.Camera.IsAlive())?.Camera;
            if (guiCamera == null)
                Log.Error("Unable to find GUI Camera. Try adding GUICamera tag to it");
            return guiCamera;
        }
    }

    /// <summary>The ground under a point of the view, 0 to 1 from the lower left corner.</summary>
    public static Vector3 PointViewport2World(Vector2 _point, Camera? _camera = null) => PointScreen2World(_point * Screen.Size, _camera);

    /// <summary>The ground under a pixel.</summary>
    public static Vector3 PointScreen2World(Vector2 _point, Camera? _camera = null) =>
        PointRaycast((_camera ?? Camera).ScreenRay(_point)).SetY(0);

    /// <summary>The ground under the pointer.</summary>
    public static Vector3 PointMouse() => PointScreen2World(Input.Pointer);

    /// <summary>The ground at which the camera looks.</summary>
    public static Vector3 PointCamera() => Instance.show ? PointViewport2World(new(0.5f)) : Instance.scrollOffset;

    /// <summary>The ground that a point hides from the camera, or by which it is hidden.</summary>
    public static Vector3 PointRaycast(Vector3 _point, Camera? _camera = null) => PointRaycast(new Ray(_point, (_camera ?? Camera).Transform.Forward));

    /// <summary>Where the line of a ray, before or behind its origin, meets the ground; the origin when it never does.</summary>
    public static Vector3 PointRaycast(Ray _ray)
    {
        var distance = -_ray.Origin.Y / _ray.Direction.Y;
        return float.IsFinite(distance) ? _ray.At(distance) : _ray.Origin;
    }

    /// <summary>The pixel of an object of the world or the interface; that of the pointer for none.</summary>
    public static Vector3 PointObject2Screen(Transform? _transform)
    {
        if (!_transform.IsAlive())
            return new(Input.Pointer, 0);
        var camera = _transform is RectTransform ? GUICamera : Camera;
        return (camera?.WorldToScreen(_transform.Position) ?? _transform.Position).SetZ(0);
    }

    /// <summary>A point of the world, ahead of the camera, that is seen at a pixel.</summary>
    public static Vector3 PointScreen2FakeGUI(Vector3 _point) => Camera.ScreenToWorld(new(_point.X, _point.Y), FakeGUIDistance);

    public static Vector3 PointObject2FakeGUI(Transform? _transform) => PointScreen2FakeGUI(PointObject2Screen(_transform));

    /// <summary>How far on the ground a point of some height seems to lie behind its foot.</summary>
    public static Vector3 PointHeightOffset(float _height) => heightPerCell * _height;

    /// <summary>The same for the middle of something.</summary>
    public static Vector3 PointHeightOffset(ISizeDefine? _object) => _object == null ? Vector3.Zero : PointHeightOffset(_object.Size.Y * 0.5f);

    /// <summary>The ground that is seen at the same place of the screen as a point.</summary>
    public static Vector3 PointFlattenHeight(Vector3 _point) => _point.SetY(0) + PointHeightOffset(_point.Y);

    /// <summary>The middle of the objects that are still there, on the ground; false without any.</summary>
    public static bool PointCenter(IReadOnlyList<Transform> _targets, out Vector3 _center)
    {
        var (sum, count) = (Vector3.Zero, 0);
        for (var i = _targets.Count - 1; i >= 0; i--)
            if (_targets[i].IsAlive())
                (sum, count) = (sum + PointFlattenHeight(_targets[i].Position), count + 1);
        _center = count > 0 ? sum / count : Vector3.Zero;
        return count > 0;
    }
}
