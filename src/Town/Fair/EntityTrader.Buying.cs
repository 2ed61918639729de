namespace Tervik.Town.Fair;

// What the player can buy here.
partial class EntityTrader
{
    /// <summary>The id of the generator whose orders name the goods.</summary>
    [Designer] int StockGenerator;

    /// <summary>When there are new goods every day.</summary>
    [Designer] public int[] RestockHours { get; private set; } = [];

    /// <summary>How many kinds of goods there are, for the player's level L and F friends.</summary>
    [Designer] Expression buyItems = new("2 + L * 0.25");

    /// <summary>How many times their worth they cost.</summary>
    [Designer] FloatPair buyKoef = new(1, 1.2f);

    /// <summary>What new goods at once cost, in gems.</summary>
    [Designer] public int RestockPrice { get; private set; } = 5;

    /// <summary>What room for more goods costs, in gems, when C were bought.</summary>
    [Designer] Expression buyPaidSlotPrice = new("C * 2 + 1");
    [Designer] public int BuyPaidSlotCount { get; private set; }

    public List<ItemFlagged> Items { get; private set; } = [];

    public TaskData? Generator => TaskDatabase.Instance?[StockGenerator];

    /// <summary>Whether the next save brings new goods.</summary>
    public bool IsRestockDue => Array.Exists(RestockHours, Player.IsTimeReachedNow);

    public int BuyItems => buyItems.EvaluateToInt(new("L", Player.level), new Expression.Arg("F", FriendsNetwork.Current?.Friends.Count ?? 0)) + BuyPaidSlotCount;
    public Item BuySlotPrice => new(Item.Gem, buyPaidSlotPrice.EvaluateToInt(new Expression.Arg("C", BuyPaidSlotCount)));

    public int BuySpeedupPrice() => RestockPrice;

    public Item GetBuyPrice(ItemFlagged _item) => _item.PriceItem();

    /// <summary>Fills the stall, first with what was asked for.</summary>
    public void GenerateItems(bool _clearExisting)
    {
        if (_clearExisting)
            Items.Clear();
        var (size, requested) = (BuyItems, ItemRequested == null ? 0 : RequestGetCount.GetByItem(ItemRequested, 1));
        while (Items.Count < size)
        {
            var isRequest = requested >= 1;
            if ((isRequest ? Generator?.Generate(ItemRequested) : NextOrder()) is not { Tasks.Count: > 0 } order)
            {
                Log.Error(isRequest ? $"Failed to generate request for item: {ItemRequested!.Name}" : $"{name} has nothing to sell");
                if (!isRequest)
                    break;
                requested = 0;
                continue;
            }
            foreach (var task in order.Tasks)
            {
                if (Items.Count >= size || isRequest && requested-- < 0)
                    break;
                var item = new ItemFlagged(task);
                item.Init(this);
                Items.Add(item);
            }
        }
        ItemRequested = null;
    }

    public Result CanBuy(ItemFlagged _item) =>
        _item.IsBought || !Items.Exists(_item.IsSameType) ? Result.NotInTheList
        : !Inventory.CanAddItems([_item], ProcessMethod.Reject) ? Result.NotEnoughSpace
        : !Inventory.CanRemoveItem(GetBuyPrice(_item)) ? Result.NotEnoughMoney
        : Result.Success;

    /// <summary>Hands the goods over, unless something is in the way.</summary>
    /// <param name="_forced">Whether they are paid for already.</param>
    /// <param name="_object">From where they fly to the player; the stall when not given.</param>
    public bool Buy(ItemFlagged _item, bool _forced, SceneObject? _object)
    {
        var result = _forced ? Result.Success : CanBuy(_item);
        if (result == Result.NotEnoughSpace)
            Inventory.StorageRequestUpgrade([_item]);
        if (result == Result.NotEnoughMoney)
            Payment.Pay(GetBuyPrice(_item), () => Buy(_item, true, _object), null, ViewGameObject);
        if (result != Result.Success)
            return false;
        _object ??= ViewGameObject;
        if (!_forced)
            Inventory.RemoveItem(GetBuyPrice(_item), _object, DisplayType.Normal);
        Inventory.AddItem(_item, _object, ProcessMethod.NoCheck, DisplayType.Normal);
        _item.IsBought = true;
        OnBought?.Invoke(_item);
        return true;
    }

    public void BuyStockSlot() => Payment.Pay(BuySlotPrice, () =>
    {
        BuyPaidSlotCount++;
        GenerateItems(false);
    }, null, ViewGameObject);

    /// <summary>Has new goods brought at once.</summary>
    public void BuySpeedup() => Payment.Pay(new Item(Item.Gem, RestockPrice), () => GenerateItems(true), null, ViewGameObject);

    /// <summary>An order that nobody has to fill.</summary>
    QuestInfo? NextOrder()
    {
        var book = Player.Tasks()!;
        var order = book.AddQuest(Generator);
        book.QuestComplete(order, silent: false);
        return order;
    }
}
