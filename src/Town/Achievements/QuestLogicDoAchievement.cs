namespace Tervik.Town.Achievements;

/// <summary>Asks the player for any achievement.</summary>
[StageName("Conditions/AchievementReady")]
public sealed class QuestLogicDoAchievement : QuestLogic
{
    static AchievementManager Book => AchievementManager.Current;

    public override bool IsMet() => Book.Achivements.Exists(achievement => achievement.done);

    public override QuestActions.Objective GetObjectivesInfo() => new(this, "QuestDoAchievement".Localize(), Book.AchievementBuildingType?.Icon, IsMet());

    public override void Show() => ShowBuilding(Root);

    /// <summary>Leads to where achievements are on show.</summary>
    internal static void ShowBuilding(object? owner) => GameCamera.Instance.ShowObject(owner, Book.AchievementBuildingType);

    protected override void Listen()
    {
        Book.OnAchievementReady += OnReady;
        if (IsMet())
            Complete();
    }

    protected override void StopListening() => Book?.OnAchievementReady -= OnReady;

    void OnReady(int level) => Progressed();
}
