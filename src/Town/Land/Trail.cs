namespace Tervik.Town.Land;

/// <summary>The roads of the map as feet and wheels have worn them: rounded, joined, and going on where the map ends.</summary>
sealed class Trail
{
    readonly Map map;
    readonly bool[] roads;

    public Trail(Map map)
    {
        this.map = map;
        roads = new bool[map.Size.X * map.Size.Y];
        for (var i = 0; i < roads.Length; i++)
            roads[i] = map[i]!.Tags != Node.Tag.Normal;
    }

    /// <summary>How much of the ground around a place is road, 0 to 1. At the edge of a straight road it is 0.5.</summary>
    /// <param name="width">How wide the ground is that counts; the wider, the rounder are the corners.</param>
    public float Share(Vector3 place, float width)
    {
        var corner = place - new Vector3(width / 2, 0, width / 2) - map.Map2World(Vector2.Zero) + new Vector3(0.5f, 0, 0.5f);
        var share = 0f;
        for (var x = (int)MathF.Floor(corner.X); x < corner.X + width; x++)
            for (var z = (int)MathF.Floor(corner.Z); z < corner.Z + width; z++)
                if (IsRoad(x, z))
                    share += Overlap(x, corner.X, width) * Overlap(z, corner.Z, width);
        return share / (width * width);
    }

    public bool IsNear(int x, int z)
    {
        for (var i = 0; i < 9; i++)
            if (IsRoad(x + i % 3 - 1, z + i / 3 - 1))
                return true;
        return false;
    }

    bool IsRoad(int x, int z) => roads[Math.Clamp(x, 0, map.Size.X - 1) + Math.Clamp(z, 0, map.Size.Y - 1) * map.Size.X];

    static float Overlap(int cell, float start, float length) => MathF.Max(0, MathF.Min(cell + 1, start + length) - MathF.Max(cell, start));
}
