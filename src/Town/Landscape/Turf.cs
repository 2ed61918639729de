namespace Tervik.Town.Landscape;

/// <summary>Paints level ground: grass in soft patches, sand behind beaches, and roads with worn edges and the tracks of wheels.</summary>
sealed class Turf(Patchwork patches, Trail trail, Coast coast, Func<Vector3, Color> grass, Func<Vector3, Color> road)
{
    /// <summary>How wide the ground is that decides about a road's edge, and about its tracks.</summary>
    const float EdgeWidth = 1.5f, TrackWidth = 2.6f;

    const float Rim = 0.36f, Edge = 0.5f;

    /// <summary>Laid over whatever comes next.</summary>
    public Func<Vector3, Color> Wash { get; set; } = static _ => Color.Clear;

    /// <summary>Adds a face without dents, cut where grass, sand and road meet.</summary>
    public void Add(ReadOnlySpan<Vector3> corners)
    {
        var (green, sandy) = Cut(corners, coast.Sand, 0.42f);
        var (mixed, bare) = Cut(sandy, coast.Sand, 0.58f);
        Add(green, 0);
        Add(mixed, 0.5f);
        Add(bare, 1);
    }

    void Add(ReadOnlySpan<Vector3> corners, float sand)
    {
        if (corners.Length == 0)
            return;
        // Most of the land is far from any road.
        if (trail.Share(corners[0], 6) == 0)
        {
            Lay(corners, Wild);
            return;
        }
        var (wild, worn) = Cut(corners, Worn, Rim);
        Lay(wild, Wild);
        var (rim, way) = Cut(worn, Worn, Edge);
        Lay(rim, place => Color.Lerp(Wild(place), Road(place), 0.55f));
        var (side, middle) = Cut(way, Driven, 0.655f);
        var (track, ridge) = Cut(middle, Driven, 0.71f);
        Lay(side, Road);
        Lay(track, place => Road(place) * new Color(0.93f, 0.91f, 0.88f));
        Lay(ridge, Road);

        Color Wild(Vector3 place) => Color.Lerp(Shaded(grass(place), place), Shore.Sand, sand);
        Color Road(Vector3 place) => Color.Lerp(Shaded(road(place), place), Shore.PackedSand, sand);
    }

    Color Shaded(Color color, Vector3 place) => Wash(place) is var wash ? Color.Lerp(color, wash, wash.A).WithAlpha(1) : color;

    void Lay(ReadOnlySpan<Vector3> corners, Func<Vector3, Color> paint) => patches.Add(corners, paint);

    float Worn(Vector3 place) => trail.Share(place, EdgeWidth) + 0.16f * (Noise.At(place.X * 1.7f, place.Z * 1.7f) - 0.5f);

    float Driven(Vector3 place) => trail.Share(place, TrackWidth) + 0.02f * (Noise.At(place.X, place.Z + 50) - 0.5f);

    /// <summary>The parts of a face in which a value lies below and above a level.</summary>
    static (Vector3[] Below, Vector3[] Above) Cut(ReadOnlySpan<Vector3> corners, Func<Vector3, float> measure, float level)
    {
        if (corners.Length == 0)
            return ([], []);
        var (below, above) = (new List<Vector3>(), new List<Vector3>());
        var (last, lastHeight) = (corners[^1], measure(corners[^1]) - level);
        foreach (var corner in corners)
        {
            var height = measure(corner) - level;
            if (height < 0 != lastHeight < 0)
            {
                var border = Vector3.Lerp(last, corner, lastHeight / (lastHeight - height));
                below.Add(border);
                above.Add(border);
            }
            (height < 0 ? below : above).Add(corner);
            (last, lastHeight) = (corner, height);
        }
        return ([.. below], [.. above]);
    }
}
