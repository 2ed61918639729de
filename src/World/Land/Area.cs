namespace Tervik.SDK.World.Areas;

/// <summary>A rectangle of the town's land, which is open from the start or has to be bought.</summary>
public sealed partial class Area : Component
{
    public enum AreaMode
    {
        Normal,

        /// <summary>Can't be bought, and what stands there can't be moved.</summary>
        Frozen,

        /// <summary>Belongs to nobody.</summary>
        Blocker,
    }

    List<Node>? nodes;
    ushort[]? ownedEntities;

    /// <summary>Its number among all areas, by which it is saved. It never changes.</summary>
    [Designer] public int Index { get; internal set; } = -1;

    /// <summary>Around its place; x and z count.</summary>
    [Designer] public Vector3 Size { get; set; } = new(8, 0, 8);

    [Designer] public AreaMode Mode { get; set; }

    /// <summary>Can be tapped even before there is a way to it.</summary>
    [Designer] public bool EnabledForClick { get; set; }

    [Designer] public bool UnlockedByDefault { get; set; }

    /// <summary>The player's level from which it can be bought.</summary>
    [Designer] public byte Level { get; set; } = 1;

    /// <summary>The number of an area of older games that this one replaces.</summary>
    [Designer] public int OwnerIndex { get; set; } = -1;

    /// <summary>Areas that count as adjacent without touching it.</summary>
    [Designer] public Area[] CustomNeighbours { get; set; } = [];

    /// <summary>The adjacent areas.</summary>
    public IReadOnlyList<Area> Neighbours { get; internal set; } = [];

    public Vector3 Center { get => Transform.Position; set => Transform.Position = value; }

    public Bounds ZoneBorder
    {
        get => new(Center, Size);
        set => (Center, Size) = (value.Center, value.Size);
    }

    public float Space => Size.X * Size.Z;

    /// <summary>Its cells of the map.</summary>
    public List<Node> Nodes => nodes ??= [.. Map.Instance.GetNodesInArea(ZoneBorder)];

    /// <summary>The ids of what designers placed on it.</summary>
    public ushort[] OwnedEntities => ownedEntities ??=
        [.. PlayerEntities.Defaults.Where(record => IsInside(record.Position)).Select(record => record.ID)];

    public int UnlockTime => AreaManager.Controller.GetAreaUnlockTime(this, -1);
    public List<Item> Price => AreaManager.Controller.GetAreaPrice(this, null);
    public List<Item> Reward => AreaManager.Controller.GetAreaReward(this, null);

    /// <summary>What the price is worth altogether.</summary>
    public double BasicPrice => Price.Sum(item => item.Count * (item.Data?.BasicPrice ?? 0));

    /// <summary>The area on which designers placed an entity.</summary>
    public static Area? GetDefaultArea(ushort id) => AreaManager.Instance.AllAreas.LastOrDefault(area => area.OwnedEntities.Contains(id));

    /// <summary>Whether something prevents the player from buying it.</summary>
    public bool HaveError() => AreaManager.Controller.GetAreaUnlockable(this) != null;

    public bool IsInside(Vector3 position) => position.IsInside(ZoneBorder);

    /// <summary>Whether a box reaches onto it. One that only touches doesn't.</summary>
    public bool IsInside(Bounds box) => ZoneBorder.Intersects(new(box.Center.SetY(Center.Y), box.Size - new Vector3(0.05f, 0, 0.05f)));

    /// <summary>Takes its cells of a new map.</summary>
    public void Init()
    {
        nodes = null;
        AreaManager.AreaSet(Nodes, Index);
    }

    /// <summary>Whether the two share a part of a border.</summary>
    internal bool Touches(Area other)
    {
        var gap = (Center - other.Center).Abs() - (Size + other.Size) / 2;
        return MathF.Max(gap.X, gap.Z) < 0.5f && MathF.Min(gap.X, gap.Z) < -0.5f;
    }
}
