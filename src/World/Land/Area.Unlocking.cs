namespace Tervik.SDK.World.Areas;

// How land is bought, cleared and opened.
public partial class Area
{
    static HashSet<Area>? validateUnlockList;

    bool? unlocked;
    Moment unlockFinishTime;

    static Area() => Statics.OnReset(() =>
    {
        (OnTimerBegin, OnTimerEnd, OnGlobalUnlocked, OnZoneUnlock) = (null, null, null, null);
        validateUnlockList = null;
    });

    /// <summary>The clearing of an area has begun, or takes another time now.</summary>
    public static event Action<Area>? OnTimerBegin;

    /// <summary>An area has been cleared and waits for the player to open it.</summary>
    public static event Action<Area>? OnTimerEnd;

    /// <summary>Raised for every area whenever its status is applied, after <see cref="OnUnlocked"/>.</summary>
    public static event Action<Area, bool>? OnGlobalUnlocked;

    /// <summary>The player has opened an area.</summary>
    public static event Action<Area>? OnZoneUnlock;

    /// <summary>Whether the clearing goes on.</summary>
    public event Action<bool>? OnTimerStatus;

    /// <summary>Raised with the status whenever it is applied.</summary>
    public event Action<bool>? OnUnlocked;

    public bool IsClickable { get; private set; }

    /// <summary>How many seconds the clearing was to take when it began.</summary>
    public int UnlockTimeCashed { get; private set; }

    /// <summary>How much land had been bought when its clearing began, which decides about the reward; null when nobody is at it.</summary>
    public int? BoughtBefore { get; private set; }

    public bool Unlocked
    {
        get => unlocked ?? false;
        set
        {
            if (unlocked == value)
                return;
            unlocked = value;
            if (validateUnlockList != null)
            {
                validateUnlockList.Add(this);
                return;
            }
            ApplyUnlockStatus();
            foreach (var neighbour in Neighbours)
                neighbour.ApplyUnlockStatus();
        }
    }

    /// <summary>When it will be cleared, by the game's clock. 0 when nobody is at it; a past time while it waits for the player.</summary>
    public long UnlockFinishTime
    {
        get => unlockFinishTime;
        set
        {
            unlockFinishTime = value;
            StopRoutines();
            if (!IsClearing)
                return;
            OnTimerBegin?.Invoke(this);
            OnTimerStatus?.Invoke(true);
            this.StartCoroutineSafe(WaitForTimer());
        }
    }

    public bool IsClearing => unlockFinishTime > Clocks.time;

    /// <summary>Whether the player can buy it now.</summary>
    public bool EnabledForOpen =>
        !Unlocked && unlockFinishTime == 0 && Player.Active == Player.Current && (Player.Current?.level ?? 0) >= Level && Neighbours.Any(neighbour => neighbour.Unlocked);

    /// <summary>Holds back what follows from changes until <see cref="UnlockingEnd"/>.</summary>
    public static void UnlockingBegin() => validateUnlockList ??= [];

    public static void UnlockingEnd()
    {
        foreach (var area in validateUnlockList ?? [])
            area.ApplyUnlockStatus();
        validateUnlockList = null;
    }

    public void ApplyUnlockStatus()
    {
        IsClickable = !Unlocked && EnabledForClick || EnabledForOpen;
        AreaManager.Instance.ApplyUnlockStatus(this);
        OnUnlocked?.Invoke(Unlocked);
        ApplyToEntities();
        OnGlobalUnlocked?.Invoke(this, Unlocked);
    }

    /// <summary>Asks for the price, and opens what has been cleared. False when there is nothing to do yet or any more.</summary>
    public bool TryUnlock()
    {
        if (Unlocked || IsClearing)
            return false;
        if (unlockFinishTime > 0)
            Open();
        else
            Payment.Pay(Price, BeginClearing, null, SceneObject);
        return true;
    }

    public bool DoUnlock() => TryUnlock();

    /// <summary>Ends the clearing for gems.</summary>
    public void SpeedUp()
    {
        if (!IsClearing)
            return;
        var price = new Item(Item.Gem, GamePricing.SpeedUpPrice((int)(unlockFinishTime - Clocks.time)));
        Payment.Pay(price, EndClearing, null, AreaManager.Instance.SceneObject);
    }

    /// <summary>Takes some time off the clearing, for a tap. Returns when it ends now.</summary>
    public long SpeedUpTapTap()
    {
        if (!IsClearing)
            return unlockFinishTime;
        UnlockFinishTime = Math.Max(Clocks.time, unlockFinishTime - GamePricing.TapSpeedUpTime(UnlockTime));
        if (!IsClearing)
            EndClearing();
        return unlockFinishTime;
    }

    void BeginClearing()
    {
        var time = UnlockTime;
        if (time < 1)
        {
            Open();
            return;
        }
        (UnlockTimeCashed, BoughtBefore) = (time, AreaManager.Instance.CountBought(this));
        UnlockFinishTime = Clocks.time + time;
    }

    void EndClearing()
    {
        UnlockFinishTime = Clocks.time;
        AreaManager.ShowHighlight(null);
        TellTimerEnd();
    }

    void Open()
    {
        UnlockFinishTime = 0;
        Unlocked = true;
        GiveReward();
        AreaManager.ShowHighlight(null);
        Effects.Play(Center, "Puff");
    }

    void GiveReward()
    {
        PlayerItems.Current.AddItems(Reward, SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        BoughtBefore = null;
        OnZoneUnlock?.Invoke(this);
    }

    /// <summary>What designers placed here can be used only on open land.</summary>
    void ApplyToEntities()
    {
        if (PlayerEntities.Active is not { } town)
            return;
        foreach (var id in OwnedEntities)
        {
            if (town.GetEntityByID(id)?.GetData<ComponentMapObjectData>() is not { } thing)
                continue;
            thing.IsClickableSet(this, Unlocked, 1);
            if (Mode == AreaMode.Frozen)
                thing.IsDraggable = false;
        }
    }

    void TellTimerEnd()
    {
        OnTimerStatus?.Invoke(false);
        OnTimerEnd?.Invoke(this);
    }

    IEnumerator WaitForTimer()
    {
        yield return null;
        var second = Wait.Seconds(1);
        while (IsClearing)
            yield return second;
        TellTimerEnd();
    }
}
