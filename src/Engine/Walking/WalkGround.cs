namespace Tervik.Engine.Walking;

/// <summary>A field of cells, one unit wide, some of which can be walked on, and the ways across it.</summary>
/// <param name="corner">The x and z of the field's lowest corner in the world.</param>
/// <param name="isWalkable">Asked for every cell whenever a way is looked for, so that the ground may change.</param>
public sealed class WalkGround(int width, int depth, Vector2 corner, Func<int, int, bool> isWalkable)
{
    /// <summary>How far a way keeps from the cells that are closed, where it leaves the middle of the cells.</summary>
    const float Margin = 0.3f;
    const float Diagonal = 1.41421356f;

    static readonly (int X, int Z, float Cost)[] steps =
        [(1, 0, 1), (-1, 0, 1), (0, 1, 1), (0, -1, 1), (1, 1, Diagonal), (1, -1, Diagonal), (-1, 1, Diagonal), (-1, -1, Diagonal)];

    readonly float[] costs = new float[width * depth];
    readonly int[] cameFrom = new int[width * depth];
    readonly int[] seenIn = new int[width * depth];
    readonly PriorityQueue<int, float> open = new();
    readonly List<Vector3> cells = [];
    int search;

    static WalkGround() => Statics.OnReset(() => Current = null);

    /// <summary>The ground of the loaded map. Without one, everything is open.</summary>
    public static WalkGround? Current { get; set; }

    public bool IsWalkable(Vector3 point) => IsOpen(CellOf(point));

    /// <summary>The point itself or the nearest middle of an open cell, no further away than the reach.</summary>
    public bool TryFindNearest(Vector3 point, float reach, out Vector3 nearest)
    {
        nearest = point;
        if (IsWalkable(point))
            return true;
        var best = reach * reach;
        var found = false;
        var (low, high) = (CellOf(point - new Vector3(reach)), CellOf(point + new Vector3(reach)));
        for (var x = Math.Max(low.X, 0); x <= Math.Min(high.X, width - 1); x++)
            for (var z = Math.Max(low.Z, 0); z <= Math.Min(high.Z, depth - 1); z++)
            {
                var middle = MiddleOf((x, z), point.Y);
                if (Vector3.DistanceSquared(middle, point) <= best && isWalkable(x, z))
                    (best, nearest, found) = (Vector3.DistanceSquared(middle, point), middle, true);
            }
        return found;
    }

    /// <summary>
    /// Fills the list with the corners of the shortest way, without its start. Where the goal can't be reached, the way leads as near as it can.
    /// False when there is no open ground near the start or the goal.
    /// </summary>
    public bool FindWay(Vector3 from, Vector3 to, List<Vector3> way)
    {
        way.Clear();
        if (!TryFindNearest(from, 3, out var start) || !TryFindNearest(to, 3, out var end))
            return false;
        var goal = CellOf(end);
        var reached = Search(CellOf(start), goal);
        var last = reached == goal ? end : MiddleOf(reached, to.Y);
        Straighten(start, reached, last, way);
        if (start != from)
            way.Insert(0, start);
        return true;
    }

    /// <summary>The goal, or the cell nearest to it that can be reached.</summary>
    (int X, int Z) Search((int X, int Z) start, (int X, int Z) goal)
    {
        search++;
        open.Clear();
        Reach(start, 0, -1, Distance(start, goal));
        var (nearest, nearestDistance) = (start, Distance(start, goal));
        while (open.TryDequeue(out var index, out var estimate))
        {
            var cell = (X: index % width, Z: index / width);
            if (cell == goal)
                return goal;
            var distance = Distance(cell, goal);
            if (estimate > costs[index] + distance + 0.001f)
                continue;
            if (distance < nearestDistance)
                (nearest, nearestDistance) = (cell, distance);
            foreach (var (x, z, cost) in steps)
            {
                var next = (X: cell.X + x, Z: cell.Z + z);
                // No squeezing between two corners.
                if (IsBetter(next, costs[index] + cost) && IsOpen(next) && (x == 0 || z == 0 || IsOpen((next.X, cell.Z)) && IsOpen((cell.X, next.Z))))
                    Reach(next, costs[index] + cost, index, Distance(next, goal));
            }
        }
        return nearest;
    }

    bool IsBetter((int X, int Z) cell, float cost)
    {
        if (cell.X < 0 || cell.Z < 0 || cell.X >= width || cell.Z >= depth)
            return false;
        var index = cell.X + cell.Z * width;
        return seenIn[index] != search || cost < costs[index];
    }

    void Reach((int X, int Z) cell, float cost, int from, float distance)
    {
        var index = cell.X + cell.Z * width;
        (seenIn[index], costs[index], cameFrom[index]) = (search, cost, from);
        open.Enqueue(index, cost + distance);
    }

    /// <summary>Keeps only the corners that are needed, so that nobody walks in the steps of the cells.</summary>
    void Straighten(Vector3 start, (int X, int Z) reached, Vector3 last, List<Vector3> way)
    {
        cells.Clear();
        cells.Add(last);
        for (var index = cameFrom[reached.X + reached.Z * width]; index >= 0; index = cameFrom[index])
            cells.Add(MiddleOf((index % width, index / width), last.Y));
        cells.Reverse();
        var at = start;
        for (var i = 1; i < cells.Count; i++)
            if (!IsClear(at, cells[i]))
                way.Add(at = cells[i - 1]);
        way.Add(last);
    }

    bool IsClear(Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        for (var along = 0f; along < length; along += 0.25f)
        {
            var point = Vector3.Lerp(from, to, along / length);
            // Whoever starts or ends close to a wall may.
            var margin = MathF.Min(Margin, MathF.Min(along, length - along));
            if (!IsWalkable(point + new Vector3(margin, 0, margin)) || !IsWalkable(point + new Vector3(-margin, 0, -margin))
                || !IsWalkable(point + new Vector3(margin, 0, -margin)) || !IsWalkable(point + new Vector3(-margin, 0, margin)))
                return false;
        }
        return true;
    }

    bool IsOpen((int X, int Z) cell) =>
        cell.X >= 0 && cell.Z >= 0 && cell.X < width && cell.Z < depth && isWalkable(cell.X, cell.Z);

    (int X, int Z) CellOf(Vector3 point) => ((int)MathF.Floor(point.X - corner.X), (int)MathF.Floor(point.Z - corner.Y));

    Vector3 MiddleOf((int X, int Z) cell, float height) => new(corner.X + cell.X + 0.5f, height, corner.Y + cell.Z + 0.5f);

    /// <summary>A trifle too long, which of many equal ways follows one instead of all.</summary>
    static float Distance((int X, int Z) a, (int X, int Z) b)
    {
        var (x, z) = (Math.Abs(a.X - b.X), Math.Abs(a.Z - b.Z));
        return 1.001f * (Math.Max(x, z) + (Diagonal - 1) * Math.Min(x, z));
    }
}
