namespace Tervik.Town.Landscape;

/// <summary>Where the land around the map ends, seen from the middle: near the player soon, behind the town far away.</summary>
public sealed class Coast
{
    /// <summary>How far the land reaches beyond the map: towards the player, and away from him.</summary>
    const float Near = 4.5f, Far = 17;

    /// <summary>How square the land is; 2 would be round.</summary>
    const float Squareness = 6;

    /// <summary>How far around the end of a road the land is flat.</summary>
    const float Landing = 6;

    /// <summary>How far sand lies on the land behind a beach.</summary>
    public const float Dunes = 4;

    readonly Vector2 size;
    readonly List<Vector3> landings;

    public Coast(Map map)
    {
        Center = map.Map2World((new Vector2(map.Size.X, map.Size.Y) - Vector2.One) / 2);
        size = new(map.Size.X, map.Size.Y);
        landings = [.. map.GetNodesInArea(new Rect(0, 0, size.X, size.Y)).Where(node => node.Tags == Node.Tag.Road && IsNearEnd(node.Position, map.Size)).Select(node => node.WorldPosition)];
    }

    public Vector3 Center { get; }

    /// <summary>The way from the middle to the coast.</summary>
    public float Reach(Vector3 direction)
    {
        var x = MathF.Abs(direction.X) / (size.X / 2 + (direction.X > 0 ? Near : Far));
        var z = MathF.Abs(direction.Z) / (size.Y / 2 + (direction.Z > 0 ? Near : Far));
        var reach = 1 / MathF.Pow(MathF.Pow(x, Squareness) + MathF.Pow(z, Squareness), 1 / Squareness);
        var place = direction * reach;
        return reach + 3.4f * Noise.At(place.X / 5 + 40, place.Z / 5) + 0.7f * Noise.At(place.X / 1.3f, place.Z / 1.3f);
    }

    /// <summary>How far a place is from the coast, seen from the middle; below 0 on land.</summary>
    public float Beyond(Vector3 place)
    {
        var way = (place - Center).SetY(0);
        return way.Length() - Reach(Vector3.Normalize(way));
    }

    /// <summary>How far beyond the end of the grass the water begins, at cliffs and at beaches.</summary>
    public static float Strand(float flatness) => float.Lerp(0.5f, 4.3f, flatness);

    public bool IsWater(Vector3 place) => Beyond(place) > Strand(Flatness(Vector3.Normalize((place - Center).SetY(0))));

    /// <summary>1 where the land runs out flat, 0 at cliffs.</summary>
    public float Flatness(Vector3 direction)
    {
        var place = direction * Reach(direction);
        var flatness = Smooth(0.46f, 0.7f, Noise.At(place.X / 11 + 7, place.Z / 11 + 3));
        foreach (var landing in landings)
            flatness = MathF.Max(flatness, 1 - Smooth(Landing, 1.6f * Landing, Vector3.Distance(Center + place, landing)));
        return flatness;
    }

    /// <summary>How much of the shore is sand, not rock.</summary>
    public static float Sandiness(float flatness) => Smooth(0.1f, 0.6f, flatness);

    /// <summary>How far a place lies beyond the map; below 0 on it.</summary>
    public float Outside(Vector3 place) => MathF.Max(MathF.Abs(place.X - Center.X) - size.X / 2, MathF.Abs(place.Z - Center.Z) - size.Y / 2);

    /// <summary>How much sand lies on the land, 0 to 1. None gets onto the map.</summary>
    public float Sand(Vector3 place)
    {
        var outside = Outside(place) - 1.6f * Noise.At(place.X / 1.7f, place.Z / 1.7f + 70);
        if (outside <= 0)
            return 0;
        var flatness = Flatness(Vector3.Normalize((place - Center).SetY(0)));
        var dunes = Dunes * flatness;
        return Smooth(-dunes, 0.9f - dunes, Beyond(place)) * Smooth(0, 0.9f, outside) * Sandiness(flatness);
    }

    static bool IsNearEnd(Point cell, Point size) => cell.X == size.X - 1 || cell.Y == size.Y - 1;

    public static float Smooth(float low, float high, float value)
    {
        var way = Math.Clamp((value - low) / (high - low), 0, 1);
        return way * way * (3 - 2 * way);
    }
}
