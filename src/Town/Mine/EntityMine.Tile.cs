namespace Tervik.Town.Mine;

partial class EntityMine
{
    /// <summary>A cell of the shaft: a block, perhaps with an ore in it, or what is left when it was dug out.</summary>
    public sealed class Tile : TiledAreaBase.ITile
    {
        /// <summary>Above, right, below and left. The second number counts downwards.</summary>
        public static readonly (int X, int Y)[] Dir4 = [(0, -1), (1, 0), (0, 1), (-1, 0)];

        /// <summary>All around, clockwise from the left.</summary>
        public static readonly (int X, int Y)[] Dir8 = [(-1, 0), (-1, -1), (0, -1), (1, -1), (1, 0), (1, 1), (0, 1), (-1, 1)];

        /// <summary>In the order in which veins and light spread.</summary>
        internal static readonly (int X, int Y)[] Beside = [(-1, 0), (1, 0), (0, 1), (0, -1)];

        public Tile(EntityMine owner, int x, int y, EntityMineSettings.BlockType block)
        {
            (Owner, X, Y) = (owner, x, y);
            Become(block);
            Expand = Chance.Range(block.Expand.Left, block.Expand.Right + 1);
        }

        public EntityMine Owner { get; }
        public int X { get; }

        /// <summary>The number of its row, counted from the first of the shaft.</summary>
        public int Y { get; internal set; }
        public EntityMineSettings.BlockType Block { get; internal set; } = null!;
        public EntityMineSettings.OreType? Ore { get; internal set; }
        public bool IsVisible { get; internal set; }

        /// <summary>What it still stands.</summary>
        public int HP { get; internal set; }

        /// <summary>How far its vein still grows.</summary>
        public int Expand { get; private set; }

        /// <summary>A bit for each of <see cref="Dir4"/> in which the block goes on.</summary>
        public int Mask { get; private set; }

        /// <summary>A bit for each of <see cref="Dir8"/> in which there is darkness.</summary>
        public int ShadowMask { get; private set; }

        public bool IsDestructable => Block.HP >= 0;

        /// <summary>Whether nothing is there, or nothing any more.</summary>
        public bool Transparent => Block.Transparent || IsDestructable && HP <= 0;

        /// <summary>Whether a blow does anything to it.</summary>
        public bool IsBreakable => IsDestructable && !Transparent;

        /// <summary>Its row among those that the mine still knows.</summary>
        public int YLocal => Owner.Global2Local(Y);

        public int NodeInGridIndex => X + YLocal * Owner.Settings.GridWidth;

        public override string ToString() => $"{Block.Name} [{X}, {Y}]";

        public JsonObject Serialize()
        {
            var data = new JsonObject { ["x"] = X, ["y"] = Y, ["b"] = Block.id };
            if (Ore != null)
                data["o"] = Ore.id;
            if (HP != Block.HP)
                data["h"] = HP;
            if (IsVisible)
                data["v"] = true;
            if (Expand > 0)
                data["e"] = Expand;
            return data;
        }

        /// <summary>Takes over what makes sense of what was saved.</summary>
        /// <returns>Whether all did.</returns>
        public bool Deserialize(JsonObject data)
        {
            var (types, ores) = (Owner.Settings.TileTypes, Owner.Settings.OreTypes);
            var (block, strength, vein) = (data.Get("b", 0), data.Get("h", int.MaxValue), data.Get("e", 0));
            Become(types.Get(block, types[0])!);
            // What was made passable is still as strong as before, perhaps stronger than others of its kind.
            if (strength != int.MaxValue)
                HP = Math.Min(strength, types.Max(type => type.HP));
            Expand = Math.Clamp(vein, 0, LongestVein);
            IsVisible = data.Get("v", false);
            Ore = Transparent ? null : ores.Get(data.Get("o", -1));
            return types.IsInRange(block) && (strength == int.MaxValue || strength == HP) && vein == Expand;
        }

        internal void UpdateTileMask()
        {
            for (var direction = 0; direction < Dir4.Length; direction++)
                Mask = WithBit(Mask, direction, IsConnected(Next(Dir4[direction])));
        }

        internal void UpdateTileMaskNeighbours()
        {
            for (var direction = 0; direction < Dir4.Length; direction++)
                if (Next(Dir4[direction]) is { } next)
                    next.Mask = WithBit(next.Mask, (direction + 2) % Dir4.Length, next.IsConnected(this));
        }

        internal void UpdateShadowMask()
        {
            for (var direction = 0; direction < Dir8.Length; direction++)
                ShadowMask = WithBit(ShadowMask, direction, Next(Dir8[direction]) is not { IsVisible: true });
        }

        internal void UpdateShadowMaskkNeighbours()
        {
            for (var direction = 0; direction < Dir8.Length; direction++)
                if (Next(Dir8[direction]) is { } next)
                    next.ShadowMask = WithBit(next.ShadowMask, (direction + 4) % Dir8.Length, !IsVisible);
        }

        /// <summary>Turns into a fresh block of a kind, which grows no further.</summary>
        internal void Become(EntityMineSettings.BlockType block) => (Block, HP, Expand) = (block, block.HP, 0);

        /// <summary>A vein reaches this tile and loses strength on the way.</summary>
        internal void Grow(Tile source) =>
            (Block, HP, Expand) = (source.Block, source.HP, Math.Max(0, source.Expand - source.Block.ExpandReduction.GetRandom()));

        Tile? Next((int X, int Y) direction) => Owner.Get(X + direction.X, YLocal + direction.Y);

        bool IsConnected(Tile? other) => other != null && other.Block == Block && other.Transparent == Transparent;

        static int WithBit(int mask, int bit, bool isSet) => isSet ? mask | 1 << bit : mask & ~(1 << bit);
    }
}
