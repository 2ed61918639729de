namespace Tervik.Town.Shop;

partial class ShopItem
{
    /// <summary>What the shop knows of something it sells.</summary>
    public class Info
    {
        public Info(EntityData data, bool pump)
        {
            (Data, Pump, ShopData) = (data, pump, data.GetData<ComponentShopData>()!);
            (Pack, Buyable) = (ShopData.GetPack(Player.Current), ShopData.CanBuy(Player.Current));
        }

        protected Info(Info source) =>
            (Data, Pump, ShopData, Pack, Buyable, Priority) = (source.Data, source.Pump, source.ShopData, source.Pack, source.Buyable, source.Priority);

        /// <summary>Cards with a lower one stand first.</summary>
        public float Priority { get; set; }

        /// <summary>Whether the card draws attention when it appears.</summary>
        public bool Pump { get; set; }

        public EntityData Data { get; }
        public ComponentShopData ShopData { get; }

        /// <summary>By which the player would buy now.</summary>
        public EntityBuildData? Pack { get; }
        public ComponentShopData.CanBuyInfo Buyable { get; }
        public bool FromStorage => false;
        public int Count => -1;
    }

    /// <summary>What a card shows of it, worked out when the card first comes into sight.</summary>
    public sealed class ShopItemInfo(Info source) : Info(source)
    {
        public EntityBuildData? FinalPack { get; } = source.ShopData.GetPackLast(Player.Current);

        /// <summary>The next step in its sale.</summary>
        public EntityBuildData? ClosestPack { get; } = source.ShopData.GetPackClosest(Player.Current);

        public string Name { get; } = source.Data.Name.CapitalLocalize();
        public bool IsNew { get; } = NewsReport.IsNewEntity(source.Data);
        public string PriceText { get; } = source.Pack?.Item.Count.ToStringShortened() ?? "";

        /// <summary>How many there are in the town.</summary>
        public int Owned { get; } = PlayerEntities.Current.GetEntities(source.Data).Count;

        /// <summary>Of how many; null without a limit.</summary>
        public string? CountText => FinalPack is { maxSelfCount: > 0 } pack ? $"{Owned}/{pack.maxSelfCount}" : null;

        public bool IsHidden { get; } = Hides?.Invoke(source.Data) ?? false;
    }
}
