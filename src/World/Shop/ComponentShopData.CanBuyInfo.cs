namespace Tervik.SDK.Entities;

partial class ComponentShopData
{
    /// <summary>Whether something can be bought, and what to tell the player if not.</summary>
    public readonly record struct CanBuyInfo(CanBuyResult Type, string Message)
    {
        public CanBuyInfo(CanBuyResult type) : this(type, LowestFlag(type).ToString()) { }

        public static implicit operator CanBuyInfo(CanBuyResult type) => new(type);

        public static implicit operator CanBuyResult(CanBuyInfo info) => info.Type;

        static CanBuyResult LowestFlag(CanBuyResult type) => (CanBuyResult)((int)type & -(int)type);
    }
}
