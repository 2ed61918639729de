namespace Tervik.SDK.Cameras;

// How near the camera is: 0 to 1, and named levels between.
partial class GameCamera
{
    readonly List<float> snapZooms = [];
    float minZoomValue;
    float maxZoomValue;
    float zoomPrev;
    float _zoom;
    float _zoomTarget;
    Routine? zoomRoutine;
    Routine? zoomStart;
    Routine? clampZoom;

    public static event Action<float>? OnZoom;

    /// <summary>Half the height of the view at zoom 0 and at zoom 1. For a perspective camera, how far it stands ahead of the point it looks at.</summary>
    [Designer] public float minZoom { get; set; } = 5;
    [Designer] public float maxZoom { get; set; } = 16;

    [Designer] public ZoomLevel DefaultZoomLevel { get; set; } = ZoomLevel.Normal;

    /// <summary>How fast the zoom comes to rest after the player has changed it.</summary>
    [Designer] public float zoomSpeed { get; set; } = 6;

    /// <summary>A row for each <see cref="ZoomLevel"/>, in their order.</summary>
    [Designer]
    public ZoomInfo[] ZoomLevels { get; set; } =
    [
        new() { Value = 0.1f },
        new() { Value = 0.4f },
        new() { Value = 1 },
        new() { Value = 0.7f },
        new() { Value = 0.25f, UseForSnapping = false },
    ];

    public float DefaultZoom { get; private set; }

    /// <summary>Can be set only while nobody restricts it.</summary>
    public float zoom
    {
        get => _zoom;
        set
        {
            if (!IsRestricted(Restrictions.Zoom))
                SetZoom(value);
        }
    }

    /// <summary>Where a running animation leads, or else the present zoom.</summary>
    public float zoomTarget => zoomRoutine is { IsRunning: true } ? _zoomTarget : _zoom;

    /// <summary>To be called after <see cref="ZoomLevels"/> changed.</summary>
    public void ZoomInit(bool _callAnimation)
    {
        DefaultZoom = GetZoomValue(DefaultZoomLevel);
        minZoomValue = ZoomLevels.Select(level => level.Value).DefaultIfEmpty(DefaultZoom).Min();
        maxZoomValue = ZoomLevels.Select(level => level.Value).DefaultIfEmpty(DefaultZoom).Max();
        snapZooms.Clear();
        snapZooms.AddRange(ZoomLevels.Where(level => level.UseForSnapping).Select(level => level.Value).Order());
        if (_callAnimation)
            this.StartCoroutine(ZoomStart(), ref zoomStart);
    }

    public float GetZoomValue(ZoomLevel _level)
    {
        if (ZoomLevels.IsInRange((int)_level))
            return ZoomLevels[(int)_level].Value;
        Log.Error($"{this} has no zoom level {_level}.");
        return 0.5f;
    }

    public void SetZoomValue(ZoomLevel _level, float _value)
    {
        if (ZoomLevels.IsInRange((int)_level))
            ZoomLevels[(int)_level].Value = _value;
        ZoomInit(false);
    }

    /// <summary>Counts from the next change of the zoom.</summary>
    public void SetZoomMinMax(float _min, float _max) => (minZoom, maxZoom) = (_min, _max);

    public void Zoom(ZoomLevel _level, bool _instant) => Zoom(GetZoomValue(_level), _instant);

    /// <summary>Goes to a zoom, at once or within a second, in which the player can't change it.</summary>
    public void Zoom(float _level, bool _instant)
    {
        if (ShowDisabled)
            return;
        StopZoom();
        _zoomTarget = ClampZoom(_level);
        if (_instant)
            SetZoom(_zoomTarget);
        else
            routines.StartCoroutine(AnimateZoom(_zoomTarget), ref zoomRoutine);
    }

    public static float ClampZoom(float _zoom) => Math.Clamp(_zoom, 0, 1);

    /// <summary>Lets the zoom come to rest at the next level in the direction in which it was changed last.</summary>
    public void ClampZoom() => this.StartCoroutine(ClampZoomRoutine(), ref clampZoom);

    /// <summary>Whatever restrictions there are.</summary>
    public void SetZoom(float _value)
    {
        (zoomPrev, _zoom) = (_zoom, _value);
        var size = minZoom + (maxZoom - minZoom) * _value * MathF.Abs(_value);
        if (Camera.IsOrthographic)
            Camera.HalfHeight = MathF.Max(size, 0.1f);
        else
            cameraOffset = Transform.Forward * size;
        Guard.Raise(OnZoom, _value);
    }

    /// <summary>The nearest of the levels at which the zoom may rest; -1 without any.</summary>
    public int GetNearestZoomLevelIndex(float _zoom)
    {
        var nearest = -1;
        for (var i = snapZooms.Count - 1; i >= 0; i--)
            if (nearest < 0 || MathF.Abs(snapZooms[i] - _zoom) < MathF.Abs(snapZooms[nearest] - _zoom))
                nearest = i;
        return nearest;
    }

    /// <summary>Ends what changes the zoom now, so that nothing takes back what comes next.</summary>
    void StopZoom()
    {
        this.StopCoroutine(ref pinch);
        this.StopCoroutine(ref clampZoom);
        if (routines.StopCoroutine(ref zoomRoutine))
            Release(Restrictions.Zoom);
    }

    /// <summary>The first sight of the town comes a little nearer.</summary>
    IEnumerator ZoomStart()
    {
        for (var way = 0f; way < 1; way += Time.Delta * 0.75f)
        {
            zoom = DefaultZoom + 0.25f * (1 - way);
            yield return null;
        }
        zoom = DefaultZoom;
    }

    IEnumerator AnimateZoom(float target)
    {
        this.StopCoroutine(ref zoomStart);
        Hold(Restrictions.Zoom);
        var start = _zoom;
        for (var way = 0f; way < 1; way += Time.Delta)
        {
            SetZoom(start + (target - start) * (1 - MathF.Cos(MathF.PI * way)) / 2);
            yield return null;
        }
        SetZoom(target);
        zoomRoutine = null;
        Release(Restrictions.Zoom);
    }

    IEnumerator ClampZoomRoutine()
    {
        var target = FindRest(zoomPrev);
        yield return null;
        while (MathF.Abs(target - _zoom) >= 0.001f)
        {
            ZoomAt(Input.Pointer, _zoom + (target - _zoom) * Approach(zoomSpeed));
            yield return null;
        }
        ZoomAt(Input.Pointer, target);
    }

    float FindRest(float start)
    {
        var nearest = GetNearestZoomLevelIndex(start);
        if (nearest < 0)
            return Math.Clamp(_zoom, minZoomValue, maxZoomValue);
        var next = nearest + MathF.Sign(_zoom - start);
        return snapZooms[snapZooms.IsInRange(next) ? next : nearest];
    }

    /// <summary>Changes the zoom while the ground under a pixel stays there.</summary>
    void ZoomAt(Vector2 pixel, float value)
    {
        var before = PointScreen2World(pixel);
        zoom = value;
        scrollOffset += before - PointScreen2World(pixel);
        Place();
    }
}
