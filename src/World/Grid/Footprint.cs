namespace Tervik.SDK.World;

/// <summary>What one thing takes up on the map, and where on the ground a tap finds it.</summary>
sealed class Footprint
{
    Vector3 place, half, away;

    /// <summary>How far the thing hides the ground behind it.</summary>
    float hidden;

    public Footprint(IMapObject thing) => (IsTapped, IsSeen) = (_ => !thing.UnclickableByNode, Covers);

    /// <summary>In the order in which the thing took them.</summary>
    public List<Node> Nodes { get; } = [];

    /// <summary>The answer for the cells on which it stands.</summary>
    public Func<Vector3, bool> IsTapped { get; }

    /// <summary>The answer for those behind it.</summary>
    public Func<Vector3, bool> IsSeen { get; }

    /// <summary>What is seen of the thing is its footprint, drawn out away from the camera.</summary>
    public void Draw(Vector3 place, Vector3 half, Vector3 away, float hidden) =>
        (this.place, this.half, this.away, this.hidden) = (place, half, away, hidden);

    bool Covers(Vector3 point)
    {
        var way = point - place;
        var (fromX, toX) = Between(way.X, half.X, away.X);
        var (fromZ, toZ) = Between(way.Z, half.Z, away.Z);
        return MathF.Max(0, MathF.Max(fromX, fromZ)) <= MathF.Min(hidden, MathF.Min(toX, toZ));
    }

    /// <summary>How far the footprint has to be drawn for its two sides to reach the point.</summary>
    static (float From, float To) Between(float way, float half, float step)
    {
        if (step == 0)
            return MathF.Abs(way) <= half ? (float.NegativeInfinity, float.PositiveInfinity) : (1, 0);
        var (a, b) = ((way - half) / step, (way + half) / step);
        return (MathF.Min(a, b), MathF.Max(a, b));
    }
}
