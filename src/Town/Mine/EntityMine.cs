namespace Tervik.Town.Mine;

/// <summary>
/// A shaft to dig in with tools: blocks burst, the ores in them fall until somebody picks them up, and whoever breaks through the floor gets one row deeper.
/// </summary>
public sealed partial class EntityMine : EntityRepairable
{
    /// <summary>How far around the mine lies what had no room in the storage.</summary>
    const float SpillRange = 4;

    /// <summary>The last rows that were made, the highest first. Those from <see cref="EntityMineSettings.FloorLevel"/> on nobody sees yet.</summary>
    public Tile[][] Tiles { get; private set; } = [];

    /// <summary>Those that came out of their blocks, the deepest first.</summary>
    public List<OreItem> Ores { get; } = [];

    /// <summary>A row has come into sight at the bottom; the newest row and the depth come along.</summary>
    public event Action<IReadOnlyList<Tile>, int>? OnLineAdded;

    /// <summary>A tool has hit these.</summary>
    public event Action<IReadOnlyList<Tile>>? OnTilesModified;

    /// <summary>These have come to light.</summary>
    public event Action<IReadOnlyList<Tile>>? OnTileVisibilityChanged;
    public event Action<Tile, OreItem>? OnOreMined;
    public event Action<OreItem>? OnOreGathered;

    /// <summary>The row where it lay before comes along.</summary>
    public event Action<OreItem, int>? OnOreMoved;

    /// <inheritdoc cref="EntityMineSettings.ToolLogic.OnToolUsed"/>
    public event Action<EntityMineSettings.ToolLogic, Tile, IReadOnlyList<Tile>>? OnToolUsed;

    public EntityMineSettings Settings => field ??= EntityDataActual.prefab!.Root.Get<EntityMineSettings>()!;

    /// <summary>How deep the player has come, in rows.</summary>
    public int Depth => depth + Settings.FloorLevel - Tiles.Length;

    /// <summary>Whether nobody has ever hit a block here.</summary>
    public bool IsUntouched => Depth == Settings.FloorLevel && Tiles.All(row => row.All(tile => tile.HP == tile.Block.HP));

    /// <summary>Nobody digs in the mine of a friend, so that one has no shaft.</summary>
    bool HasShaft => Player.IsCurrent();

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        definition.prefab?.Root.Get<EntityMineSettings>() == null ? [$"the view of a mine needs {nameof(EntityMineSettings)}"] : [];

    public bool GotTools() => Settings.Tools.Any(tool => Player.Items()!.ItemCount(tool.Item!.ID) >= 1);

    public Tile? Get(int x, int localRow) => Tiles.Get(localRow)?.Get(x);

    public int Global2Local(int row) => row + Tiles.Length - depth;

    public int Local2Global(int row) => row + depth - Tiles.Length;

    /// <summary>Whether there is an opening in sight in a row, at first the lowest that can be seen.</summary>
    public bool GotHole(int? localRow = null) => Tiles[localRow ?? Settings.FloorLevel - 1].Any(tile => tile is { IsVisible: true, Transparent: true });

    /// <summary>Whether there is something to break among the tiles.</summary>
    public static bool GotBlock(IReadOnlyList<Tile> tiles) => tiles.Any(tile => tile.IsBreakable);

    /// <summary>Takes from the strength of the tiles, frees the ores of those that burst, and goes deeper when that opens the floor.</summary>
    public void Hit(int damage, IReadOnlyList<Tile> tiles)
    {
        var hit = tiles.Where(tile => tile.IsBreakable).ToList();
        if (hit.Count == 0)
            return;
        foreach (var tile in hit)
        {
            tile.HP = Math.Max(0, tile.HP - damage);
            if (tile.Transparent)
                Burst(tile);
        }
        foreach (var tile in tiles)
            SetVisible(tile.X, tile.YLocal);
        OnTilesModified?.Invoke(tiles);
        MoveOres();
        if (!GotHole())
            return;
        NextLine();
        CheckPassable();
    }

