namespace Tervik.Town.Mine;

// How the shaft grows downwards.
partial class EntityMine
{
    /// <summary>So many blocks side by side that can be broken make a row passable.</summary>
    const int PassRate = 3;

    /// <summary>The number of the next row.</summary>
    int depth;

    /// <summary>How likely the next block holds an ore.</summary>
    float currentOreChance;

    /// <summary>Begins a new shaft.</summary>
    public void Regenerate()
    {
        (depth, currentOreChance) = (0, Settings.OreChance);
        var rows = new Tile[Settings.GridHeight][];
        for (var row = 0; row < rows.Length; row++)
            rows[row] = GenerateLine(rows.Get(row - 1));
        Tiles = rows;
        UpdateMasks(0);
        for (var x = Settings.GridWidth - 1; x >= 0; x--)
            SetVisible(x, 0);
        if (GotHole())
            NextLine();
        CheckPassable();
    }

    /// <summary>Goes deeper until the floor is closed.</summary>
    public void NextLine()
    {
        for (var row = 0; row < Tiles.Length; row++)
        {
            Scroll();
            if (!GotHole())
                return;
        }
        Log.Error($"The shaft of {this} finds no floor. Are its blocks open?");
    }

    /// <param name="previous">The row above, into which veins may grow back.</param>
    public Tile[] GenerateLine(Tile[]? previous)
    {
        var line = new Tile[Settings.GridWidth];
        for (var x = line.Length - 1; x >= 0; x--)
            line[x] = new(this, x, depth, GetRandom(Settings.TileTypes)!);
        Tile[][] rows = previous == null ? [line] : [previous, line];
        for (var row = 0; row < rows.Length; row++)
            for (var x = 0; x < line.Length; x++)
                Expand(rows, x, row);
        FixInpassibility(previous);
        FixInpassibility(line);
        foreach (var tile in line)
            HideOre(tile);
        depth++;
        return line;
    }

    /// <summary>Draws one by its weight; null when there is none.</summary>
    public static T? GetRandom<T>(IReadOnlyList<T> types) where T : EntityMineSettings.TypeBase
    {
        T? drawn = null;
        var left = types.Sum(type => type.Weight) * Chance.Value;
        foreach (var type in types.Where(type => type.Weight > 0))
            if ((left -= (drawn = type).Weight) <= 0)
                break;
        return drawn;
    }

    /// <summary>Makes a way where nobody could get any deeper.</summary>
    public void CheckPassable()
    {
        for (var tries = 0; tries < Tiles.Length && FindObstacle() is { } obstacle; tries++)
        {
            obstacle.Become(Settings.TileTypes[1]);
            obstacle.UpdateTileMask();
            obstacle.UpdateTileMaskNeighbours();
        }
    }

    /// <summary>Looks for a way from a cell through all rows.</summary>
    /// <param name="reached">The deepest cell on that way.</param>
    public bool FindWayDown(int x, int localRow, ref (int X, int Y) reached)
    {
        reached = (x, localRow);
        HashSet<(int X, int Y)> known = [(x, localRow)];
        Queue<(int X, int Y)> open = new();
        Add(x, localRow + 1);
        while (open.TryDequeue(out var cell))
        {
            if (cell.Y > reached.Y)
                reached = cell;
            if (cell.Y >= Tiles.Length)
                return true;
            if (IsWay(cell.X, cell.Y))
            {
                Add(cell.X, cell.Y + 1);
                continue;
            }
            foreach (var beside in new[] { cell.X - 1, cell.X + 1 })
                if (IsWay(beside, cell.Y))
                    Add(beside, cell.Y);
        }
        return false;

        void Add(int column, int row)
        {
            if (known.Add((column, row)))
                open.Enqueue((column, row));
        }

        bool IsWay(int column, int row) => Get(column, row) is { } tile && (tile.Transparent || tile.IsDestructable);
    }

    /// <summary>What blocks the longest way down; null when one leads through or none begins.</summary>
    Tile? FindObstacle()
    {
        var (deepest, reached) = ((X: 0, Y: -1), (X: 0, Y: 0));
        for (var x = Settings.GridWidth - 1; x >= 0; x--)
        {
            if (Get(x, 0) is not { IsVisible: true, IsDestructable: true })
                continue;
            if (FindWayDown(x, 0, ref reached))
                return null;
            if (reached.Y > deepest.Y)
                deepest = reached;
        }
        return Get(deepest.X, deepest.Y);
    }

    void Scroll()
    {
        EmptyTopRow();
        var next = GenerateLine(Tiles[^1]);
        Tiles = [.. Tiles.Skip(1), next];
        UpdateMasks(Tiles.Length - 3);
        for (var x = Settings.GridWidth - 1; x >= 0; x--)
            if (Get(x, Tiles.Length - 2) is { IsVisible: true })
                SetVisible(x, Tiles.Length - 2);
        OnLineAdded?.Invoke(next, Depth);
        MoveOres();
    }

    /// <summary>Nothing that was dug out is lost: what the storage has no room for lies around the mine.</summary>
    void EmptyTopRow()
    {
        // Those that are picked up let others fall, perhaps to where they can stay.
        foreach (var ore in Ores.AsEnumerable().Reverse().ToList())
        {
            if (ore.YLocal > 0 || GatherOre(ore))
                continue;
            foreach (var item in ore.Container)
                ItemObject.Create(item, ViewObjectWorldPosition + new Vector3(Chance.Range(-SpillRange, SpillRange), 0, Chance.Range(-SpillRange, SpillRange)));
            Ores.Remove(ore);
        }
    }

    void UpdateMasks(int fromRow)
    {
        for (var row = Math.Max(0, fromRow); row < Tiles.Length; row++)
            foreach (var tile in Tiles[row])
            {
                tile.UpdateTileMask();
                tile.UpdateShadowMask();
            }
    }

    /// <summary>Lets a vein grow from a tile into its neighbours.</summary>
    void Expand(Tile[][] rows, int x, int row)
    {
        var source = rows[row][x];
        if (source.Expand < 1)
            return;
        foreach (var (right, down) in Tile.Beside)
            if (rows.Get(row + down)?.Get(x + right) is { } tile && tile.Block != source.Block && tile.Expand <= source.Expand)
            {
                tile.Grow(source);
                if (tile.Ore != null && (tile.Transparent || !tile.IsDestructable))
                {
                    tile.Ore = null;
                    MissOre();
                }
                Expand(rows, tile.X, row + down);
            }
    }

    /// <summary>Opens a row of rocks to the right of the first block that can be broken.</summary>
    void FixInpassibility(Tile[]? row)
    {
        if (row == null)
            return;
        var free = 0;
        foreach (var tile in row)
        {
            free = tile.IsDestructable ? free + 1 : 0;
            if (free == PassRate)
                return;
        }
        for (var x = 0; x < row.Length; x++)
            if (row[x].IsDestructable)
                foreach (var next in row.Skip(x + 1).Take(PassRate - 1))
                    next.Block = Settings.TileTypes[0];
    }

    void HideOre(Tile tile)
    {
        // Nobody could get it out of a place that is open already.
        if (tile.Block.OreChanceMultiplier <= 0 || !tile.IsBreakable)
            MissOre();
        else if (Chance.Value <= currentOreChance * tile.Block.OreChanceMultiplier)
            (tile.Ore, currentOreChance) = (GetRandom(Settings.OreTypes), Settings.OreChance);
    }

    /// <summary>Where no ore can be, the next block makes up for it.</summary>
    void MissOre() => currentOreChance = (1 - currentOreChance) * (1 - Settings.OreChance);
}
