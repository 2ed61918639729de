namespace Tervik.SDK.Cameras;

/// <summary>
/// The player's eye on the town. It looks down at a point of the ground, which the player drags about; it zooms, shows and follows things,
/// and tells the map of taps and long presses.
/// </summary>
public sealed partial class GameCamera : Component
{
    static Vector3 heightPerCell;

    [Designer] Transform? audioListener;

    /// <summary>The point of the ground at which it looks.</summary>
    Vector3 scrollOffset;

    /// <summary>The way from there to the camera.</summary>
    Vector3 cameraOffset;

    /// <summary>Hosts what goes on when a show or a touch stops the camera's own routines.</summary>
    MonoBase routines = null!;

    static GameCamera() => Statics.OnReset(() =>
    {
        (Instance, Camera, guiCamera, CurrentShowTargets) = (null!, null!, null, []);
        (OnScrollBegin, OnScrollEnd, OnZoom, OnCameraReach, OnStopFollow) = (null, null, null, null, null);
        (OnPreClick, OnClick, OnClickValidate, ClickTransfer) = (null, null, null, null);
        (OnClickBeginCharge, OnClickCharging, OnClickCharged, OnClickEndCharge) = (null, null, null, null);
        (OnUpdateRestrictions, currentRestrictions) = (null, Restrictions.None);
        MapRestrictions.Clear();
        MapPermissions.Clear();
        AllowedTotal.Clear();
    });

    public static GameCamera Instance { get; private set; } = null!;
    public static Camera Camera { get; private set; } = null!;

    [Designer] public Vector3 startingPosition { get; set; }

    /// <summary>Turns a movement in the camera's plane into one over the ground: add it times the movement's y.</summary>
    public Vector3 ScrollMod => heightPerCell - Vector3.UnitY;

    /// <summary>Where the camera stands, but for its shaking.</summary>
    Vector3 ViewPosition
    {
        get => Transform.Position - shownShake;
        set
        {
            shownShake = shakeOffset;
            Transform.Position = value + shakeOffset;
        }
    }

    protected override void OnWake()
    {
        Instance = this;
        Camera = GetInChildren<Camera>(withInactive: true) ?? SceneObject.Add<Camera>();
        var back = -Transform.Forward;
        heightPerCell = new Vector3(-back.X, 0, -back.Z) / back.Y;
        cameraOffset = Transform.Position - PointViewport2World(new(0.5f));
        scrollOffset = startingPosition;
        routines = SceneObject.Add<MonoBase>();
        CentreBorders();
        ZoomInit(true);
        DynamicFPSInit();
        Place();
    }

    protected override void OnEnable()
    {
        Instance = this;
        Run(ScrollControlRoutine());
    }

    protected override void OnDisable()
    {
        if (show)
            scrollOffset = ViewPosition - cameraOffset;
        show = false;
        StopMoving();
        StopZoom();
        Unblock(this);
    }

    protected override void OnLateFrame() => Place();

    /// <summary>Unless a show leads the camera, puts it where the player has scrolled.</summary>
    void Place()
    {
        if (show)
            return;
        ClampScroll();
        ViewPosition = scrollOffset + cameraOffset;
        if (audioListener.IsAlive())
            audioListener.Position = scrollOffset;
    }

    /// <summary>Ends every routine of the camera itself, and tells those who watch a press that it is over.</summary>
    void StopMoving()
    {
        StopRoutines();
        EndCharge();
        EndScroll();
    }

    /// <summary>The part of a way to go in this frame, where 60 frames a second would each go the given share of what is left.</summary>
    internal static float InFrame(float share) => 1 - MathF.Pow(1 - Math.Clamp(share, 0, 1), 60 * Time.Delta);

    /// <summary>The part of a way to go in this frame when the speed falls with the distance left.</summary>
    static float Approach(float speed) => 1 - MathF.Exp(-speed * Time.Delta);
}
