namespace Tervik.Town.Achievements;

/// <summary>Asks the player for any achievement. Once reached it counts, though its reward is taken and the next goal lies ahead.</summary>
[StageName("Conditions/AchievementReady")]
public sealed class QuestLogicDoAchievement : QuestLogicDeed
{
    static AchievementManager Book => AchievementManager.Current;

    public override QuestActions.Objective GetObjectivesInfo() => new(this, "QuestDoAchievement".Localize(), Book.AchievementBuildingType?.Icon, IsMet());

    public override void Show() => ShowBuilding(Root);

    /// <summary>Leads to where achievements are on show.</summary>
    internal static void ShowBuilding(object? owner) => GameCamera.Instance.ShowObject(owner, Book.AchievementBuildingType);

    protected override void OnStart() => OnReady(0);

    protected override void Listen()
    {
        Book.OnAchievementReady += OnReady;
        OnReady(0);
    }

    protected override void StopListening() => Book?.OnAchievementReady -= OnReady;

    void OnReady(int level)
    {
        if (Book.Achivements.Exists(achievement => achievement.done))
            Done();
    }
}
