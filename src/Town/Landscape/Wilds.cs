namespace Tervik.Town.Landscape;

/// <summary>What grows by itself where nobody lives: woods with clearings around the map, and small things in the grass everywhere.</summary>
[Needs<Scatter>]
public sealed class Wilds : Component
{
    const float TreeStep = 1.25f, GrassStep = 2.1f, GravelStep = 0.9f, BoulderStep = 0.8f, MeadowStep = 2.7f;

    /// <summary>How far from a lane trees stand.</summary>
    const float LaneWidth = 2.6f;

    /// <summary>Clearings from one point of a lane to the next, near enough to leave no gap.</summary>
    const int LaneSteps = 8;

    /// <summary>From leafy to needly, as they follow each other in the woods.</summary>
    [Designer] Model[] trees = [];

    /// <summary>What lies in the grass, the most frequent first.</summary>
    [Designer] Model[] litter = [];

    /// <summary>What the sea has left on its beaches, the most frequent first.</summary>
    [Designer] Model[] flotsam = [];

    /// <summary>Lies on roads.</summary>
    [Designer] Model[] gravel = [];

    /// <summary>Stands in the sea near the coast.</summary>
    [Designer] Model[] rocks = [];

    /// <summary>Lie where a cliff ends in a beach.</summary>
    [Designer] Model[] boulders = [];

    /// <summary>Make the land of the town look less bare where nothing has been built.</summary>
    [Designer] Model[] meadow = [];

    /// <summary>Places that stay free: x, the radius and z.</summary>
    [Designer] Vector3[] clearings = [];

    /// <summary>Ways that stay free all along.</summary>
    [Designer] BezierPath[] lanes = [];

    Vector3[] free = [];
    Coast coast = null!;
    Trail trail = null!;

    protected override void OnWake() => Map.OnGridInitialized += Grow;

    protected override void OnDestroy() => Map.OnGridInitialized -= Grow;

    /// <summary>How thick the woods are at a place, 0 to 1.</summary>
    internal static float Thickness(Vector3 place) => Coast.Smooth(0.38f, 0.6f, Noise.At(place.X / 7 + 20, place.Z / 7 + 60));

    void Grow(Vector3 center, int width, int depth)
    {
        (coast, trail) = (new(Map.Instance), new(Map.Instance));
        free = [.. clearings, .. lanes.SelectMany(ClearAlong)];
        foreach (var (place, dice) in Places(TreeStep))
            if (!IsMap(place))
                GrowOutside(place, dice);
        foreach (var (place, dice) in Places(GrassStep))
            if (coast.Beyond(place) < -0.3f && trail.Share(place, 1.4f) < 0.2f && (coast.Sand(place) is var sand and (< 0.3f or > 0.9f)) && !IsCleared(place, 0.4f))
                PutAny(sand > 0.9f ? flotsam : litter, place, dice);
        foreach (var (place, dice) in Places(GravelStep))
            if (trail.Share(place, 1) > 0.7f && !IsCleared(place, 0.4f))
                Put(gravel[(int)(dice * gravel.Length)], place, 0.5f + 0.6f * dice, dice);
        foreach (var (place, dice) in Places(BoulderStep))
            DropBoulder(place, dice);
        foreach (var (place, dice) in Places(MeadowStep))
            if (coast.Outside(place) < -0.5f && trail.Share(place, 2.4f) == 0 && dice < 0.45f)
                Put(meadow[(int)(dice / 0.45f * meadow.Length)], place, 0.8f + 0.6f * dice, dice);
    }

    void GrowOutside(Vector3 place, float dice)
    {
        var beyond = coast.Beyond(place);
        if (beyond is > 0.8f and < 9 && dice < 0.05f && coast.IsWater(place))
            Put(rocks[(int)(dice * 20 * rocks.Length)], place.SetY(Shore.SeaLevel), 0.6f + 14 * dice, dice);
        if (beyond < -1.2f && dice < Thickness(place) && trail.Share(place, 3) == 0 && coast.Sand(place) < 0.5f && !IsCleared(place, 1))
            Put(trees[FindKind(place, dice)], place, 0.95f + 0.55f * Noise.Dice((int)(place.X * 9), (int)(place.Z * 9)), dice);
    }

    void DropBoulder(Vector3 place, float dice)
    {
        var flatness = coast.Flatness(Vector3.Normalize((place - coast.Center).SetY(0)));
        var fall = coast.Beyond(place) / Coast.Strand(flatness);
        if (Coast.Sandiness(flatness) is > 0.1f and < 0.9f && fall is > 0 and < 1.3f && dice < 0.75f && trail.Share(place, 3) == 0)
            Put(boulders[(int)(dice / 0.75f * boulders.Length)], place.SetY(Shore.SeaLevel * MathF.Min(fall, 1)), 0.6f + 0.8f * dice, dice);
    }

    /// <param name="part">How much of each clearing counts: grass comes nearer to its middle than trees do.</param>
    bool IsCleared(Vector3 place, float part) =>
        free.Any(clearing => Vector2.Distance(new(clearing.X, clearing.Z), new(place.X, place.Z)) < part * clearing.Y);

    static IEnumerable<Vector3> ClearAlong(BezierPath lane)
    {
        var (way, steps) = (new Vehicle.PathData(lane.Nodes), LaneSteps * lane.Count);
        for (var i = 0; i <= steps; i++)
            yield return way.GetAtPos((float)i / steps).SetY(LaneWidth);
    }

    /// <summary>Like stands with like, with a stranger here and there.</summary>
    int FindKind(Vector3 place, float dice) =>
        (int)(Math.Clamp(1.6f * Noise.At(place.X / 9, place.Z / 9 + 30) - 0.3f + 0.5f * (dice - 0.4f), 0, 0.999f) * trees.Length);

    void PutAny(Model[] models, Vector3 place, float dice) => Put(models[(int)(dice * dice * models.Length)], place, 0.8f + 0.6f * dice, dice);

    void Put(Model model, Vector3 place, float size, float dice)
    {
        var tone = 0.88f + 0.12f * Noise.Dice((int)(dice * 1e6f), 1);
        Get<Scatter>()!.Add(
            model,
            Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(40 * dice) * Matrix4x4.CreateTranslation(place),
            new(tone, 0.94f + 0.06f * dice, tone));
    }

    bool IsMap(Vector3 place) => Map.Instance[place] != null;

    /// <summary>Places in no visible order over the whole land, each with a number from 0 to 1.</summary>
    IEnumerable<(Vector3 Place, float Dice)> Places(float step)
    {
        const int reach = 48;
        for (var x = (int)(-reach / step); x < reach / step; x++)
            for (var z = (int)(-reach / step); z < reach / step; z++)
                yield return (coast.Center + step * new Vector3(x + 0.8f * Noise.Dice(x, z + 500), 0, z + 0.8f * Noise.Dice(x + 500, z)), Noise.Dice(x, z));
    }
}
