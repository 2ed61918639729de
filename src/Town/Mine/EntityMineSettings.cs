namespace Tervik.Town.Mine;

/// <summary>What a mine is made of: the size of its shaft, blocks, ores and tools. It stands on the view of the mine's definition.</summary>
public sealed partial class EntityMineSettings : Component, IChecked
{
    /// <summary>The rows that the window needs to join a new one to the others.</summary>
    const int LeastRows = 4;

    [Designer(Min = 1, Max = 256)] public int GridWidth { get; private set; } = 7;

    /// <summary>The rows that are there at once. Those below the floor are made ahead.</summary>
    [Designer] public int GridHeight { get; private set; } = 7;

    /// <summary>The rows that can be seen. An opening in the last one leads deeper.</summary>
    [Designer(Min = LeastRows)] public int FloorLevel { get; private set; } = 7;

    /// <summary>Saved games know them by their place, so new ones come last. The first two are what a way is made of where there is none.</summary>
    [Designer] public BlockType[] TileTypes { get; private set => field = Number(value); } = [];

    /// <summary>Cracks, by how much was taken from a block.</summary>
    [Designer] public Sprite[] DamageFrames { get; private set; } = [];

    /// <inheritdoc cref="TileTypes"/>
    [Designer] public OreType[] OreTypes { get; private set => field = Number(value); } = [];

    /// <summary>How likely a block holds an ore, 0 to 1.</summary>
    [Designer(Min = 0, Max = 1)] public float OreChance { get; private set; } = 0.05f;

    [Designer] public Tool[] Tools { get; private set; } = [];

    IEnumerable<string> IChecked.FindMistakes()
    {
        if (FloorLevel > GridHeight)
            yield return "\"floorLevel\" must not be greater than \"gridHeight\"";
        if (TileTypes.Length < 2 || TileTypes.Take(2).Any(type => type.HP < 1 || type.Transparent))
            yield return "the first two of the \"tileTypes\" must be blocks that can be broken";
        if (TileTypes.Sum(type => type.Weight) <= 0)
            yield return "no \"tileTypes\" are ever drawn";
        foreach (var tool in Tools.Where(tool => !typeof(ToolLogic).IsAssignableFrom(tool.LogicType)))
            yield return $"\"{tool.Name}\" needs a \"logic\" that says what it hits";
    }

    static T[] Number<T>(T[] types) where T : TypeBase
    {
        for (var i = 0; i < types.Length; i++)
            types[i].id = i;
        return types;
    }

    /// <summary>A kind of block or ore. Kinds are the same when their numbers are.</summary>
    public abstract class TypeBase
    {
        /// <summary>Its place in the list.</summary>
        public int id { get; internal set; }

        [Designer] public string Name { get; private set; } = "";

        /// <summary>How often it is drawn beside the others.</summary>
        [Designer(Min = 0)] public float Weight { get; private set; } = 1;
    }

    public sealed class BlockType : TypeBase
    {
        /// <summary>How much likelier than usual it holds an ore; 0 for never.</summary>
        [Designer] public float OreChanceMultiplier { get; private set; } = 1;

        /// <summary>Whether nothing is there from the beginning.</summary>
        [Designer] public bool Transparent { get; private set; }

        /// <summary>How many blows it stands; below 0 all of them.</summary>
        [Designer] public int HP { get; private set; } = 1;

        /// <summary>How far a vein of it grows, both ends included, and how much it loses from block to block, without the upper end.</summary>
        [Designer] public IntPair Expand { get; private set; }

        /// <inheritdoc cref="Expand"/>
        [Designer] public IntPair ExpandReduction { get; private set; }

        /// <summary>The block, and its edges above, right, below and left.</summary>
        [Designer] public Sprite?[] Images { get; private set; } = new Sprite?[5];

        /// <summary>The colours of what flies from it when it is hit.</summary>
        [Designer] public List<Color> Crumbs { get; private set; } = [];
    }

    public sealed class OreType : TypeBase
    {
        public enum RewardType
        {
            /// <summary>Always the same item.</summary>
            Fixed = 0,

            /// <summary>What an order would ask for and give.</summary>
            Random = 1,
        }

        [Designer] public RewardType Type { get; private set; }
        [Designer] public ItemData? Item { get; private set; }
        [Designer] public TaskData? Generator { get; private set; }

        /// <summary>How it looks in its block.</summary>
        [Designer] public Sprite? Image { get; private set; }

        /// <summary>What it is when it has come out.</summary>
        [Designer] public Template Prefab { get; private set; } = null!;

        /// <summary>What one of them gives this time.</summary>
        public List<Item> GetItems() => Type switch
        {
            RewardType.Fixed when Item != null => [new(Item, 1)],
            RewardType.Random when Generator?.Generate() is { } order => [.. order.Tasks.Concat<Item?>(order.Rewards).OfType<Item>().Select(item => item.Clone())],
            _ => [],
        };
    }
}
