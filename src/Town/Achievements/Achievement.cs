using System.Globalization;

namespace Tervik.SDK.Quests;

/// <summary>Deeds of one kind, and the steps at which they are rewarded.</summary>
public sealed class Achievement
{
    /// <summary>By name, as content has them.</summary>
    [Designer] string[] categories = [];
    [Designer] string orderCategory = "";
    [Designer] EntityData[] entities = [];
    [Designer] ItemData[] items = [];

    public event Action<Achievement>? OnGotReward;

    /// <summary>The tag of its title, and with _DESCRIPTION that of its goal.</summary>
    [Designer] public string name { get; private set; } = "";
    [Designer] public Sprite? icon { get; private set; }
    [Designer] public AchievementType actionType { get; private set; }
    [Designer] public List<AchievementLevel> levels { get; private set; } = [];

    /// <summary>The category of the orders that count.</summary>
    public int taskDataNeeded => Database.GetCategoryHash(orderCategory);
    public List<int> entitiesIds => field ??= [.. entities.Select(entity => entity.ID)];
    public List<int> itemIds => field ??= [.. items.Select(item => item.ID)];
    public int[] Category => field ??= Array.ConvertAll(categories, Database.GetCategoryHash);

    /// <summary>All deeds so far. It never falls.</summary>
    public int progress { get; internal set; }

    /// <summary>The number of the present step, and so of the rewards that were taken; it stays on the last one.</summary>
    public int level { get; internal set; }

    /// <summary>The reward of the last step was taken.</summary>
    public bool RewardDone { get; set; }

    public int maxProgress => levels.Get(level)?.goal ?? -1;
    public bool done => progress >= maxProgress;
    public string id => levels.IsInRange(level) ? string.Create(CultureInfo.InvariantCulture, $"{name}_lvl_{level}") : "";

    /// <summary>Puts rewards that wait first, what is nearly done next, and what is finished last.</summary>
    public static int compare(Achievement x, Achievement y) => y.Rank.CompareTo(x.Rank);

    /// <summary>Returns whether the present step is reached.</summary>
    public bool SubmitProgress(int progressAmount)
    {
        progress += progressAmount;
        return maxProgress >= 1 && done;
    }

    /// <summary>Takes the reward of the present step, or asks for more room when there is none for it. It's up to the caller whether the player has earned it.</summary>
    public void GetReward()
    {
        if (RewardDone || levels.Get(level) is not { } step)
            return;
        var building = PlayerEntities.Current.GetEntities().Find(entity => entity.EntityData == AchievementManager.Instance?.AchievementBuildingType);
        if (!PlayerItems.Current.AddItems(step.reward, building?.ViewGameObject, ProcessMethod.Reject, DisplayType.Normal))
        {
            PlayerItems.Current.StorageRequestUpgrade(step.reward);
            return;
        }
        if (level < levels.Count - 1)
            level++;
        else
            RewardDone = true;
        OnGotReward?.Invoke(this);
        AchievementManager.Instance?.Notification(Player.Current);
    }

    float Rank => (float)progress / maxProgress + (done ? 1 : 0) - (RewardDone ? 5 : 0);
}
