using System.Globalization;

namespace Tervik.SDK.VIPBonus;

/// <summary>Gives the player an item again and again, up to a number.</summary>
public sealed class BonusItem : VIP.Bonus
{
    static readonly Dictionary<int, List<BonusItem>> bonusTimers = [];

    /// <summary>In both formulas, L is the level of the bonus.</summary>
    [Designer] Expression maxCountExp = new("2+L");
    [Designer] Expression cooldownExp = new("3600/max(L,1)");

    Moment next = -1;

    static BonusItem() => Statics.OnReset(bonusTimers.Clear);

    [Designer] public ItemData? Item { get; private set; }

    /// <summary>The time of the game clock at which the next one comes; -1 for none.</summary>
    public long NextTimer { get => next; private set => next = value; }
    public int Cooldown { get; private set; }
    public int MaxCount { get; private set; }
    public double Count => Item == null ? 0 : PlayerItems.Current.ItemCount(Item.ID);

    public override Sprite? Icon => Item?.Icon;
    public override string Title => Item?.Name.Localize() ?? "";
    public override string Description => Item?.GetDecription(ItemDescription.Type.info) ?? "No item set";
    public override string ExtraDescription => Language.Get("BonusItem", Text(Level), Text(MaxCount), Text(Cooldown));

    /// <summary>When the next of an item comes and how long each takes, -1 for never. False when no bonus gives it.</summary>
    public static bool GetTimerInfo(int itemId, out long timer, out int cooldown)
    {
        (timer, cooldown) = (-1, -1);
        if (!bonusTimers.TryGetValue(itemId, out var bonuses))
            return false;
        timer = bonuses.Where(bonus => Delay.Queue.IsQueued(bonus)).Select(bonus => bonus.NextTimer).DefaultIfEmpty(-1).Min();
        cooldown = bonuses.Min(bonus => bonus.Cooldown);
        return true;
    }

    public override JsonObject Serialize() => new() { ["t"] = NextTimer };

    protected override void OnActivate(JsonObject? data)
    {
        if (Item == null)
            return;
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        CacheExpressions();
        // The clock may have been set back since.
        NextTimer = Math.Min(Moment.Saved(data.Get("t", -1L)), Clocks.time + Cooldown);
        bonusTimers.GetOrNew(Item.ID).AddOnce(this);
        if (Count < MaxCount)
        {
            var added = data == null ? MaxCount - Count : CountGrown();
            Add(added);
            Log.Info($"Added {added.ToString(CultureInfo.InvariantCulture)} items on load");
        }
        CheckCount();
    }

    protected override void OnDeactivate()
    {
        if (Item == null)
            return;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;
        Delay.RemoveQueue(this);
        if (bonusTimers.TryGetValue(Item.ID, out var bonuses) && bonuses.Remove(this) && bonuses.Count == 0)
            bonusTimers.Remove(Item.ID);
    }

    protected override void OnLevelChanged()
    {
        if (Item == null)
            return;
        CacheExpressions();
        CheckCount();
    }

    void CacheExpressions()
    {
        var level = new Expression.Arg("L", Level);
        MaxCount = maxCountExp.EvaluateToInt(level);
        // Without a pause it would never come to an end.
        Cooldown = Math.Max(1, cooldownExp.EvaluateToInt(level));
    }

    /// <summary>How many came while the game was closed.</summary>
    double CountGrown()
    {
        if (NextTimer <= 0)
            NextTimer = Clocks.time - 1;
        return Clocks.time < NextTimer ? 0 : Math.Min(MaxCount - Count, MathF.Floor((float)(Clocks.time - NextTimer) / Cooldown) + 1);
    }

    void OnItemsUpdate(int id, double count, SceneObject? source)
    {
        if (id == Item!.ID)
            CheckCount();
    }

    void CheckCount()
    {
        if (Count < MaxCount)
        {
            StartTimer();
            return;
        }
        NextTimer = -1;
        Delay.RemoveQueue(this);
    }

    void StartTimer()
    {
        if (Clocks.time >= NextTimer)
            NextTimer = Clocks.time + Cooldown;
        Delay.CallInQueueAt(Regenerate, this, NextTimer, null, Delay.Priority.Normal);
    }

    void Regenerate()
    {
        NextTimer += Cooldown;
        Add(1);
    }

    /// <summary>The inventory tells everybody of the change, this bonus too.</summary>
    void Add(double count) => PlayerItems.Current.AddItem(Item!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Hidden);

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
