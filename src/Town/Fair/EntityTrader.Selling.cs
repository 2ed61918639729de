namespace Tervik.Town.Fair;

// What the player can sell here.
partial class EntityTrader
{
    /// <summary>How many kinds of goods fit on the cart, for the player's level L.</summary>
    [Designer] Expression maxSellItems = new("4");

    /// <summary>Whether the trader leaves when the player sends him, with everything at once, or with the first thing that is loaded.</summary>
    [Designer] public bool SellAsPack { get; private set; } = true;

    /// <summary>Gems for each kind that is still being sold. Below 1 it depends on the time that is left.</summary>
    [Designer] int sellSpeedUpPrice = -1;

    /// <summary>The part of their worth that goods bring.</summary>
    [Designer] float sellKoef = 0.9f;

    /// <summary>What room for another kind of goods costs, in gems, when C were bought.</summary>
    [Designer] Expression sellPaidSlotPrice = new("C * 2 + 1");
    [Designer] public int SellPaidSlotCount { get; private set; }

    /// <summary>The seconds that it takes to sell goods worth p, for the player's level l, and those that are left when that was sped up.</summary>
    [Designer] Expression WaitTime = new("round(p / (1 + 0.1 * l)) * 30");
    [Designer] Expression SpeedupWaitTime = new("0");

    /// <summary>The most of an item that is taken at once, without and with a subscription. What isn't named can't be sold.</summary>
    [Designer] RangeByTag MaxSellCount = new();

    ItemTimed?[] itemsSelling = [];

    /// <summary>When everything is sold that was loaded since the trader left.</summary>
    Moment SaleTime;

    public int MaxSellItems => maxSellItems.EvaluateToInt(new Expression.Arg("L", Player.level)) + SellPaidSlotCount;
    public Item SellSlotPrice => new(Item.Gem, sellPaidSlotPrice.EvaluateToInt(new Expression.Arg("C", SellPaidSlotCount)));

    /// <summary>Whether coins wait to be taken.</summary>
    public bool IsPendingReward => Array.Exists(itemsSelling, item => item is { TimerReached: true });

    /// <summary>Room that is taken stays, also when there would be less by now.</summary>
    public void RefreshSellingSlots() => Array.Resize(ref itemsSelling, Math.Max(MaxSellItems, 1 + Array.FindLastIndex(itemsSelling, item => item is { TimerStarted: true })));

    /// <summary>Puts goods on the cart, or takes them off it. The player has them until the trader leaves.</summary>
    public void SellingLoad(int _slot, Item? _item)
    {
        // What is being sold, or waits to be paid for, can't be taken back.
        if (!itemsSelling.IsInRange(_slot) || itemsSelling[_slot] is { TimerStarted: true } || !CanSell(_item))
            return;
        itemsSelling[_slot] = _item is { Count: > 0 } ? new(_item) : null;
        if (itemsSelling[_slot] != null && !SellAsPack)
            Sell(false);
    }

    public ItemTimed? SellingGetItem(int _slot) => itemsSelling.Get(_slot);

    /// <summary>The last place with goods of this kind; -1 for none.</summary>
    public int SellingGetSlot(Item _item) => Array.FindLastIndex(itemsSelling, item => item?.IsSameType(_item) ?? false);

    /// <summary>What is loaded and still here.</summary>
    public List<ItemTimed> GetItemsSelling() => [.. itemsSelling.OfType<ItemTimed>().Where(item => !item.TimerStarted)];

    /// <summary>What the trader has with him.</summary>
    public List<ItemTimed> GetItemsBeeingSold() => [.. itemsSelling.OfType<ItemTimed>().Where(item => item is { TimerStarted: true, TimerReached: false })];

    public bool CanSell(Item? _item) => _item is null || Inventory.CanRemoveItem(_item);

    /// <summary>Whether there is something to sell, and the player still has all of it.</summary>
    public bool CanSell() => Loaded is { Count: > 0 } loaded && Inventory.CanRemoveItems(loaded);

    /// <summary>Sends the trader off with what is loaded. What the player lacks by now he may buy.</summary>
    public bool Sell(bool _forced) => Sell(_forced, () => Sell(false, Unload));

    public int GetWaitTime(Item?[] _items) => GetWaitTime(WaitTime, _items);

    public int GetWaitTime(Expression _exp, Item?[] _items) =>
        _exp.EvaluateToInt(new("p", _items.OfType<Item>().Sum(item => Worth(item, 1))), new Expression.Arg("l", Player.level));

