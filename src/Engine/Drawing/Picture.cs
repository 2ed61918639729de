namespace Tervik.Engine.Drawing;

/// <summary>What one camera sees in this frame, gathered in the order of drawing. Used again for the next frame.</summary>
public sealed class Picture
{
    /// <summary>A mesh that wasn't in sight for so many frames is forgotten.</summary>
    const int Patience = 600;

    /// <summary>Of litter, that is; whatever has a meaning is always drawn.</summary>
    const float SmallestInPixels = 7;

    /// <summary>What is smaller than that is drawn roughly.</summary>
    const float RoughInPixels = 48;

    /// <summary>The same for what is only there to throw a shadow: nobody sees more of it than a soft outline.</summary>
    const float RoughShadowInPixels = 72;

    /// <summary>Where a cell is smaller than that nobody sees whether an edge is soft.</summary>
    const float PlainInPixels = 36;

    /// <summary>How many meshes are simplified for one picture, which takes a moment each.</summary>
    const int MostSimplified = 4;

    readonly Dictionary<MeshData, Batch> batches = new(ReferenceEqualityComparer.Instance);
    readonly List<Ghost> ghosts = [];
    ViewVolume volume;
    Vector3 sunlight;
    Vector3 forward;
    int simplified;

    /// <summary>How large it is in the world.</summary>
    float pixel;

    static Picture() => Statics.OnReset(() => LastFrame = -1);

    /// <summary>The last frame of which a camera took a picture.</summary>
    internal static long LastFrame { get; private set; } = -1;

    /// <summary>Every solid mesh with its copies; some may have none in this frame.</summary>
    public Dictionary<MeshData, Batch>.ValueCollection Solids => batches.Values;

    /// <summary>What shines through, from the farthest to the nearest.</summary>
    public List<Ghost> Ghosts => ghosts;

    /// <summary>What lies on the ground, the lowest first.</summary>
    public List<MeshRenderer> Patterns { get; } = [];

    /// <summary>What darkens the ground, in any order. It becomes part of the shadows.</summary>
    public List<MeshRenderer> Shades { get; } = [];

    /// <summary>Sprites and particles, drawn last.</summary>
    public Flats Flats { get; } = new();

    /// <summary>The directions that are right and up on the screen.</summary>
    public Vector3 Right { get; private set; }
    public Vector3 Up { get; private set; }

    /// <summary>Whether a camera has anything to look at. Those of canvases mostly haven't.</summary>
    public static bool HasSubject(Camera camera) => Region.HasAny(camera.LayerMask);

    public void Gather(Camera camera)
    {
        Begin(camera.View, camera.Projection);
        LastFrame = Time.Frame;
        Region.Gather(this, camera.LayerMask);
        Sort();
    }

    /// <summary>Gathers a few things that no camera sees.</summary>
    internal void Gather(List<Renderer> exhibits, in Matrix4x4 view, in Matrix4x4 projection)
    {
        Begin(view, projection);
        foreach (var renderer in exhibits)
            renderer.AddTo(this);
        Sort();
    }

    void Begin(in Matrix4x4 view, in Matrix4x4 projection)
    {
        foreach (var batch in batches.Values)
            Clear(batch);
        ghosts.Clear();
        Patterns.Clear();
        Shades.Clear();
        volume = new(view * projection);
        (pixel, simplified) = (1 / MathF.Max(1, projection.M22 * Screen.Size.Y / 2), 0);
        sunlight = Daylight.Now.Direction;
        Right = Vector3.Normalize(new(view.M11, view.M21, view.M31));
        Up = Vector3.Normalize(new(view.M12, view.M22, view.M32));
        forward = Vector3.Normalize(new(view.M13, view.M23, view.M33));
        Flats.Clear(forward);
    }

    void Sort()
    {
        Flats.Sort();
        Patterns.Sort(static (a, b) => a.SortingLayer != b.SortingLayer ? a.SortingLayer.CompareTo(b.SortingLayer) : a.SortingOrder.CompareTo(b.SortingOrder));
        ghosts.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
    }

    /// <summary>Whether a thing or its shadow on the ground may be in sight.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        var toGround = MathF.Max(0, center.Y + radius) / MathF.Max(0.1f, -sunlight.Y);
        return volume.Sees(center + sunlight * toGround / 2, radius + toGround / 2);
    }

    /// <summary>Whether so small a thing would be more than a speck on the screen.</summary>
    public bool IsWorthDrawing(float radius) => radius >= SmallestInPixels * pixel;

    public void Add(MeshData mesh, in Matrix4x4 world, Color tint, Color glow)
    {
        // Ground throws no shadow into the picture, and much of it only touches the corner of a wide ball.
        if (mesh.IsFlat && world.M42 <= 0 && !volume.Sees(mesh.Bounds, world))
            return;
        mesh = Simplify(mesh, new Vector3(world.M21, world.M22, world.M23).Length());
        if (IsMirrored(world))
            mesh = mesh.Mirrored;
        var copy = new Instance(world, tint, glow);
        if (tint.A < 1)
        {
            ghosts.Add(new(mesh, copy, Vector3.Dot(world.Translation, forward)));
            return;
        }
        if (!batches.TryGetValue(mesh, out var batch))
            batches.Add(mesh, batch = new(mesh));
        batch.Add(copy);
    }

    MeshData Simplify(MeshData mesh, float scale)
    {
        var detail = mesh.Radius * scale < RoughInPixels * pixel ? Detail.Rough : scale < PlainInPixels * pixel ? Detail.Plain : Detail.Full;
        return Simplify(mesh, detail);
    }

    MeshData Simplify(MeshData mesh, Detail detail) => mesh.As(detail) ?? (simplified++ < MostSimplified ? mesh.Simplify(detail) : mesh);

    /// <summary>What throws the shadow of a mesh.</summary>
    internal MeshData FindCaster(MeshData mesh) => Simplify(mesh, mesh.Radius < RoughShadowInPixels * pixel ? Detail.Rough : Detail.Plain);

    internal static bool IsMirrored(in Matrix4x4 world) =>
        Vector3.Dot(Vector3.Cross(new(world.M11, world.M12, world.M13), new(world.M21, world.M22, world.M23)), new(world.M31, world.M32, world.M33)) < 0;

    void Clear(Batch batch)
    {
        batch.Clear();
        if (batch.Idle > Patience)
            batches.Remove(batch.Mesh);
    }

    public readonly record struct Ghost(MeshData Mesh, Instance Copy, float Depth);
}