    /// <summary>Puts an ore into the player's storage; false when that has no room.</summary>
    public bool GatherOre(OreItem ore)
    {
        var inventory = Player.Items()!;
        if (!inventory.AddItems(ore.Container, ViewGameObject, ProcessMethod.Reject, DisplayType.Hidden))
            return false;
        var experience = Math.Round(ore.Container.Sum(item => item.Data!.ExpOnUse * item.Count));
        if (experience > 0)
            inventory.AddItem(Item.ExperienceID, experience, null, ProcessMethod.NoCheck, DisplayType.Normal);
        Ores.Remove(ore);
        OnOreGathered?.Invoke(ore);
        MoveOres();
        return true;
    }

    /// <summary>Lets every ore fall to the lowest free place below it.</summary>
    public void MoveOres()
    {
        foreach (var ore in Ores.ToList())
        {
            var (previous, landing) = (ore.Y, ore.Y);
            for (var row = ore.YLocal + 1; row < Settings.FloorLevel; row++)
            {
                if (Get(ore.X, row) is not { } tile)
                    Log.Error($"Tiles [{ore.X}, {row}] is not in range of Tiles[{Tiles.Get(row)?.Length.ToString() ?? "?"}, {Tiles.Length}]");
                else if (!tile.Transparent)
                    break;
                else if (!Ores.Exists(other => other.X == tile.X && other.Y == tile.Y))
                    landing = tile.Y;
            }
            if (landing == previous)
                continue;
            ore.Y = landing;
            OnOreMoved?.Invoke(ore, previous);
        }
        SortOres();
    }

    public void SortOres() => Ores.Sort((one, other) => other.Y.CompareTo(one.Y));

    /// <summary>Brings a tile to light, and all that can be seen through it if it is open.</summary>
    public void SetVisible(int x, int localRow)
    {
        if (Get(x, localRow) is not { } start)
            return;
        List<Tile> seen = [];
        Reveal(start);
        for (var i = seen.Count - 1; i >= 0; i--)
            seen[i].UpdateShadowMaskkNeighbours();
        OnTileVisibilityChanged?.Invoke(seen);

        void Reveal(Tile tile)
        {
            tile.IsVisible = true;
            seen.Add(tile);
            if (!tile.Transparent)
                return;
            foreach (var (right, down) in Tile.Beside)
                if (Get(tile.X + right, tile.YLocal + down) is { IsVisible: false } next)
                    Reveal(next);
        }
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        EntityMineSettings.ToolLogic.OnToolUsed -= TellToolUsed;
        Player.Items()?.ItemsUpdatedEvent -= OnItemsChanged;
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        if (!HasShaft)
            return;
        EntityMineSettings.ToolLogic.OnToolUsed += TellToolUsed;
        Regenerate();
    }

    protected override void OnUnlocked() => ShowTools();

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        if (!HasShaft)
            return;
        // The view that comes out of a tent follows another that nobody took away.
        Player.Items()!.ItemsUpdatedEvent -= OnItemsChanged;
        Player.Items()!.ItemsUpdatedEvent += OnItemsChanged;
        ShowTools();
    }

    protected override void OnViewDisable()
    {
        base.OnViewDisable();
        Player.Items()?.ItemsUpdatedEvent -= OnItemsChanged;
    }

    void Burst(Tile tile)
    {
        tile.UpdateTileMaskNeighbours();
        if (tile.Ore == null)
            return;
        var ore = new OreItem(this, tile);
        tile.Ore = null;
        Ores.Add(ore);
        SortOres();
        OnOreMined?.Invoke(tile, ore);
    }

    void TellToolUsed(EntityMineSettings.ToolLogic tool, Tile tile, IReadOnlyList<Tile> targets)
    {
        if (tile.Owner == this)
            OnToolUsed?.Invoke(tool, tile, targets);
    }

    void OnItemsChanged(int id, double change)
    {
        if (Settings.Tools.Any(tool => tool.Item!.ID == id))
            ShowTools();
    }

    /// <summary>There is life around a mine in which somebody could dig.</summary>
    void ShowTools()
    {
        if (IsRepaired && HasShaft)
            Anim?.SetBool("IsEnabled", GotTools());
    }
}
