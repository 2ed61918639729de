namespace Tervik.Town.Friends;

/// <summary>In the town of every friend a gift lies about, once a day. It also remembers who has given his today.</summary>
public sealed class FriendReward : PlayerStored<FriendReward>, IChecked
{
    /// <summary>What a gift may hold.</summary>
    public sealed class ItemPack
    {
        [Designer] public List<Item> Rewards { get; private set; } = [];
    }

    /// <summary>Somebody whose gift was taken.</summary>
    public sealed record RewardInfo(string PlayerID);

    public const string NameShort = "frew";
    public const string NameFull = "Friend Reward";

    /// <summary>Seconds until what it held flies out, and until the friend hears of it.</summary>
    const float EffectDelay = 1.5f, PostDelay = 2;

    readonly List<RewardInfo> collectInfo = [];

    /// <summary>How many coins came out of gifts today.</summary>
    double coinCollected;

    ClickerObject? existing;

    /// <summary>Whether the next town that is there may get a gift.</summary>
    bool IsReady = true;

    /// <summary>For a load in the middle of a run: whether a new day has begun since the last save, also one during a visit.</summary>
    bool? isNewDay;

    [Designer] ClickerObject? Prefab;
    [Designer] List<ItemPack> Packs = [];

    /// <summary>How many coins gifts give in a day, for the player's level L.</summary>
    [Designer] Expression CoinLimit = new("50 + L * 25");

    static FriendReward() => Statics.OnReset(() => OnGiftTaken = null);

    /// <summary>What was in it, whose it was, and the gift itself.</summary>
    public static event Action<Item[], string, ClickerObject>? OnGiftTaken;

    public static FriendReward Instance => Current;

    /// <summary>How many friends have given theirs today.</summary>
    public int TotalRewardsCollected() => collectInfo.Count;

    public bool CanCollectReward(string? id) => !string.IsNullOrEmpty(id) && !collectInfo.Exists(taken => taken.PlayerID == id);

    /// <summary>Gifts are taken while another town is shown.</summary>
    public override bool CanSave() => true;

    /// <summary>On every new day.</summary>
    public override bool CanBeEmpty => true;

    public override JsonObject? Serialize()
    {
        if (Player.IsDateChangedNow || collectInfo.Count == 0)
        {
            Clear();
            return null;
        }
        return new() { ["l"] = new JsonArray([.. collectInfo.Select(taken => new JsonObject { ["id"] = taken.PlayerID })]), ["c"] = coinCollected };
    }

    public override void Deserialize(JsonObject? data)
    {
        Clear();
        if (isNewDay ?? Player.IsDateChanged)
            return;
        foreach (var taken in data.Get<JsonArray>("l")?.OfType<JsonObject>() ?? [])
            collectInfo.Add(new(taken.Get("id", "")));
        coinCollected = data.Get("c", 0);
    }

    protected override void OnWake()
    {
        Player.OnBeforeLoad += OnBeforeLoad;
        Player.OnAfterLoaded += OnAfterLoaded;
        PlayerEntities.OnLoaded += OnTownReady;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Player.OnBeforeLoad -= OnBeforeLoad;
        Player.OnAfterLoaded -= OnAfterLoaded;
        PlayerEntities.OnLoaded -= OnTownReady;
    }

    void Clear()
    {
        collectInfo.Clear();
        coinCollected = 0;
    }

    void OnBeforeLoad(Player player, bool isFirst)
    {
        if (player == Player && !isFirst)
            isNewDay = player.IsDateChangedNow;
    }

    void OnAfterLoaded(Player player, bool isFirst)
    {
        if (!Player.IsCurrent())
            return;
        IsReady = true;
        // A small town was there before.
        if (!PlayerEntities.Loading)
            OnTownReady(PlayerEntities.Active);
    }

    void OnTownReady(PlayerEntities town)
    {
        if (!IsReady || !Player.IsCurrent())
            return;
        IsReady = false;
        if (existing.IsAlive())
            existing.SceneObject.Destroy();
        existing = null;
        if (Player.Active.IsCurrent() || Prefab == null || Packs.Count == 0 || !CanCollectReward(Player.Active.UserId))
            return;
        var gift = existing = Prefab.SceneObject.Copy().Get<ClickerObject>()!;
        gift.Transform.Position = AreaManager.GetVisiblePoint();
        gift.ClickableForOtherPlayer = true;
        gift.OnCollectThis += () => Take(gift);
    }

    void Take(ClickerObject gift)
    {
        var friend = Player.Active.UserId;
        Item[] items = [.. Chance.Pick(Packs).Rewards.Select(item => new Item(item))];
        LimitCoins(items);
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(items, gift.SceneObject, ProcessMethod.NoCheck, DisplayType.Drop);
        PlayerItems.EffectDelayExecute(PlayerItems.EffectDelayEnd(), EffectDelay);
        collectInfo.Add(new(friend));
        OnGiftTaken?.Invoke(items, friend, gift);
        Delay.CallIn(() => SocialManager.PostTo(friend, "friendRewardName", "friendRewardCaption", "friendRewardDescription"), PostDelay);
    }

    void LimitCoins(Item[] items)
    {
        var limit = Math.Round(CoinLimit.Evaluate(new Expression.Arg("L", Player.level)));
        foreach (var coins in items.Reverse().Where(item => item.id == Item.CoinID))
        {
            coins.Count = Math.Min(coins.Count, Math.Max(0, limit - coinCollected));
            coinCollected += coins.Count;
        }
    }

    IEnumerable<string> IChecked.FindMistakes() => Prefab != null && Packs.Count == 0 ? ["gifts need \"packs\" to choose from"] : [];
}
