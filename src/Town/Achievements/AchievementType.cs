namespace Tervik.SDK.Quests;

/// <summary>Which deeds count towards an achievement.</summary>
public enum AchievementType
{
    None,
    Collect,
    Fulfill,
    Destroy,
    Build,
    CollectFrom,
    BuyEntity,
    BuyArea,
    DayCount,
    Friend,
    ResearhRuin,
}
