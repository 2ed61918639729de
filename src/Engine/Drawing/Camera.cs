namespace Tervik.Engine.Drawing;

/// <summary>
/// An eye in the scene, looking along its forward axis. Pixels count from the lower left corner of the window.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> active = [];

    static Camera() => Statics.OnReset(active.Clear);

    /// <summary>Half the height of the view, in units, when orthographic.</summary>
    [Designer] public float HalfHeight { get; set; } = 8;
    [Designer] public bool IsOrthographic { get; set; } = true;

    /// <summary>Degrees from the lower to the upper edge, when not orthographic.</summary>
    [Designer] public float FieldOfView { get; set; } = 40;

    /// <summary>How near things are seen by a camera that is not orthographic. An orthographic one sees those behind it too, as far as those ahead.</summary>
    [Designer] public float Near { get; set; } = 0.1f;
    [Designer] public float Far { get; set; } = 200;

    /// <summary>What is seen where nothing stands.</summary>
    [Designer] public Color Background { get; set; } = new(0.56f, 0.83f, 0.91f);

    /// <summary>The layers it sees, a bit each.</summary>
    [Designer] public int LayerMask { get; set; } = Layers.All & ~(1 << Layers.UI);

    /// <summary>Cameras of higher order draw over those of lower order. The lowest is the main one.</summary>
    [Designer] public int Order { get; set; }

    /// <summary>The camera through which the player sees the world.</summary>
    public static Camera? Main => active.Count > 0 ? active[0] : null;

    /// <summary>All active cameras in the order of drawing.</summary>
    public static IReadOnlyList<Camera> Active => active;

    float Aspect => Screen.Size.X / MathF.Max(1, Screen.Size.Y);

    /// <summary>Where its view begins: however far it is zoomed out, no land may be cut off.</summary>
    float Start => IsOrthographic ? -Far : Near;

    /// <summary>From the world to the camera: x right, y up, z into the picture.</summary>
    public Matrix4x4 View =>
        Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));

    /// <summary>From the camera to the unit box: x and y from -1 to 1, z from 0 to 1.</summary>
    public Matrix4x4 Projection => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(2 * HalfHeight * Aspect, 2 * HalfHeight, Start, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, Aspect, Start, Far);

    /// <summary>From the world to pixels, before the division by w.</summary>
    public Matrix4x4 WorldToPixels =>
        View * Projection * Matrix4x4.CreateScale(Screen.Size.X / 2, Screen.Size.Y / 2, 1) * Matrix4x4.CreateTranslation(Screen.Size.X / 2, Screen.Size.Y / 2, 0);

    /// <summary>A world point in pixels; z is the distance along the view.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(new Vector4(seen, 1), Projection);
        return new(new Vector2(clip.X / clip.W + 1, clip.Y / clip.W + 1) / 2 * Screen.Size, seen.Z);
    }

    public Vector3 ScreenToWorld(Vector2 pixel, float distance)
    {
        var half = HalfSize(distance);
        var across = (pixel / Screen.Size * 2 - Vector2.One) * half;
        return Transform.Position + Vector3.Transform(new(across, distance), Transform.Rotation);
    }

    /// <summary>All that lies under a pixel, from the nearest on.</summary>
    public Ray ScreenRay(Vector2 pixel)
    {
        var start = ScreenToWorld(pixel, Start);
        return new(start, IsOrthographic ? Transform.Forward : Vector3.Normalize(ScreenToWorld(pixel, Start + 1) - start));
    }

    Vector2 HalfSize(float distance)
    {
        var height = IsOrthographic ? HalfHeight : MathF.Tan(FieldOfView * MathF.PI / 360) * distance;
        return new(height * Aspect, height);
    }

    protected internal override void OnEnable()
    {
        var place = active.FindIndex(other => other.Order > Order);
        active.Insert(place < 0 ? active.Count : place, this);
    }

    protected internal override void OnDisable() => active.Remove(this);
}
