namespace Tervik.Town.Bank;

/// <summary>A page of the bank with a tab of its own.</summary>
public sealed class BankPage
{
    /// <summary>The bundles that name it stand here.</summary>
    [Designer] public string pageName { get; private set; } = "";

    [Designer] public StringLocale titleLocaleKey { get; private set; } = new();

    /// <summary>Whoever lacks this item is led here.</summary>
    [Designer] public ItemData item { get; private set; } = null!;

    public int itemId => item.ID;

    [Designer] public TabItem button { get; private set; } = null!;
    [Designer] public Sprite? icon { get; private set; }

    /// <summary>What needs no real money.</summary>
    [Designer] public List<BankExchange> Exchanges { get; private set; } = [];
}

/// <summary>Items for other items.</summary>
public sealed class BankExchange
{
    [Designer] public Item Price { get; private set; } = null!;
    [Designer] public Item Item { get; private set; } = null!;

    /// <summary>Shows how much it is; without it the item itself is seen.</summary>
    [Designer] Sprite? icon;

    public Sprite? Icon => icon ?? Item.Icon;
}
