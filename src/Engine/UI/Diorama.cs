namespace Tervik.Engine.UI;

/// <summary>
/// Shows living things in the interface: every model, sprite and particle below it, among the other elements and fading with them.
/// Things stand on its pivot, whatever its size; one unit of theirs is one of the world's.
/// </summary>
public sealed class Diorama : Graphic, IShowcase
{
    const float Reach = 20;

    /// <summary>The part of the height that lies below the ground.</summary>
    const float Cellar = 0.08f;

    readonly Texture picture = new(1, 1);

    static Diorama() => Statics.OnReset(Active.Clear);

    /// <summary>How many units fit between its lower and upper edge.</summary>
    [Designer] public float Height { get; set; } = 1.25f;

    /// <summary>Where the viewer looks. At first he stands before those who look along z, a little to the side.</summary>
    [Designer] public Vector3 Angles { get; set; } = new(8, 200, 0);

    List<Renderer> IShowcase.Exhibits => Exhibits;

    internal static List<Diorama> Active { get; } = [];
    internal List<Renderer> Exhibits { get; } = [];

    /// <summary>Stands for the picture that the graphics card draws.</summary>
    protected internal override Texture Texture => picture;

    internal Matrix4x4 Projection => Matrix4x4.CreateOrthographicLeftHanded(Height * Rect.Size.X / Rect.Size.Y, Height, 0, 2 * Reach);

    /// <summary>From the world to the viewer; null while the element is out of sight or has just appeared.</summary>
    internal Matrix4x4? View
    {
        get
        {
            if (Canvas == null || Rect.Size is not { X: >= 1, Y: >= 1 } || !IsInSight || !Matrix4x4.Invert(Transform.World, out var toOwn))
                return null;
            return toOwn
                * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Geometry.Angles.ToRotation(Angles)))
                * Matrix4x4.CreateTranslation(0, Height * (Cellar - 0.5f), Reach);
        }
    }

    /// <summary>Where the light goes, over the viewer's shoulder.</summary>
    internal Vector3 Sunlight => Vector3.Transform(Vector3.Normalize(new(0.5f, -0.9f, 0.7f)), Geometry.Angles.ToRotation(Angles));

    protected internal override void Draw(UIMesh mesh) => mesh.AddQuad(Rect.Rect, new(0, 0, 1, 1), Color);

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Active.Add(this);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        Active.Remove(this);
    }
}
