/*
 * Shows one achievement as a row of a pooled list. The list puts an Info into Data, and OnShow
 * passes it to Init, which redraws the whole row from the achievement's present state. A click on
 * the button runs TakeRewards, which claims, redraws and then calls checkDone. Init has to come
 * first, since it stores the achievement and the callback that TakeRewards uses.
 */
namespace Tervik.Town.Achievements;

/// <summary>An achievement: how far it has come, or the reward that waits.</summary>
public sealed class AchievementLine : GUIItem, IPooledScrollPanelItem
{
    const float AppearTime = 0.2f;

    /// <param name="CheckDone">Runs when a reward was taken.</param>
    public sealed record Info(Achievement Achievement, Action CheckDone);

    [Designer] Text achievementTitle = null!;
    [Designer] Text achievementDescription = null!;
    [Designer] Text scoreCount = null!;
    [Designer] AnchorSlider progressSlider = null!;
    [Designer] SceneObject progressPanel = null!;
    [Designer] GUIList rewardList = null!;
    [Designer] Image picture = null!;

    /// <summary>One for each step.</summary>
    [Designer] Image[] medals = [];

    /// <summary>Marks what is finished.</summary>
    [Designer] Image tickDone = null!;

    Achievement? myAchieve;
    Action? checkDone;

    [Designer] public Button takeRewardButton { get; private set; } = null!;

    public object? Data { get; set; }

    public void OnShow()
    {
        if (Data is Info info)
            Init(info.Achievement, info.CheckDone);
    }

    public void OnHide() { }

    public void Init(Achievement achieve, Action checkDone)
    {
        (myAchieve, this.checkDone) = (achieve, checkDone);
        (achievementTitle.Value, picture.Sprite) = (achieve.name.Localize(), achieve.icon);
        achievementDescription.Value = Language.Get($"{achieve.name}_DESCRIPTION", ((double)achieve.maxProgress).ToStringShortened());
        // With goals 5 and 10 and a progress of 12 the button shows twice: each claim moves on one
        // step, and the second sets RewardDone.
        var isWaiting = !achieve.RewardDone && achieve.done;
        tickDone.IsEnabled = achieve.RewardDone;
        takeRewardButton.SceneObject.IsOn = isWaiting;
        progressPanel.IsOn = !isWaiting;
        scoreCount.Value = achieve.RewardDone ? "Max" : $"{achieve.progress}/{achieve.maxProgress}";
        // Measured from zero, not from the previous goal, so 3 of 12 gives 0.25; progress may pass
        // the goal, hence the clamp.
        progressSlider.Value = achieve.RewardDone ? 1 : Math.Clamp((float)achieve.progress / achieve.maxProgress, 0, 1);
        ShowReward(achieve);
        // Goes by progress rather than level, so a medal lights up before its reward is taken.
        for (var i = 0; i < medals.Length; i++)
            medals[i].IsEnabled = achieve.levels.Get(i) is { } step && achieve.progress >= step.goal;
    }

    public void TakeRewards()
    {
        if (myAchieve is not { } achieve)
            return;
        achieve.GetReward();
        // Redrawn even if there was no room for the reward; the state is then unchanged and the
        // button stays.
        Init(achieve, checkDone!);
        checkDone!();
    }

    protected override void OnWake() => takeRewardButton.Clicked.Raised += TakeRewards;

    protected override void OnEnable() => TweenScaleMulti.Begin(SceneObject, AppearTime, Vector3.One, new(0.1f), new(1.1f), Vector3.One);

    void ShowReward(Achievement achieve)
    {
        // Only the last item is pictured, though GetReward hands over the whole array.
        var reward = achieve.RewardDone ? null : achieve.levels.Get(achieve.level)?.reward.LastOrDefault();
        rewardList.SceneObject.IsOn = reward is not null;
        if (reward is not null)
            rewardList.GetItem<ItemPrefab>(0, true)!.Init(reward.Data, $"+{reward.Count.ToStringShortened()}", true, true);
    }
}
