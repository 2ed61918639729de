namespace Tervik.Engine.Physics;

/// <summary>A box that rays can find while it is active. It turns and scales with its object and lies on its layer.</summary>
public sealed class BoxCollider : Component
{
    internal int index = -1;
    Vector3 center;
    Vector3 size = Vector3.One;

    [Designer] public Vector3 Center { get => center; set => Set(ref center, value); }
    [Designer] public Vector3 Size { get => size; set => Set(ref size, value); }

    /// <summary>The upright box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            var world = Transform.World;
            var half = Vector3.Abs(size) / 2;
            var reach = Vector3.Abs(new(world.M11, world.M12, world.M13)) * half.X
                + Vector3.Abs(new(world.M21, world.M22, world.M23)) * half.Y
                + Vector3.Abs(new(world.M31, world.M32, world.M33)) * half.Z;
            return new(Vector3.Transform(center, world), 2 * reach);
        }
    }

    /// <summary>The distance at which a ray enters the box itself, turned as it is, or null.</summary>
    internal float? Hit(Ray ray)
    {
        if (!Matrix4x4.Invert(Transform.World, out var toLocal))
            return null;
        // The direction keeps its stretch, so distances stay those of the world.
        return new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal)).Hit(new(center, size));
    }

    void Set(ref Vector3 field, Vector3 value)
    {
        field = value;
        if (index >= 0)
            Colliders.Measure(this);
    }

    protected internal override void OnEnable() => Colliders.Add(this);
    protected internal override void OnDisable() => Colliders.Remove(this);
}
