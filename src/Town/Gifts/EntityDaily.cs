namespace Tervik.Town.Gifts;

/// <summary>A chest with a gift for every day of a series. A day whose gift wasn't taken waits.</summary>
public class EntityDaily : EntityBase, IDailyChest
{
    const int ClickPriority = 10;

    /// <summary>Without it the chest never opens.</summary>
    [Designer] bool isUnlocked;
    [Designer] int minLevel = 1;
    [Designer] ItemDynamic[] bonusList = [];

    /// <summary>The day on which the first gift of the series was taken.</summary>
    DateTime? firstCollectDate;
    bool isCollected;

    public event Action? OnBeforeCollected;
    public event Action? OnCollected;
    public event Action? OnNewDay;

    /// <summary>How the chest looks while its gift waits, and after that.</summary>
    public Action? ShowReady { get; set; }

    /// <inheritdoc cref="ShowReady"/>
    public Action? ShowCollected { get; set; }

    /// <summary>Which day of the series it is, from 0.</summary>
    public int BonusPosition { get; private set; }
    public int MinLevel => minLevel;

    /// <summary>The gifts of all days.</summary>
    public virtual Item[] BonusList
    {
        get
        {
            Expression.Arg[] arguments = [new("L", Player.level), new("F", FriendsNetwork.Current?.Friends.Count ?? 0)];
            return Array.ConvertAll(bonusList, bonus => new Item(bonus.Data, Math.Round(bonus.GetCount(arguments))));
        }
    }

    public virtual bool IsUnlocked
    {
        get => isUnlocked && CurrentEntityState != EntityState.BROKEN && Player.Current.level >= minLevel;
        set
        {
            if (value == IsUnlocked)
                return;
            StateChange(value ? EntityState.NONE : EntityState.BROKEN);
            Refresh();
        }
    }

    /// <summary>Whether the gift of the day was taken. Setting it takes it.</summary>
    public bool IsCollected
    {
        get => isCollected;
        set
        {
            if (isCollected == value)
                return;
            isCollected = value;
            if (value)
                Collect();
            else
                ShowReady?.Invoke();
        }
    }

    public void DoCollect() => IsCollected = true;

    /// <summary>A new day has begun. The series begins again after its last day, or when it has taken too long.</summary>
    public void SkipToNextDay()
    {
        var days = bonusList.Length;
        if (isCollected)
            BonusPosition++;
        if (BonusPosition >= days || firstCollectDate is { } first && Clocks.DateTimeNow > first.AddDays(days))
            (BonusPosition, firstCollectDate) = (0, null);
        IsCollected = false;
        OnNewDay?.Invoke();
    }

    public void Refresh()
    {
        if (!ViewObject.IsAlive())
            return;
        Player.OnLevelUp -= OnLevelUp;
        if (IsUnlocked)
            (isCollected ? ShowCollected : ShowReady)?.Invoke();
        else if (Player.Current.level < minLevel)
            Player.OnLevelUp += OnLevelUp;
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        base.Destroy(isClearing, removeViewObject);
        Player.OnLevelUp -= OnLevelUp;
    }

    public override JsonObject? Serialize()
    {
        if (Player.Current.IsDateChangedNow)
            SkipToNextDay();
        var data = base.Serialize();
        if (data == null)
            return null;
        (data["cl"], data["b"]) = (isCollected, BonusPosition);
        if (firstCollectDate is { } first)
            data["dt"] = first.ToBinary();
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        (isCollected, BonusPosition) = (data.Get("cl", false), data.Get("b", 0));
        firstCollectDate = data?.ContainsKey("dt") ?? false ? DateTime.FromBinary(data.Get("dt", 0L)) : null;
        if (Player.Current.IsDateChanged)
            SkipToNextDay();
        if (data?.ContainsKey("fx") ?? false)
            IsUnlocked = true;
    }

    protected override void Init()
    {
        base.Init();
        GetData<ComponentMapObjectData>()?.IsClickableSet(this, true, ClickPriority);
        IsUnlocked = isUnlocked;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        if (Player.IsCurrent())
            Refresh();
    }

    void Collect()
    {
        OnBeforeCollected?.Invoke();
        if (BonusList.Get(BonusPosition) is { } bonus)
            PlayerItems.Current.AddItem(bonus, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Drop);
        firstCollectDate ??= Clocks.DateTimeNow.Date;
        OnCollected?.Invoke();
        ShowCollected?.Invoke();
    }

    void OnLevelUp(Player player) => Refresh();
}
