namespace Tervik.Engine.Drawing;

/// <summary>What may be seen in one part of the world. Whole parts that are out of sight cost a picture next to nothing.</summary>
sealed class Region(Vector3 center)
{
    const float Width = 16;

    static readonly Dictionary<(int X, int Z), Region> parts = [];

    /// <summary>What may be seen from everywhere.</summary>
    static readonly Region everywhere = new(default) { reach = float.PositiveInfinity };

    static readonly List<Renderer> moved = [];

    readonly Vector3 center = center;

    /// <summary>How far from the middle anything of it may be.</summary>
    float reach;

    static Region() => Statics.OnReset(() =>
    {
        parts.Clear();
        everywhere.Members.Clear();
        moved.Clear();
    });

    public List<Renderer> Members { get; } = [];

    /// <summary>Where a renderer belongs at its present place.</summary>
    public static Region Of(Renderer renderer)
    {
        var own = renderer.Reach;
        var place = renderer.Transform.Position;
        if (!float.IsFinite(own + place.X + place.Z))
            return everywhere;
        var key = ((int)MathF.Floor(place.X / Width), (int)MathF.Floor(place.Z / Width));
        if (!parts.TryGetValue(key, out var region))
            parts.Add(key, region = new(new((key.Item1 + 0.5f) * Width, 0, (key.Item2 + 0.5f) * Width)));
        region.reach = MathF.Max(region.reach, Vector3.Distance(region.center, place) + own);
        return region;
    }

    /// <summary>Takes note that a renderer may belong elsewhere when the next picture is made.</summary>
    public static void NoteMove(Renderer renderer) => moved.Add(renderer);

    /// <summary>Adds everything to a picture that a camera may see.</summary>
    public static void Gather(Picture picture, int layerMask)
    {
        Settle();
        everywhere.AddTo(picture, layerMask);
        foreach (var region in parts.Values)
            if (region.Members.Count > 0 && picture.Sees(region.center, region.reach))
                region.AddTo(picture, layerMask);
    }

    /// <summary>Fills the list with everything that can be where a ray passes.</summary>
    public static void FindNear(Ray ray, List<Renderer> near)
    {
        near.Clear();
        Settle();
        foreach (var region in parts.Values)
            if (ray.DistanceTo(region.center) <= region.reach)
                near.AddRange(region.Members);
        near.AddRange(everywhere.Members);
    }

    public static bool HasAny(int layerMask)
    {
        foreach (var region in parts.Values)
            if (region.Has(layerMask))
                return true;
        return everywhere.Has(layerMask);
    }

    static void Settle()
    {
        foreach (var renderer in moved)
            renderer.FindHome();
        moved.Clear();
    }

    void AddTo(Picture picture, int layerMask)
    {
        foreach (var renderer in Members)
            if (renderer.IsOn(layerMask))
                renderer.Show(picture);
    }

    bool Has(int layerMask)
    {
        foreach (var renderer in Members)
            if (renderer.IsOn(layerMask))
                return true;
        return false;
    }
}
