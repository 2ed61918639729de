namespace Tervik.World.Paths;

/// <summary>A net of waypoints on which people and animals wander, and where they may go next.</summary>
public sealed partial class UnitPath : IChecked
{
    static readonly List<UnitPathPosition> emptyList = [];

    public UnitPath() { }

    public UnitPath(params List<Transition> walkPath) => WalkPath = walkPath;

    [Designer] public List<Transition> WalkPath { get; private set; } = [];

    /// <summary>Every waypoint once, in the order in which the transitions name them.</summary>
    public List<UnitPathPosition> Nodes { get; private set; } = [];

    public Dictionary<UnitPathPosition, NodeInfo> Connections { get; private set; } = [];

    /// <summary>Builds the net once its transitions are set.</summary>
    public void Init()
    {
        Nodes = [.. WalkPath.SelectMany(way => new[] { way.Start, way.End }).Distinct()];
        Connections = Nodes.ToDictionary(node => node, node => new NodeInfo(node));
        foreach (var way in WalkPath)
        {
            Connections[way.Start].Add(way);
            if (way.Type != TransitionType.OneWay)
                Connections[way.End].Add(way);
        }
    }

    /// <summary>Where a character may walk to that came here from a previous waypoint.</summary>
    public IReadOnlyList<UnitPathPosition> GetConnections(UnitPathPosition currentNode, UnitPathPosition? previousNode) =>
        !Connections.TryGetValue(currentNode, out var info) ? emptyList
        : info.IsDynamic ? info.GetWaysFrom(previousNode)
        : info.Connections;

    /// <summary>One of the next waypoints that the fewest others are heading for; null where the way ends.</summary>
    public UnitPathPosition? GetNext(UnitPathPosition? currentNode, UnitPathPosition? previousNode)
    {
        if (currentNode == null)
            return GetFirst() ?? previousNode;
        return PickOrNull(GetLeastUsers(GetConnections(currentNode, previousNode)));
    }

    public List<UnitPathPosition> GetLeastUsers() => GetLeastUsers(Nodes);

    public static List<UnitPathPosition> GetLeastUsers(IReadOnlyList<UnitPathPosition>? list)
    {
        if (list is not { Count: > 0 })
            return [];
        var least = int.MaxValue;
        for (var i = 0; i < list.Count; i++)
            least = Math.Min(least, list[i].Users);
        var chosen = new List<UnitPathPosition>(list.Count);
        for (var i = 0; i < list.Count; i++)
            if (list[i].Users == least)
                chosen.Add(list[i]);
        return chosen;
    }

    public UnitPathPosition? GetRandom() => PickOrNull(Nodes);

    public UnitPathPosition? GetFirst() => WalkPath.FirstOrDefault()?.Start;

    public UnitPathPosition? GetNearest(Vector3 position) => Nodes.MinBy(node => Vector3.DistanceSquared(node.Center, position));

    /// <summary>The first waypoint on whose ground the position lies.</summary>
    public UnitPathPosition? GetOverlapping(Vector3 position) => Nodes.Find(node => IsInside(node, position));

    /// <summary>Whatever the height.</summary>
    public static bool IsInside(UnitPathPosition node, Vector3 position)
    {
        var local = node.Transform.ToLocal(position).Abs();
        return local.X <= node.Size.X / 2 && local.Z <= node.Size.Y / 2;
    }

    public bool IsEmtpy() => WalkPath.Count == 0;

    /// <summary>Who gets to a waypoint without a way on stays there for good.</summary>
    IEnumerable<string> IChecked.FindMistakes()
    {
        Init();
        return WalkPath.SelectMany(Arrivals)
            .Where(arrival => GetConnections(arrival.At, arrival.From).Count == 0)
            .Select(arrival => $"from \"{arrival.At.SceneObject.Name}\" no way leads on for those who come from \"{arrival.From.SceneObject.Name}\"")
            .Distinct();
    }

    static IEnumerable<(UnitPathPosition At, UnitPathPosition From)> Arrivals(Transition way) =>
        way.Type == TransitionType.OneWay ? [(way.End, way.Start)] : [(way.End, way.Start), (way.Start, way.End)];

    static UnitPathPosition? PickOrNull(List<UnitPathPosition> nodes) => nodes.Count > 0 ? Chance.Pick(nodes) : null;
}
