namespace Tervik.Town.Landscape;

/// <summary>Bare peaks with ridges and gullies: grass and scree at their feet, snow where it can lie.</summary>
public sealed class Mountain : Component
{
    /// <summary>How large a facet is.</summary>
    const float Facet = 0.8f;

    /// <summary>Where they stand, and how high they are.</summary>
    [Designer] Vector3[] peaks = [];

    /// <summary>How far a peak reaches, as a share of its height.</summary>
    [Designer] float breadth = 1;

    /// <summary>Above this height lies snow.</summary>
    [Designer] float snowLine = 3.4f;

    [Designer] Color grass = Color.Parse("#7FA34E");
    [Designer] Color scree = Color.Parse("#A89D90");
    [Designer] Color rock = Color.Parse("#8B8384");
    [Designer] Color crest = Color.Parse("#BDB5B0");
    [Designer] Color snow = Color.Parse("#F5F9FF");

    protected override void OnWake()
    {
        var stone = new Patchwork("Mountain");
        var reach = (int)MathF.Ceiling(peaks.Max(peak => MathF.Max(MathF.Abs(peak.X), MathF.Abs(peak.Z)) + 1.3f * breadth * peak.Y) / Facet);
        for (var x = -reach; x < reach; x++)
            for (var z = -reach; z < reach; z++)
            {
                var (near, left, right, far) = (Point(x, z), Point(x, z + 1), Point(x + 1, z), Point(x + 1, z + 1));
                // The fold follows the slope, or ridges would look like saws.
                if (MathF.Abs(near.Y - far.Y) < MathF.Abs(left.Y - right.Y))
                    Add(stone, [near, left, far], [near, far, right]);
                else
                    Add(stone, [near, left, right], [left, far, right]);
            }
        stone.Show(Transform);
    }

    void Add(Patchwork stone, params ReadOnlySpan<Vector3[]> facets)
    {
        foreach (var facet in facets)
            if (facet.Any(corner => corner.Y > 0))
            {
                var color = Paint((facet[0] + facet[1] + facet[2]) / 3, Patchwork.FindNormal(facet).Y);
                stone.Add(facet, [color, color, color]);
            }
    }

    Color Paint(Vector3 place, float flatness)
    {
        var height = place.Y + 1.1f * (Noise.At(place.X * 0.9f + 30, place.Z * 0.9f) - 0.5f);
        return height > snowLine && flatness > 0.35f ? snow
            : height < 0.45f ? grass
            : height < 1.2f ? scree
            : Color.Lerp(rock, crest, Math.Clamp(place.Y / snowLine, 0, 1));
    }

    Vector3 Point(int x, int z)
    {
        var place = Facet * new Vector3(x + 0.5f * (Noise.Dice(x, z + 90) - 0.5f), 0, z + 0.5f * (Noise.Dice(x + 90, z) - 0.5f));
        return place.SetY(peaks.Max(peak => Height(place, peak)));
    }

    /// <summary>A peak is wider where a ridge runs down.</summary>
    float Height(Vector3 place, Vector3 peak)
    {
        var way = place - peak.SetY(0);
        var turn = MathF.Atan2(way.Z, way.X) / MathF.Tau * 5 + 0.8f * Noise.At(place.X / 2, place.Z / 2) + peak.Y;
        var gully = MathF.Abs(2 * (turn - MathF.Floor(turn)) - 1);
        return peak.Y * (1 - way.Length() * (0.85f + 0.5f * gully) / (breadth * peak.Y)) - 0.05f;
    }
}