    public int GetMaxSellCount(ItemData? _item)
    {
        if (_item == null || ValueByTag.GetByItem(MaxSellCount.Values, _item) is not { Value: var most })
            return 0;
        // Who has more than there is room for may get rid of all of it.
        var held = Inventory.ItemCount(_item.ID);
        return Inventory.GetStorage(_item.ID) is { Unlimited: false } storage && storage.Size.Value < held ? (int)held
            : VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion) ? most.Right : most.Left;
    }

    public Item GetSellPrice(Item _item) => new(Item.Coin, Math.Max(Math.Round(Worth(_item, sellKoef)), _item.Count));

    public double SellSpeedUpPrice() => sellSpeedUpPrice < 1
        ? GamePricing.SpeedUpPrice((int)Math.Max(0, Clocks.ToTime(NextAvailable) - Clocks.time))
        : sellSpeedUpPrice * GetItemsBeeingSold().Count;

    /// <summary>Lets the player pay for an earlier end of the sale.</summary>
    /// <param name="_forceInstant">Whether it ends at once.</param>
    public void SellSpeedup(bool _forceInstant)
    {
        if (!IsWaiting)
            return;
        Payment.Pay(new Item(Item.Gem, SellSpeedUpPrice()), () =>
        {
            foreach (var item in itemsSelling)
                if (item is { TimerStarted: true })
                    item.Time = Clocks.time + (_forceInstant ? 0 : GetWaitTime(SpeedupWaitTime, [item]));
            OnItemUpdate?.Invoke();
            RefreshAvailableTime();
        }, null, ViewGameObject);
    }

    public void RefreshAvailableTime() =>
        NextAvailable = Clocks.DateTimeNow.AddSeconds(Math.Max(0, itemsSelling.Max(item => item is { TimerStarted: true } ? item.Time - Clocks.time : 0)));

    public void BuySellSlot() => Payment.Pay(SellSlotPrice, () =>
    {
        SellPaidSlotCount++;
        RefreshSellingSlots();
    }, null, ViewGameObject);

    /// <summary>Hands over the coins for one kind of goods. False when there is no room for them.</summary>
    public bool GetReward(int _slot)
    {
        if (SellingGetItem(_slot) is not { TimerReached: true } item)
            return true;
        if (!Inventory.AddItem(GetSellPrice(item), ViewGameObject, ProcessMethod.Reject, DisplayType.Normal))
            return false;
        itemsSelling[_slot] = null;
        OnGotReward?.Invoke(item);
        return true;
    }

    /// <summary>The same for all of them. True if any call was.</summary>
    public bool GetReward()
    {
        var isAny = false;
        for (var i = 0; i < itemsSelling.Length; i++)
            isAny |= GetReward(i);
        return isAny;
    }

    /// <summary>What is loaded, every kind once.</summary>
    List<Item> Loaded => PlayerItems.AddItemsToListWithoutDuplicates(GetItemsSelling(), new List<Item>());

    /// <summary>Never less than a coin for each.</summary>
    static double Worth(Item item, float part) => Math.Max((item.Data?.BasicPrice ?? 0) * part * item.Count, item.Count);

    void Unload() => itemsSelling = Array.ConvertAll(itemsSelling, item => item is { TimerStarted: false } ? null : item);

    /// <param name="onBought">What to do when the player has bought what he lacked.</param>
    bool Sell(bool isForced, Action onBought)
    {
        if (!isForced && !CanSell())
        {
            if (Loaded is { Count: > 0 } loaded)
                Payment.PurchaseShortage(loaded, onBought, Unload, ViewGameObject, showBuyDialog: true);
            return false;
        }
        foreach (var item in GetItemsSelling())
        {
            Inventory.RemoveItem(item, ViewGameObject, DisplayType.Normal);
            Sold?.Invoke(item.id, item.Count);
        }
        SetTimes();
        Vehicle?.Send();
        OnSend?.Invoke();
        StartTimer();
        return true;
    }

    void SetTimes()
    {
        List<ItemTimed> all = [.. itemsSelling.OfType<ItemTimed>()];
        // What is loaded later goes with what has left.
        if (SellAsPack || all.Count == 1)
        {
            NextAvailableDuration = GetWaitTime([.. all]);
            NextAvailable = Clocks.DateTimeNow.AddSeconds(NextAvailableDuration);
            SaleTime = Clocks.time + NextAvailableDuration;
        }
        else if (SaleTime == 0 && all.Count > 0)
            SaleTime = all[0].Time;
        foreach (var item in GetItemsSelling())
            item.Time = SaleTime;
    }
}
