namespace Tervik.Town.Mine;

partial class EntityMine
{
    /// <summary>An ore that came out of its block and can be picked up.</summary>
    public sealed class OreItem
    {
        public OreItem(EntityMine owner, Tile tile) : this(owner, tile.Ore!, tile.X, tile.Y, tile.Ore!.GetItems()) { }

        internal OreItem(EntityMine owner, EntityMineSettings.OreType ore, int x, int y, List<Item> container) =>
            (Owner, Ore, X, Y, Container) = (owner, ore, x, y, container);

        public EntityMine Owner { get; }
        public int X { get; }

        /// <inheritdoc cref="Tile.Y"/>
        public int Y { get; internal set; }
        public EntityMineSettings.OreType Ore { get; }

        /// <summary>What the player gets for it.</summary>
        public List<Item> Container { get; }

        /// <inheritdoc cref="Tile.YLocal"/>
        public int YLocal => Owner.Global2Local(Y);

        public override string ToString() => $"{Ore.Name} [{X}, {Y} ({YLocal})]";

        /// <summary>Goods that are always the same aren't saved.</summary>
        public JsonObject Serialize()
        {
            var data = new JsonObject { ["x"] = X, ["y"] = Y, ["o"] = Ore.id };
            if (Ore.Type == EntityMineSettings.OreType.RewardType.Random)
                data["r"] = _ISerializeableHelpers.Serialize(Container);
            return data;
        }
    }
}
