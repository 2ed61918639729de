namespace Tervik.Engine.Physics;

/// <summary>
/// Answers which colliders a ray meets. The boxes around them lie side by side in memory: looking at some thousand of them one after
/// another takes less time than keeping a tree of them would.
/// </summary>
public static class Colliders
{
    static readonly List<BoxCollider> all = [];
    static readonly List<RayHit> found = [];
    static Box[] boxes = new Box[64];

    static Colliders() => Statics.OnReset(() =>
    {
        all.Clear();
        boxes = new Box[64];
    });

    /// <summary>The nearest collider on the mask's layers that a ray meets.</summary>
    public static bool TryHit(Ray ray, out RayHit hit, float reach = float.PositiveInfinity, int layers = Layers.All)
    {
        HitAll(ray, found, reach, layers);
        hit = found.Count > 0 ? found[0] : default;
        found.Clear();
        return hit.Collider != null;
    }

    /// <summary>Fills the list with every collider on the mask's layers that a ray meets, the nearest first.</summary>
    public static void HitAll(Ray ray, List<RayHit> hits, float reach = float.PositiveInfinity, int layers = Layers.All)
    {
        hits.Clear();
        Refresh();
        var inverse = Vector3.One / ray.Direction;
        for (var i = 0; i < all.Count; i++)
            if (Touches(ray.Origin, inverse, in boxes[i]) && IsOn(all[i], layers) && all[i].Hit(ray) is { } distance && distance <= reach)
                Insert(hits, new(all[i], distance, ray.At(distance)));
    }

    internal static void Add(BoxCollider collider)
    {
        collider.index = all.Count;
        all.Add(collider);
        if (boxes.Length < all.Count)
            Array.Resize(ref boxes, 2 * boxes.Length);
        Measure(collider);
    }

    internal static void Remove(BoxCollider collider)
    {
        var last = all[^1];
        (all[collider.index], boxes[collider.index]) = (last, boxes[last.index]);
        last.index = collider.index;
        all.RemoveAt(all.Count - 1);
        collider.index = -1;
    }

    internal static void Measure(BoxCollider collider)
    {
        var bounds = collider.Bounds;
        boxes[collider.index] = new(bounds.Min, bounds.Max, collider.Transform, collider.Transform.Version);
    }

    static void Refresh()
    {
        for (var i = 0; i < all.Count; i++)
            if (boxes[i].Transform.Version != boxes[i].Version)
                Measure(all[i]);
    }

    static bool IsOn(BoxCollider collider, int layers) => (layers >> collider.SceneObject.Layer & 1) != 0;

    /// <summary>A quick test with a small margin. A ray along a side divides by zero; such a box counts as touched and is looked at closely.</summary>
    static bool Touches(Vector3 origin, Vector3 inverse, in Box box)
    {
        var a = (box.Min - new Vector3(0.001f) - origin) * inverse;
        var b = (box.Max + new Vector3(0.001f) - origin) * inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        return !(MathF.Max(near.X, MathF.Max(near.Y, near.Z)) > MathF.Min(far.X, MathF.Min(far.Y, far.Z)) || far.X < 0 || far.Y < 0 || far.Z < 0);
    }

    static void Insert(List<RayHit> hits, RayHit hit)
    {
        var at = hits.Count;
        while (at > 0 && hits[at - 1].Distance > hit.Distance)
            at--;
        hits.Insert(at, hit);
    }

    readonly record struct Box(Vector3 Min, Vector3 Max, Transform Transform, int Version);
}
