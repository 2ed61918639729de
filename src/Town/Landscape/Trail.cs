namespace Tervik.Town.Landscape;

/// <summary>The roads of the map as feet and wheels have worn them: rounded, joined, and going on beyond the map to a place where a cart can turn.</summary>
sealed class Trail
{
    /// <summary>How far beyond the map roads lead: towards the player, and away from him.</summary>
    const int NearEnd = 3, FarEnd = 14;

    /// <summary>How far around a road's end carts have worn the ground.</summary>
    const float Turning = 2.1f;

    const int Margin = FarEnd + 3;

    readonly Map map;
    readonly Point size;
    readonly bool[] roads;

    public Trail(Map map)
    {
        this.map = map;
        size = new(map.Size.X + 2 * Margin, map.Size.Y + 2 * Margin);
        roads = new bool[size.X * size.Y];
        var ends = new List<Vector2>();
        for (var i = 0; i < roads.Length; i++)
        {
            var (x, z) = (i % size.X - Margin, i / size.X - Margin);
            var way = MathF.Max(WayOut(x, map.Size.X), WayOut(z, map.Size.Y));
            roads[i] = way <= 1 && map[Math.Clamp(x, 0, map.Size.X - 1), Math.Clamp(z, 0, map.Size.Y - 1)]!.Tags != Node.Tag.Normal;
            if (roads[i] && way == 1)
                ends.Add(new(x, z));
        }
        foreach (var end in ends)
            for (var i = 0; i < roads.Length; i++)
                roads[i] |= Vector2.Distance(end, new(i % size.X - Margin, i / size.X - Margin)) < Turning;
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

    bool IsRoad(int x, int z)
    {
        var (column, row) = (x + Margin, z + Margin);
        return column >= 0 && row >= 0 && column < size.X && row < size.Y && roads[column + row * size.X];
    }

    /// <summary>0 on the map, 1 where a road ends.</summary>
    static float WayOut(int cell, int count) => cell < 0 ? (float)-cell / FarEnd : MathF.Max(0, (float)(cell - count + 1) / NearEnd);

    static float Overlap(int cell, float start, float length) => MathF.Max(0, MathF.Min(cell + 1, start + length) - MathF.Max(cell, start));
}
