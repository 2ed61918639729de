namespace Tervik.Engine.Physics;

/// <summary>A box that rays and boxes can find while it is active. It turns and scales with its object and lies on its layer.</summary>
public sealed class BoxCollider : Component
{
    internal int index = -1;
    int seenVersion = -1;
    Bounds bounds;
    Vector3 center;
    Vector3 size = Vector3.One;

    [Designer] public Vector3 Center { get => center; set => (center, seenVersion) = (value, -1); }
    [Designer] public Vector3 Size { get => size; set => (size, seenVersion) = (value, -1); }

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            if (IsStale)
                Measure();
            return bounds;
        }
    }

    internal bool IsStale => seenVersion != Transform.Version;

    /// <summary>The distance at which a ray enters the box itself, turned as it is, or null.</summary>
    internal float? Hit(Ray ray)
    {
        if (!Matrix4x4.Invert(Transform.World, out var toLocal))
            return null;
        // The direction keeps its stretch, so distances stay those of the world.
        return new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal)).Hit(new(center, size));
    }

    void Measure()
    {
        var world = Transform.World;
        seenVersion = Transform.Version;
        var half = Vector3.Abs(size) / 2;
        var reach = Vector3.Abs(new(world.M11, world.M12, world.M13)) * half.X
            + Vector3.Abs(new(world.M21, world.M22, world.M23)) * half.Y
            + Vector3.Abs(new(world.M31, world.M32, world.M33)) * half.Z;
        bounds = new(Vector3.Transform(center, world), 2 * reach);
    }

    protected internal override void OnEnable() => Colliders.Add(this);
    protected internal override void OnDisable() => Colliders.Remove(this);
}
