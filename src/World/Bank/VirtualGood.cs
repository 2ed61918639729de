namespace Tervik.SDK.IAP;

/// <summary>A bundle of the bank: what it holds and what it costs in real money.</summary>
public sealed class VirtualGood
{
    [Designer] float price;

    /// <summary>What the shop asks; below 0 while it hasn't said.</summary>
    float priceLoaded = -1;
    string priceText = "";
    string currency = "";

    static VirtualGood() => Statics.OnReset(() => OnGlobalPurchased = null);

    /// <summary>Raised after the player got a bundle.</summary>
    public static event Action<VirtualGood>? OnGlobalPurchased;

    /// <summary>The name by which offers and boosters know the bundle.</summary>
    [Designer] public string Tag { get; set; } = "";

    /// <summary>The most lines of the content that the player gets.</summary>
    [Designer] public int MaxItems { get; set; } = 4;
    [Designer] public Content[] BundleContent { get; set; } = [];

    /// <summary>The page of the bank on which it stands.</summary>
    [Designer] public string Page { get; set; } = "";

    /// <summary>The template of its picture.</summary>
    [Designer] public SceneObject? Image { get; set; }

    /// <summary>The template of a badge, such as "best".</summary>
    [Designer] public SceneObject? Sticker { get; set; }

    /// <summary>Whether the shop sells it.</summary>
    public bool CanPurchase { get; set; } = true;

    public float DefaultPrice => price;
    public float Price { get => priceLoaded >= 0 ? priceLoaded : price; set => priceLoaded = value; }
    public string PriceText { get => priceText != "" ? priceText : string.Format("{0} {1}", DefaultPrice, Currency); set => priceText = value; }
    public string Currency { get => currency != "" ? currency : "$"; set => currency = value; }

    /// <summary>The name of its product in the shop.</summary>
    public string ShopTag => $"{Tag}.{CurrentBundle.identifier}";

    public double Amount => BundleContent.Length > 0 ? BundleContent[0].GetAmount() : 0;

    public bool Contains(int itemId) => Array.Exists(BundleContent, content => content.id == itemId);

    /// <summary>What the player would get now.</summary>
    public List<Item> GetItems() => [.. BundleContent.Where(content => content.IsAvailable).Take(MaxItems).Select(content => content.GetItem())];

    /// <summary>Gives the player what the shop has sold.</summary>
    public static void Purchase(string productId)
    {
        if (BankBundles.getBySKU(productId) is not { } good)
        {
            Log.Error("Not found good for " + productId);
            return;
        }
        PlayerItems.Current.AddItems(good.GetItems(), null, ProcessMethod.NoCheck, DisplayType.Normal);
        BankBundles.Note(productId);
        Player.Current.Save(forced: false);
        OnGlobalPurchased?.Invoke(good);
    }

    /// <summary>One line of a bundle.</summary>
    public sealed class Content
    {
        /// <summary>In its formula, C is how many the player has and L the player's level.</summary>
        [Designer] public ItemDynamic Item { get; set; } = new();

        /// <summary>The player gets this line only when he has done all of these.</summary>
        [Designer] public QuestData[] QuestsRequired { get; set; } = [];

        public int id => Item.id;

        public bool IsAvailable => Array.TrueForAll(QuestsRequired, QuestManager.Current.IsComplete);

        public double GetAmount() =>
            Item.GetCount([new("C", PlayerItems.Current.ItemCount(id)), new("L", Player.Current.level)]);

        public Item GetItem() => new(Item.Data, GetAmount());
    }
}
