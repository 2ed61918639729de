namespace Tervik.Town.Mine;

partial class EntityMineSettings
{
    /// <summary>An item with which the player can dig.</summary>
    public sealed class Tool
    {
        [Flags]
        public enum PlacementType { AtBlocks = 1, AtEmptySpace = 2, Anywhere = AtBlocks | AtEmptySpace }

        /// <summary>Decides what it hits.</summary>
        [Designer] TypeSerialized logic = new();

        [Designer] public string Name { get; private set; } = "";
        [Designer] public ItemData Item { get; private set; } = null!;

        /// <summary>What it takes from each block that it hits.</summary>
        [Designer(Min = 1)] public int Damage { get; private set; } = 1;

        /// <summary>Where it can be used.</summary>
        [Designer] public PlacementType Placement { get; private set; } = PlacementType.AtEmptySpace;

        /// <summary>What is seen of it when it is used.</summary>
        [Designer] public Template? ToolPrefab { get; private set; }

        public ToolLogic Logic => field ??= Make();

        internal Type? LogicType => logic.Type;

        ToolLogic Make()
        {
            var made = (ToolLogic)Activator.CreateInstance(LogicType!)!;
            made.Settings = this;
            return made;
        }
    }

    /// <summary>Says which tiles a tool hits.</summary>
    public abstract class ToolLogic
    {
        static ToolLogic() => Statics.OnReset(() => OnToolUsed = null);

        /// <summary>A tool is about to hit; where it was used and its targets come along.</summary>
        public static event Action<ToolLogic, EntityMine.Tile, IReadOnlyList<EntityMine.Tile>>? OnToolUsed;

        public Tool Settings { get; internal set; } = null!;

        protected bool HitsItsPlace => Settings.Placement.HasFlag(Tool.PlacementType.AtBlocks);

        /// <summary>What it hits when it is used at a place.</summary>
        public abstract IReadOnlyList<EntityMine.Tile> GetTargets(EntityMine mine, int x, int localRow);

        public IReadOnlyList<EntityMine.Tile> GetTargets(EntityMine.Tile tile) => GetTargets(tile.Owner, tile.X, tile.YLocal);

        public bool CanBePlaced(EntityMine.Tile tile) =>
            tile.Transparent ? Settings.Placement.HasFlag(Tool.PlacementType.AtEmptySpace) : HitsItsPlace && tile.IsDestructable;

        /// <summary>Whether it would hit anything.</summary>
        public bool IsUseable(EntityMine.Tile tile) => EntityMine.GotBlock(GetTargets(tile));

        /// <summary>False when there is nothing to hit.</summary>
        public bool Use(EntityMine.Tile tile)
        {
            var targets = GetTargets(tile);
            if (!EntityMine.GotBlock(targets))
                return false;
            OnToolUsed?.Invoke(this, tile, targets);
            tile.Owner.Hit(Settings.Damage, targets);
            return true;
        }
    }

    /// <summary>Hits one block.</summary>
    public sealed class ToolLogicSingle : ToolLogic
    {
        public override IReadOnlyList<EntityMine.Tile> GetTargets(EntityMine mine, int x, int localRow) =>
            mine.Get(x, localRow) is { } tile ? [tile] : [];
    }

    /// <summary>Goes through a row in both directions, as far as blocks burst.</summary>
    public sealed class ToolLogicHorizontal : ToolLogic
    {
        public override IReadOnlyList<EntityMine.Tile> GetTargets(EntityMine mine, int x, int localRow)
        {
            var targets = new List<EntityMine.Tile>();
            if (HitsItsPlace && mine.Get(x, localRow) is { } own)
                targets.Add(own);
            foreach (var step in new[] { 1, -1 })
                for (var column = x + step; mine.Get(column, localRow) is { IsDestructable: true } tile; column += step)
                {
                    targets.Add(tile);
                    if (tile.HP > Settings.Damage)
                        break;
                }
            return targets;
        }
    }

    /// <summary>Hits all around its place.</summary>
    public sealed class ToolLogicBox : ToolLogic
    {
        public override IReadOnlyList<EntityMine.Tile> GetTargets(EntityMine mine, int x, int localRow)
        {
            var targets = new List<EntityMine.Tile>();
            for (var row = localRow - 1; row <= localRow + 1; row++)
                for (var column = x - 1; column <= x + 1; column++)
                    if (mine.Get(column, row) is { } tile && (HitsItsPlace || (column, row) != (x, localRow)))
                        targets.Add(tile);
            return targets;
        }
    }
}
