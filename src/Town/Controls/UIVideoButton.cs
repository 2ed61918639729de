using System.Globalization;

namespace Tervik.Town.Controls;

/// <summary>Offers a reward for watching a video, and says when there is none.</summary>
public sealed class UIVideoButton : Component
{
    public enum Modes : byte
    {
        Ready,

        /// <summary>There will be one soon.</summary>
        Loading,
        HasNotVideo,
    }

    /// <summary>For what it is shown; counts the videos of a day.</summary>
    [Designer] string actionId = "";

    /// <summary>Whether a video that wasn't watched to its end counts too.</summary>
    [Designer] bool canBeSkipped;

    [Designer] Button button = null!;
    [Designer] GUIList rewardList = null!;
    [Designer] string pattern = "+{0}";
    [Designer] DisplayType displayType;

    /// <summary>Has a look for each mode.</summary>
    [Designer] ModeSwitcher modeSwitcher = null!;

    IReadOnlyList<Item> rewards = [];

    /// <summary>From where the rewards fly.</summary>
    SceneObject? owner;
    Action? onWatchVideo;

    public Modes Mode { get => (Modes)modeSwitcher.Mode; private set => modeSwitcher.Mode = (int)value; }

    public void Init(Item? reward, Action? onWatch, string? actionID, bool canBeSkipped, SceneObject? owner)
    {
        if (reward is not null)
            rewards = [reward];
        Init(onWatch, actionID, canBeSkipped, owner);
    }

    public void Init(List<Item> rewards, Action? onWatch, string? actionID, bool canBeSkipped, SceneObject? owner)
    {
        this.rewards = rewards;
        Init(onWatch, actionID, canBeSkipped, owner);
    }

    /// <summary>What isn't given stays as it was. Whether a video can be skipped is up to the designer.</summary>
    public void Init(Action? onWatch, string? actionID, bool canBeSkipped, SceneObject? owner)
    {
        (actionId, this.owner, onWatchVideo) = (actionID ?? actionId, owner ?? this.owner, onWatch);
        Refresh();
    }

    public void Refresh()
    {
        rewardList.Clear();
        foreach (var (index, reward) in rewards.Index())
            rewardList.GetItem<IconPrefab>(index, true)!.Init(reward.Icon, string.Format(CultureInfo.InvariantCulture, pattern, reward.Count), false);
        Mode = actionId == "" || AdsTervik.GetLeftCount(actionId) == 0 ? Modes.HasNotVideo
            : AdsTervik.RewardVideoReady(actionId) ? Modes.Ready
            : Modes.Loading;
    }

    public void RunVideo()
    {
        if (canBeSkipped)
            AdsTervik.ShowRewardVideo(_ => Reward(), actionId);
        else
            RewardVideo.Watch(actionId, Reward);
    }

    protected override void OnWake()
    {
        AdsTervik.OnVideoReady += Refresh;
        button.Clicked.Raised += RunVideo;
    }

    protected override void OnDestroy() => AdsTervik.OnVideoReady -= Refresh;

    void Reward()
    {
        onWatchVideo?.Invoke();
        if (rewards.Count > 0)
            PlayerItems.Current.AddItems(rewards, owner, ProcessMethod.NoCheck, displayType);
    }
}
