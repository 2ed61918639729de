namespace Tervik.SDK.Geometry;

/// <summary>Compares what box colliders cover. Their boxes count as upright and in their own size, however the objects are turned and scaled.</summary>
public static class ExCollider
{
    public static Vector3 GetPoint(this BoxCollider box, bool local) =>
        (local ? box.Transform.LocalPosition : box.Transform.Position) + box.Center;

    /// <summary>A random point of the collider in the world, or with <paramref name="local"/> as the target or else the collider itself sees it.</summary>
    public static Vector3 GetRandomPoint(this BoxCollider? box, bool yAsZero, bool local, Transform? target = null)
    {
        if (!box.IsAlive())
            return Vector3.Zero;
        var point = new Bounds(box.Center, box.Size).GetRandomPoint(yAsZero);
        if (local && target == null)
            return point;
        point = box.Transform.ToWorld(point);
        return local ? target!.ToLocal(point) : point;
    }

    public static Bounds? GetIntersect(this BoxCollider box, BoxCollider other) => GetIntersect(BoxOf(box), BoxOf(other));

    /// <summary>What both boxes cover; flat where they only touch, nothing where they don't meet.</summary>
    public static Bounds? GetIntersect(this Bounds bounds1, Bounds bounds2) =>
        bounds1.Intersects(bounds2)
            ? Bounds.FromMinMax(Vector3.Max(bounds1.Min, bounds2.Min), Vector3.Min(bounds1.Max, bounds2.Max))
            : null;

    public static bool GetIntersectFact(this BoxCollider box, BoxCollider other) => BoxOf(box).Intersects(BoxOf(other));

    /// <summary>Whether the first box stands on the ground of the second, whatever their heights.</summary>
    public static bool IsInside(this Bounds bounds1, Bounds bounds2) => IsInside(bounds1.Min, bounds2) && IsInside(bounds1.Max, bounds2);

    public static bool IsInside(this Vector3 point, Bounds bounds) =>
        point.X >= bounds.Min.X && point.X <= bounds.Max.X && point.Z >= bounds.Min.Z && point.Z <= bounds.Max.Z;

    static Bounds BoxOf(BoxCollider box) => new(box.GetPoint(local: false), box.Size);
}
