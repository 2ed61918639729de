namespace Tervik.SDK;

/// <summary>What each level takes, what reaching the next one gives, and the rise itself.</summary>
public sealed partial class PlayerExperience : Asset
{
    /// <summary>Seconds from one gift to the next.</summary>
    const float GiftPause = 0.35f;

    static PlayerExperience? instance;

    /// <summary>The gifts of the levels that the player hasn't been told of yet.</summary>
    static PlayerItems.EffectStack? lastRewardStack;

    /// <summary>Gifts may hold experience, which must wait until the present rise is over.</summary>
    static bool isRising;

    static PlayerExperience() => Statics.OnReset(() =>
        (instance, currentLevelData, lastRewardStack, isRising, OnLevelUpConditionUpdated) = (null, null, null, false, null));

    /// <summary>Null while the registry doesn't list it.</summary>
    public static PlayerExperience Instance => (instance ??= DataManager.Get<PlayerExperience>())!;

    public static int Maxlevel => Instance?.MaxLevel ?? int.MaxValue;

    /// <summary>What holds at the player's level; null before the first load.</summary>
    public static LevelData? currentLevelData { get; private set; }

    /// <summary>Whether everything that the present level asks for besides experience is done.</summary>
    public static event Action<bool>? OnLevelUpConditionUpdated;

    [Designer(Min = 1)] public int MaxLevel { get; private set; } = 999;

    /// <summary>In the order of their levels.</summary>
    [Designer] LevelData[] levels = [new()];

    /// <summary>Whether the player rises by himself as soon as he can.</summary>
    [Designer] public bool AutomaticLevelUp { get; private set; } = true;

    /// <summary>Whether every level begins at 0, whatever was left over.</summary>
    [Designer] public bool ClearExtraExpOnLevelUp { get; private set; }

    /// <summary>What the player's level takes; -1 when nothing is known about it.</summary>
    public static double MaxExp => Instance?.GetLevelData(Player.Current.level, true)?.Experience ?? -1;

    /// <summary>What the player gets for leaving the present level.</summary>
    public static Reward[] CurrentLevelUpRewards => currentLevelData?.Rewards ?? [];

    public static Condition[] CurrentLevelUpConditions => currentLevelData?.Conditions ?? [];

    public static double ExpAtLevel(int level) => Instance?.GetLevelData(level, true)?.Experience ?? 0;

    /// <summary>What it takes from one level to another.</summary>
    public static double ExpBetweenLevels(int from, int to)
    {
        var sum = 0.0;
        for (var level = from; level < to; level++)
            sum += ExpAtLevel(level);
        return sum;
    }

    /// <summary>What a player gets for leaving a level.</summary>
    public static Reward[] RewardsAtLevel(int level) => Instance?.GetLevelData(level, true)?.Rewards ?? [];

    public static bool IsLevelUpAvailable() =>
        currentLevelData != null && Player.Current.level < Maxlevel && PlayerItems.Current.Experience.Count >= MaxExp
        && Array.TrueForAll(currentLevelData.Conditions, condition => condition.IsReady);

    /// <summary>Turns the experience that the player holds into levels, as many as it takes.</summary>
    public static bool TryIncreaseLevel()
    {
        if (isRising || !IsLevelUpAvailable())
            return false;
        isRising = true;
        try
        {
            while (Player.Current.level < Maxlevel && TryPay(MaxExp))
                Rise();
        }
        finally
        {
            isRising = false;
        }
        return true;
    }

    /// <summary>Called when the bar has shown a new level.</summary>
    public static void LevelUpAnimationFinished() => Player.OnLevelUpAnimationCall(Player.Current, Player.Current.level);

    /// <summary>Lets the gifts of the last levels fly one by one, all from one place if there is one.</summary>
    public static void ApplyRewardEffects(SceneObject? target)
    {
        if (lastRewardStack is not { } stack)
            return;
        lastRewardStack = null;
        for (var i = 0; i < stack.Stack.Count; i++)
        {
            stack.Stack[i].Object = target;
            PlayerItems.EffectDelayExecute(new() { Stack = { stack.Stack[i] } }, i * GiftPause);
        }
    }

    /// <param name="initExpressions">Whether to hand out a copy whose formulas count for this level.</param>
    public LevelData? GetLevelData(int level, bool initExpressions)
    {
        var data = Array.FindLast(levels, data => data?.Level <= level) ?? Array.Find(levels, data => data != null);
        return initExpressions ? data?.At(level) : data;
    }

    /// <summary>The level, and how far it lies above the first one for which the same rules hold.</summary>
    public static Expression.Arg[] GetExpressionArguments(int playerLevel, int blockLevel) =>
        [new("L", playerLevel), new("LL", playerLevel - blockLevel)];

    public void InitConditions(int level)
    {
        DeinitConditions();
        currentLevelData = GetLevelData(level, true);
        if (currentLevelData == null)
            return;
        foreach (var condition in currentLevelData.Conditions)
        {
            condition.Init(currentLevelData.Arguments);
            condition.OnUpdate += ConditionsUpdated;
        }
        ConditionsUpdated(null);
    }

    public void DeinitConditions()
    {
        foreach (var condition in CurrentLevelUpConditions)
        {
            condition.OnUpdate -= ConditionsUpdated;
            condition.Deinit();
        }
    }

    public override void OnLoad()
    {
        Player.OnBeforeLoad += PlayerDeinit;
        Player.OnLoaded += PlayerInit;
        if (!AutomaticLevelUp)
            return;
        Player.OnLoaded += ValidateExperience;
        PlayerItems.OnGlobalItemsUpdate += OnItemsModified;
    }

    /// <summary>Takes what a level costs. A level that costs nothing is never left.</summary>
    static bool TryPay(double price)
    {
        var held = PlayerItems.Current.Experience.Count;
        return price > 0 && held >= price
            && PlayerItems.Current.RemoveItem(Item.ExperienceID, Instance.ClearExtraExpOnLevelUp ? held : price, null, DisplayType.Hidden);
    }

    static void Rise()
    {
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(CurrentLevelUpRewards, null, ProcessMethod.NoCheck, DisplayType.Drop);
        var gifts = PlayerItems.EffectDelayEnd();
        gifts.Stack.AddRange(lastRewardStack?.Stack ?? []);
        lastRewardStack = gifts;
        var player = Player.Current;
        player.level++;
        if (!Instance.AutomaticLevelUp)
            LevelUpAnimationFinished();
        Instance.InitConditions(player.level);
    }

    static void ConditionsUpdated(Condition? condition)
    {
        if (currentLevelData != null)
            OnLevelUpConditionUpdated.Execute(Array.TrueForAll(currentLevelData.Conditions, one => one.IsReady));
        else if (condition != null)
            condition.OnUpdate -= ConditionsUpdated;
    }

    void PlayerDeinit(Player player, bool isFirstLoad)
    {
        if (!player.IsCurrent())
            return;
        DeinitConditions();
        currentLevelData = null;
    }

    void PlayerInit(Player player, bool isFirstLoad)
    {
        if (player.IsCurrent())
            InitConditions(player.level);
    }

    static void ValidateExperience(Player player, bool isFirstLoad)
    {
        if (player.IsCurrent())
            TryIncreaseLevel();
    }

    static void OnItemsModified(int id, double count, SceneObject? source)
    {
        if (count > 0 && id == Item.ExperienceID)
            TryIncreaseLevel();
    }
}
