namespace Tervik.Town.Fair;

// What the player can ask for: one kind of goods among the next, or a searcher who looks for it elsewhere.
partial class EntityTrader
{
    /// <summary>What the first, the second and each further wish of a day costs.</summary>
    [Designer] ItemLight[] RequestPrices = [];

    /// <summary>How many times a wish is among the next goods. What isn't named can't be asked for.</summary>
    [Designer] CountByTag RequestGetCount = new();

    [Designer] public HirePrice[] HirePrices { get; private set; } = [];

    /// <summary>The pause between two searches, in seconds.</summary>
    [Designer] int SearchTimeout = 3600;

    /// <summary>The least and the most that each find of a search has.</summary>
    [Designer] IntPair[] searchItemCount = [];

    /// <summary>How many times that it is, for an item's price P.</summary>
    [Designer] Expression searchItemCountKoef = new("min(5, max(1, 5 - (P - 11) * 0.1))");

    /// <summary>How many times their worth finds cost.</summary>
    [Designer] FloatPair foundItemPrices = new(2, 2.5f);

    int requestsMade;

    /// <summary>Nothing raises it any more, but saved towns may have it.</summary>
    int promoteTimes;

    /// <summary>What the player wants to see among the next goods.</summary>
    public ItemData? ItemRequested { get; set; }

    public Moment ContractEndTime { get; private set; }
    public Moment NextSearchTime { get; private set; }
    public ItemFlagged[]? FoundItems { get; private set; }

    public bool IsHired => ContractEndTime > Clocks.time;
    public bool IsSearchAvailable => NextSearchTime < Clocks.time;

    /// <summary>What a wish costs now; null when there is one, which can be changed freely.</summary>
    public Item? GetRequestPrice() => ItemRequested != null || RequestPrices.Length == 0 ? null : RequestPrices[Math.Min(requestsMade, RequestPrices.Length - 1)];

    /// <summary>Asks for an item. False when it can't be had, or the player can't pay for it at once.</summary>
    public bool Request(ItemData _item)
    {
        if (RequestGetCount.GetByItem(_item, 0) <= 0)
        {
            SoaringText.Show(Language.Get("cantrequest", _item.Name.CapitalLocalize()), 1);
            return false;
        }
        if (RequestPrices.Length == 0)
        {
            Log.Error($"{name} has no price for wishes");
            return false;
        }
        if (GetRequestPrice() is not { } price)
        {
            ItemRequested = _item;
            return true;
        }
        var canPay = Inventory.CanRemoveItem(price);
        Payment.Pay(price, () =>
        {
            requestsMade++;
            ItemRequested = _item;
        }, null, ViewGameObject);
        return canPay;
    }

    /// <summary>Hires the searcher, or keeps him longer.</summary>
    public void Hire(HirePrice _contract) => Payment.Pay(_contract.Price.AsItem, () =>
    {
        ContractEndTime = Math.Max(ContractEndTime, Clocks.time) + _contract.Hours * 3600L;
        OnHired?.Invoke();
    }, null, ViewGameObject);

    /// <summary>Has the searcher look for an item. Of what he finds the player can buy one.</summary>
    public ItemFlagged[]? Search(ItemData _item)
    {
        if (!IsHired || !IsSearchAvailable)
            return null;
        var factor = (float)searchItemCountKoef.Evaluate(new Expression.Arg("P", _item.BasicPrice));
        FoundItems = Array.ConvertAll(searchItemCount, range =>
            new ItemFlagged(_item, MathF.Round(Chance.Range(range.Left, range.Right + 1) * factor)) { PriceKoef = foundItemPrices.GetRandom() });
        NextSearchTime = Clocks.time + SearchTimeout;
        return FoundItems;
    }

    public void BuyHired(ItemFlagged _item)
    {
        if (!Inventory.CanAddItems([_item], ProcessMethod.Reject))
        {
            Inventory.StorageRequestUpgrade([_item]);
            return;
        }
        Payment.Pay(GetBuyPrice(_item), () =>
        {
            Inventory.AddItem(_item, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
            FoundItems = null;
        }, null, ViewGameObject);
    }
}
