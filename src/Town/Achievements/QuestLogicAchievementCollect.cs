namespace Tervik.Town.Achievements;

/// <summary>Asks the player to take the reward for an achievement.</summary>
[StageName("Quests/AchievementCollect")]
public sealed class QuestLogicAchievementCollect : QuestLogicDeed
{
    static AchievementManager Book => AchievementManager.Current;

    /// <summary>Whether the quest ends when no reward is waiting.</summary>
    [Designer] public bool AbandonIfNoRewardsActive { get; private set; }

    public bool IsTaken => IsMet();

    public override bool ShouldAbandon() => AbandonIfNoRewardsActive && Book.GetDoneAchievementLevel() < 0;

    public override QuestActions.Objective GetObjectivesInfo() => new(this, "QuestAchievementCollect".Localize(), Book.AchievementBuildingType?.Icon, IsTaken);

    public override void Show() => QuestLogicDoAchievement.ShowBuilding(Root);

    protected override void Listen() => Book.OnGotReward += OnGotReward;

    protected override void StopListening() => Book?.OnGotReward -= OnGotReward;

    void OnGotReward(Achievement achievement) => Done();
}
