namespace Tervik.Engine.UI;

/// <summary>
/// The sheet on which interface elements lie: over the whole window, or standing in the world. A canvas inside another belongs to its sheet and
/// can be drawn in a place of its own among all canvases.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Keeps the cameras of canvases from becoming the main one.</summary>
    const int CameraOrder = 1000;

    const float CameraDistance = 100;

    bool isInWorld;
    Vector2 referenceSize = new(1280, 720);
    bool overridesSorting;
    int sortingLayer;
    int sortingOrder;
    [Designer] Camera? camera;
    Camera? ownCamera;
    Matrix4x4 view;
    float fittedScale = 1;

    public Canvas() => Sheet = new(this);

    /// <summary>Stands in the world where its transform says; otherwise it covers the window.</summary>
    [Designer]
    public bool IsInWorld
    {
        get => isInWorld;
        set
        {
            isInWorld = value;
            Arrange();
        }
    }

    /// <summary>The camera that sees the canvas. If none is set, a canvas over the window makes its own and one in the world is seen by the main camera.</summary>
    public Camera? Camera
    {
        get => Outer is { } outer ? outer.Camera : Viewer;
        set
        {
            camera = value;
            Arrange();
        }
    }

    /// <summary>
    /// The size, in units, that always fits into the window; the longer side of the window shows more. In a window that is higher than wide its
    /// sides are exchanged.
    /// </summary>
    [Designer]
    public Vector2 ReferenceSize
    {
        get => referenceSize;
        set
        {
            referenceSize = value;
            Arrange();
        }
    }

    /// <summary>For a canvas inside another: it is drawn by its own layer and order, not in its place in the tree.</summary>
    [Designer] public bool OverridesSorting { get => overridesSorting; set => Sort(ref overridesSorting, value); }

    /// <summary>Canvases of higher layers are drawn above all of lower ones. Those in the world are always below those over the window.</summary>
    [Designer] public int SortingLayer { get => sortingLayer; set => Sort(ref sortingLayer, value); }

    [Designer] public int SortingOrder { get => sortingOrder; set => Sort(ref sortingOrder, value); }

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>How many pixels one unit takes.</summary>
    public float PixelsPerUnit => Outer is { } outer ? outer.PixelsPerUnit : IsInWorld ? Scale(ToScreen(Transform.World)) : fittedScale;

    /// <summary>Whether no other canvas lies above it in the tree.</summary>
    public bool IsRoot => Outer == null;

    Canvas? Outer => Transform.Parent?.SceneObject.GetInParents<Canvas>(withInactive: true);

    internal int ViewVersion { get; private set; }

    /// <summary>What lies on this canvas itself, when it is drawn in a place of its own.</summary>
    internal Sheet Sheet { get; }

    /// <summary>What is drawn of this canvas and those inside it, for a canvas that is no one's child.</summary>
    internal List<Sheet> Sheets { get; } = [];

    /// <summary>Above every element of the canvas in the order of drawing.</summary>
    internal int TopDepth { get; set; }

    /// <summary>Where a pixel lies on a rectangle, in the rectangle's own units.</summary>
    public static Vector2 FromScreen(RectTransform rect, Vector2 pixel) =>
        Matrix3x2.Invert(PlaceOf(rect), out var back) ? Vector2.Transform(pixel, back) : Vector2.Zero;

    /// <summary>The pixel of a point of a rectangle, given in the rectangle's own units.</summary>
    public static Vector2 ToScreen(RectTransform rect, Vector2 point) => Vector2.Transform(point, PlaceOf(rect));

    static Matrix3x2 PlaceOf(RectTransform rect)
    {
        var canvas = rect.SceneObject.GetInParents<Canvas>(withInactive: true) ?? throw new InvalidOperationException($"\"{rect.Name}\" lies on no canvas.");
        while (canvas.Outer is { } outer)
            canvas = outer;
        if (canvas.Viewer is { } camera)
            canvas.SeeThrough(camera.WorldToPixels);
        return canvas.ToScreen(rect.World);
    }

    internal Matrix3x2 ToScreen(in Matrix4x4 world)
    {
        var m = world * view;
        var place = new Vector2(m.M41, m.M42) / m.M44;
        var right = (new Vector2(m.M11, m.M12) - place * m.M14) / m.M44;
        var up = (new Vector2(m.M21, m.M22) - place * m.M24) / m.M44;
        return new(right.X, right.Y, up.X, up.Y, place.X, place.Y);
    }

    /// <summary>The same for a canvas that is known to be no one's child.</summary>
    internal Camera? Viewer => camera.OrNull() ?? ownCamera.OrNull() ?? Camera.Main;

    /// <summary>How far from its camera the canvas stands; larger is farther.</summary>
    internal float Distance => Vector3.Transform(Transform.Position, view).Z;

    internal void SeeThrough(in Matrix4x4 worldToPixels)
    {
        if (worldToPixels == view)
            return;
        view = worldToPixels;
        ViewVersion++;
    }

    internal static float Scale(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    protected internal override void OnEnable()
    {
        Stage.Add(this);
        Screen.Resized += Arrange;
        Arrange();
    }

    protected internal override void OnDisable()
    {
        Stage.Remove(this);
        Screen.Resized -= Arrange;
    }

    protected internal override void OnDestroy() => DropCamera();

    void Arrange()
    {
        if (!IsActive || !IsRoot)
            return;
        if (isInWorld || camera.IsAlive())
            DropCamera();
        if (!isInWorld)
            Fit();
    }

    void DropCamera()
    {
        ownCamera?.SceneObject.Destroy();
        ownCamera = null;
    }

    /// <summary>Spans the view of the camera with as many units as the window has room for.</summary>
    void Fit()
    {
        var window = Vector2.Max(Screen.Size, Vector2.One);
        var (longer, shorter) = (MathF.Max(referenceSize.X, referenceSize.Y), MathF.Min(referenceSize.X, referenceSize.Y));
        fittedScale = MathF.Min(MathF.Max(window.X, window.Y) / longer, MathF.Min(window.X, window.Y) / shorter);
        var size = window / fittedScale;
        var seer = camera.OrNull() ?? ownCamera.OrNull() ?? (ownCamera = AddCamera());
        if (seer == ownCamera)
            seer.HalfHeight = size.Y / 2;
        var eye = seer.Transform;
        Transform.Rotation = eye.Rotation;
        Transform.LocalScale = new(2 * seer.HalfHeight / size.Y);
        Transform.Position = eye.Position + eye.Forward * CameraDistance;
        Rect.Pivot = new(0.5f);
        Rect.Size = size;
    }

    Camera AddCamera()
    {
        var holder = new SceneObject("Canvas camera") { IsOn = false, Layer = Layers.UI };
        holder.MoveTo(Scenes.Lasting);
        holder.Transform.Position = new(0, 0, -CameraDistance);
        var added = holder.Add<Camera>();
        (added.Order, added.LayerMask, added.Far) = (CameraOrder, 1 << Layers.UI, 2 * CameraDistance);
        holder.IsOn = true;
        return added;
    }

    static void Sort<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        RectTransform.Arrangement++;
    }
}
