namespace Tervik.Town.Fair;

partial class EntityTrader
{
    public enum Result { Success, NotInTheList, NotEnoughSpace, NotEnoughMoney }

    /// <summary>Goods for sale, at a price of the day.</summary>
    public sealed class ItemFlagged : Item
    {
        public ItemFlagged() { }

        public ItemFlagged(int id, double count) : base(id, count) { }

        public ItemFlagged(Item source) : base(source) { }

        public ItemFlagged(ItemData item, double count) : base(item, count) { }

        public ItemFlagged(JsonObject? data) : base(data) => (IsBought, PriceKoef) = (data.Get("b", false), data.Get("k", 1f));

        public bool IsBought { get; set; }

        /// <summary>How many times their worth they cost.</summary>
        public float PriceKoef { get; set; } = 1;

        public void Init(EntityTrader owner) => PriceKoef = owner.buyKoef.GetRandom();

        public Item PriceItem() => new(Coin, Math.Max(Math.Max(1, Count), Math.Round(Count * (Data?.BasicPrice ?? 0) * PriceKoef)));

        public override JsonObject Serialize()
        {
            var data = base.Serialize();
            if (IsBought)
                data["b"] = true;
            data["k"] = PriceKoef;
            return data;
        }
    }

    /// <summary>Goods of the player that the trader sells, or is going to.</summary>
    public sealed class ItemTimed : Item
    {
        public ItemTimed(Item source) : base(source) { }

        public ItemTimed(JsonObject? data) : base(data) => Time = Moment.Saved(data.Get("t", 0L));

        /// <summary>When they are sold; 0 before the sale.</summary>
        public Moment Time { get; set; }

        public bool TimerStarted => Time > 0;
        public bool TimerReached => TimerStarted && Clocks.time >= Time;

        public override JsonObject Serialize()
        {
            var data = base.Serialize();
            if (TimerStarted)
                data["t"] = (long)Time;
            return data;
        }
    }

    /// <summary>For how long a searcher can be hired, and for what.</summary>
    public sealed class HirePrice
    {
        [Designer] public int Hours { get; private set; } = 24;
        [Designer] public ItemLight Price { get; private set; } = new();
    }
}
