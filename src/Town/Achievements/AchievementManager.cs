using System.Globalization;

namespace Tervik.SDK.Quests;

/// <summary>The player's book of deeds: it counts them and keeps the rewards until he takes them.</summary>
public sealed partial class AchievementManager : PlayerStored<AchievementManager>
{
    public const string NameShort = "ac";
    public const string NameFull = "Achievements";

    /// <summary>Before the first look at the book.</summary>
    const int NeverChecked = -2;

    [Designer] int achievementBuildingId = -1;

    /// <summary>The player's level from which the book is open. Deeds count before that too.</summary>
    [Designer] public int appearLevel { get; private set; } = 7;

    /// <summary>Saved games know them by their places here.</summary>
    [Designer] List<Achievement> achivements = [];

    bool achievementsLoaded;
    int prevCheckedLevel = NeverChecked;

    static AchievementManager() => Statics.OnReset(() => Instance = null);

    /// <summary>That of the own player.</summary>
    public static AchievementManager? Instance { get; private set; }

    public event Action<Achievement>? OnGotReward;

    /// <summary>Another step is the highest of which a reward waits; -1 for none.</summary>
    public event Action<int>? OnAchievementReady;

    public List<Achievement> Achivements { get => achivements; set => achivements = value; }
    public EntityData? AchievementBuildingType => EntityDatabase.Instance[achievementBuildingId];
    public bool IsUnlocked => Player.level >= appearLevel;

    public int GetDoneAchievementLevel() => achivements.Where(one => one is { done: true, RewardDone: false }).Select(one => one.level).DefaultIfEmpty(-1).Max();

    public void Notification(Player player)
    {
        if (!Player.Active.IsCurrent() || !IsUnlocked)
            return;
        var level = GetDoneAchievementLevel();
        if (level == prevCheckedLevel)
            return;
        prevCheckedLevel = level;
        OnAchievementReady?.Invoke(level);
    }

    public void ShowUnlockMessage()
    {
        if (!IsUnlocked)
            Messages.Show(Language.Get("Level_needed", appearLevel.ToString(CultureInfo.InvariantCulture)), 1);
    }

    /// <summary>Goods that are found during visits count too.</summary>
    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        foreach (var (place, one) in achivements.Index())
            (data[Key(place, 'p')], data[Key(place, 'l')], data[Key(place, 'r')]) = (one.progress, one.level, one.RewardDone);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (!Player.Active.IsCurrent())
            return;
        foreach (var (place, one) in achivements.Index())
            (one.progress, one.level, one.RewardDone) = (data.Get(Key(place, 'p'), 0), data.Get(Key(place, 'l'), 0), data.Get(Key(place, 'r'), false));
        if (achievementsLoaded)
            Notification(Player);
    }

    protected override void OnWake()
    {
        foreach (var one in achivements)
            one.OnGotReward += taken => OnGotReward?.Invoke(taken);
    }

    protected override void OnStart()
    {
        // Somebody whose town is only visited counts nothing.
        if (Instance.IsAlive())
            return;
        Instance = this;
        SetupAchievements();
        achievementsLoaded = true;
        Run(NotifyLater());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Player.OnLevelUp -= Notification;
    }

    static string Key(int place, char part) => string.Create(CultureInfo.InvariantCulture, $"{place}_{part}");

    IEnumerator NotifyLater()
    {
        yield return null;
        Notification(Player);
        Player.OnLevelUp += Notification;
    }
}
