namespace Tervik.Town.Fair;

/// <summary>
/// The stall of the fair. Its trader sells what is short, and drives away with what the player has too much of; the coins for that he brings back.
/// </summary>
public sealed partial class EntityTrader : EntityUnlockable
{
    Routine? routine;
    Moment available;

    static EntityTrader() => Statics.OnReset(() => Sold = null);

    /// <summary>Goods went with the trader: the item, and how many.</summary>
    public static event Action<int, double>? Sold;

    /// <summary>The trader has set out to sell.</summary>
    public event Action? OnSend;

    /// <summary>The trader is at his stall.</summary>
    public event Action? OnAvailable;

    /// <summary>What is being sold has changed.</summary>
    public event Action? OnItemUpdate;
    public event Action<Item>? OnRewardReady;
    public event Action<Item>? OnGotReward;
    public event Action<ItemFlagged>? OnBought;
    public event Action? OnHired;

    /// <summary>With what the trader comes and goes. Without it he never leaves.</summary>
    public Vehicle? Vehicle { get => field.OrNull(); private set; }

    /// <summary>When the trader is back, and how many seconds he stays away altogether.</summary>
    public DateTime NextAvailable { get => new(available * TimeSpan.TicksPerSecond); private set => available = Clocks.ToTime(value); }

    /// <inheritdoc cref="NextAvailable"/>
    public int NextAvailableDuration { get; private set; }

    public bool IsAvailable => Vehicle is not { Available: false };

    /// <summary>Whether everything is sold and the trader is here for more.</summary>
    public bool IsSold => !IsWaiting && IsAvailable;

    bool IsWaiting => available > Clocks.time;

    PlayerItems Inventory => Player.Items()!;

    public override IEnumerable<string> FindMistakes(EntityData definition) =>
        RequestGetCount.Values.Length > 0 && RequestPrices.Length == 0 ? ["a trader who grants wishes needs \"requestPrices\""] : [];

    /// <summary>Lets the trader be where he has to be now.</summary>
    public void TryCall()
    {
        if (!IsRepaired)
        {
            Vehicle?.Send();
            return;
        }
        if (IsWaiting)
        {
            StartTimer();
            return;
        }
        if (Items.Count == 0)
            GenerateItems(true);
        CallBack();
    }

    /// <summary>Watches the sale, unless somebody does already.</summary>
    public void StartTimer()
    {
        if (routine is { IsRunning: true } || SellAsPack && !IsWaiting)
            return;
        routine = Player.Run(SellAsPack ? WaitForAll() : WaitForEach());
    }

    public void OnReturn() => OnAvailable?.Invoke();

    /// <summary>A new level brings more goods and more room.</summary>
    public void Refresh(Player _player)
    {
        if (_player != Player || !IsRepaired)
            return;
        GenerateItems(false);
        RefreshSellingSlots();
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        Player.OnLevelUp -= Refresh;
        Player.StopCoroutine(ref routine);
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        Player.OnLevelUp += Refresh;
        if (!IsRepaired || Items.Count > 0)
            return;
        GenerateItems(true);
        RefreshSellingSlots();
    }

    protected override void OnUnlocked()
    {
        base.OnUnlocked();
        GenerateItems(false);
        RefreshSellingSlots();
        TryCall();
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        Vehicle = GetViewComponentInChildren<Vehicle>();
        Vehicle?.OnReturnEvent += OnReturn;
        // Nobody waits for his arrival each time the game starts.
        if (IsRepaired && !IsWaiting)
            Vehicle?.SummonInstant();
    }

    void CallBack()
    {
        if (IsAvailable)
            OnAvailable?.Invoke();
        else
            Vehicle!.Summon();
    }

    IEnumerator WaitForAll()
    {
        var second = Wait.Seconds(1);
        while (IsWaiting)
            yield return second;
        EndWait();
    }

    IEnumerator WaitForEach()
    {
        var second = Wait.Seconds(1);
        var previous = Clocks.time;
        for (var isAnySelling = true; isAnySelling;)
        {
            isAnySelling = false;
            for (var i = itemsSelling.Length - 1; i >= 0; i--)
                if (itemsSelling[i] is { TimerStarted: true } item)
                    if (!item.TimerReached)
                        isAnySelling = true;
                    else if (item.Time > previous)
                        OnRewardReady?.Invoke(item);
            previous = Clocks.time;
            yield return second;
        }
        EndWait();
    }

    void EndWait()
    {
        routine = null;
        CallBack();
        OnItemUpdate?.Invoke();
    }
}
