namespace Tervik.SDK;

/// <summary>
/// The paid advantages of the player. Bundles of the bank raise the levels of boosters, and each booster switches on
/// bonuses for as long as its level is above 0.
/// </summary>
public sealed partial class VIP : Asset, IChecked
{
    public enum BoosterType
    {
        None = -1,
        Multitool,
        Fertilizer,
        Subscribtion,
        DoubleBoardReward,
        UnlimitedStorage,
        UnlimitedSilos,
        FreeSeeds,
        ReduceRecipeTime,
        IncreaseBoardReward,
        ReduceAnimalTime,
        ReduceDeliveryTime,
        ReduceConstructionTime,
        ReducePlantsTime,
        FreeSpeedUp,
    }

    const string SaveKey = "bstr";

    // By booster.
    static readonly int[] boosterLevels = new int[(int)Enum.GetValues<BoosterType>().Max() + 1];

    /// <summary>The times of the game clock at which the periods end; 0 for none.</summary>
    static readonly Moment[] boosterTimers = new Moment[boosterLevels.Length];

    static VIP? instance;

    /// <summary>The tags of the bundles that the player has taken.</summary>
    readonly List<string> activeSubscriptions = [];

    /// <summary>Seconds of patience with a subscription that couldn't be paid.</summary>
    [Designer] long unsufficientFundsCooldown;
    Moment unsufficientFundsEndTime;

    static VIP() => Statics.OnReset(() =>
    {
        Array.Clear(boosterLevels);
        Array.Clear(boosterTimers);
        (instance, IsRestoring, OnVIPBoosterActiveChanged, OnSubscriptionRefreshRequested) = (null, false, null, null);
    });

    /// <summary>A booster was raised or has begun a period, or was lowered.</summary>
    public static event Action<BoosterType, bool>? OnVIPBoosterActiveChanged;

    /// <summary>A subscription that should have gone on has lapsed.</summary>
    public static event Action? OnSubscriptionRefreshRequested;

    /// <summary>Null while the registry doesn't list it.</summary>
    public static VIP? Instance => instance ??= DataManager.Get<VIP>();

    /// <summary>Whether bonuses are switched off and on as a game loads. The saved levels hold already what they did to other boosters.</summary>
    internal static bool IsRestoring { get; private set; }

    /// <summary>The tag of a booster's description; {0} stands for its name.</summary>
    [Designer] public string TagFormat { get; private set; } = "booster_{0}";

    /// <summary>One for each booster, in their order.</summary>
    [Designer] public BoosterSettings[] Settings { get; private set; } = [];
    [Designer] public List<Bonus> Bonuses { get; private set; } = [];

    /// <summary>Whether the player still has time to pay for a subscription that has lapsed.</summary>
    public static bool UnsufficientFunds => Clocks.time < Instance?.unsufficientFundsEndTime;

    /// <summary>Whether the subscription ends with its present period.</summary>
    public static bool NextPeriodUnavailable =>
        BankBundles.list?.Find(good => good.GotBooster(BoosterType.Subscribtion)) is { } good && NextPeriodUnavailableForBundle(good);

    public static bool NextPeriodUnavailableForBundle(VirtualGood bundle) =>
        Store.Subscribed(bundle.ShopTag) == StoreAnswer.Yes && Store.AutoRenewing(bundle.ShopTag) != StoreAnswer.Yes;

    public static BoosterSettings? GetSettings(BoosterType type) => Instance?.Settings.Get((int)type);

    public static List<Bonus>? GetBonuses(BoosterType type) => GetSettings(type)?.Bonuses;

    /// <summary>The first bonus of a kind that the booster brings.</summary>
    public static T? GetBonusInfo<T>(BoosterType type, Predicate<T>? predicate = null) where T : Bonus =>
        GetBonuses(type)?.OfType<T>().FirstOrDefault(bonus => predicate?.Invoke(bonus) ?? true);

    public static int BoosterGetLevel(BoosterType type) => boosterLevels.Get((int)type);

    public static bool BoosterIsUnlocked(BoosterType type) => BoosterGetLevel(type) > 0;

    /// <summary>Seconds until the booster's period ends.</summary>
    public static long GetLeftTime(BoosterType type) => BoosterIsUnlocked(type) ? boosterTimers[(int)type] - Clocks.time : 0;

    public static void BoosterAddLevel(BoosterType type)
    {
        if (GetSettings(type) is { } settings)
            BoosterAddLevel(settings);
    }

    public static void RemoveSubscribtionBonuses(BoosterType type)
    {
        if (GetSettings(type) is { } settings)
            RemoveSubscribtionBonuses(settings);
    }

    public override void OnLoad()
    {
        foreach (var booster in Settings)
            booster.Owner = this;
        foreach (var bonus in Settings.SelectMany(booster => booster.Bonuses).Concat(Bonuses))
            bonus.Owner = this;
    }

    /// <summary>Saved games know bonuses by their names, and boosters are found by their place.</summary>
    IEnumerable<string> IChecked.FindMistakes()
    {
        var isOrdered = Settings.Select(booster => (int)booster.BoosterType).SequenceEqual(Enumerable.Range(0, Settings.Length));
        return LocalizationTable.FindGaps(Settings.Select(booster => booster.DescriptionTag))
            .Concat(isOrdered ? [] : ["\"settings\" have to stand in the order of the boosters"])
            .Concat(Settings.SelectMany(booster => booster.Bonuses).Except(Bonuses).Select(bonus => $"\"{bonus.Name}\" is missing among the \"bonuses\""));
    }

    static void BoosterAddLevel(BoosterSettings settings) => SetLevel(settings, LevelAfter(settings, 1));

    static void RemoveSubscribtionBonuses(BoosterSettings settings)
    {
        if (BoosterIsUnlocked(settings.BoosterType))
            SetLevel(settings, LevelAfter(settings, -1));
        OnVIPBoosterActiveChanged?.Invoke(settings.BoosterType, false);
    }

    static int LevelAfter(BoosterSettings settings, int change) => settings.cappedLevel
        ? settings.Owner.activeSubscriptions.Count(settings.IsContainedInBundle)
        : BoosterGetLevel(settings.BoosterType) + change;

    static void SetLevel(BoosterSettings settings, int level)
    {
        if (!boosterLevels.IsInRange((int)settings.BoosterType))
            return;
        boosterLevels[(int)settings.BoosterType] = level;
        settings.SetLevel(level, silent: false);
    }
}
