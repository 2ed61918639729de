/*
 * Ties achievements to the game events that advance them. SetupAchievement picks the event by
 * actionType and adds a handler that filters by item, entity or category. What passes goes to
 * Count, directly or through CountUpTo when the event gives a total, and Count calls Notification
 * if the present step is reached. Submit leads to Count without an event. The handlers are not
 * removed in this class, so setting up the same achievement twice would count each deed twice.
 */
namespace Tervik.SDK.Quests;

// Which events of the game are deeds. Only what has really happened counts.
partial class AchievementManager
{
    public void SetupAchievements() => achivements.ForEach(SetupAchievement);

    /// <summary>Lets an achievement watch the game for the whole run.</summary>
    public void SetupAchievement(Achievement achievement)
    {
        switch (achievement.actionType)
        {
            case AchievementType.Collect:
                Player.Items()!.ItemsUpdatedEvent += (id, count) =>
                {
                    // A count of zero or less is ignored, so progress can't fall here. An empty
                    // item list matches nothing.
                    if (count > 0 && achievement.itemIds.Contains(id))
                        Count(achievement, (int)count);
                };
                break;
            case AchievementType.Fulfill:
                Tasks.OnGlobalQuestComplete += (_, order) =>
                {
                    if (order.Owner is { } generator && generator.Category == achievement.taskDataNeeded)
                        Count(achievement, 1);
                };
                break;
            case AchievementType.Destroy:
                EntityCollectable.OnCollected += debris =>
                {
                    if (Concerns(achievement, debris))
                        Count(achievement, 1);
                };
                break;
            case AchievementType.Build:
                EntityBuilder.OnGlobalBuilt += (built, isBuilt) =>
                {
                    if (isBuilt && Concerns(achievement, built))
                        Count(achievement, 1);
                };
                break;
            case AchievementType.CollectFrom:
                ComponentJobQueueData.OnGlobalDropClaimed += (jobs, drop) =>
                {
                    // Only the first listed item is compared, and with an empty list any drop will
                    // do. A drop counts as one, whatever its size.
                    if (IsFrom(achievement, jobs.Entity.EntityData) && (achievement.itemIds is not [var wanted, ..] || drop.ID == wanted))
                        Count(achievement, 1);
                };
                break;
            case AchievementType.BuyEntity:
                EntityBuilder.OnGlobalConfirm += (site, isAccepted) =>
                {
                    // Adds the price, not the purchase: paying 50 of the first listed item adds
                    // 50. Without a listed item nothing counts.
                    if (isAccepted && Concerns(achievement, site) && site.Pack?.Item is { } price && achievement.itemIds is [var paidWith, ..] && price.id == paidWith)
                        Count(achievement, (int)price.Count);
                };
                break;
            case AchievementType.BuyArea:
                Area.OnZoneUnlock += _ => Count(achievement, 1);
                break;
            case AchievementType.DayCount:
                Player.OnAfterLoaded += (player, _) =>
                {
                    // The position is a total rather than a new deed, so loading again at the same
                    // position adds nothing.
                    if (player.IsCurrent() && player.Entities()?.GetEntities().OfType<EntityDailyDefault>().FirstOrDefault() is { } chest)
                        CountUpTo(achievement, chest.BonusPosition);
                };
                break;
            case AchievementType.Friend:
                SocialManager.OnFriendsLoaded += friends => CountUpTo(achievement, friends.Count);
                break;
        }
    }

    /// <summary>Tells of deeds that other features know of.</summary>
    public void Submit(AchievementType type, int amount)
    {
        // Also serves types that have no case in SetupAchievement, such as ResearhRuin.
        foreach (var achievement in achivements.Where(one => one.actionType == type))
            Count(achievement, amount);
    }

    /// <summary>
    /// Either match is enough, unlike in Concerns.
    /// </summary>
    static bool IsFrom(Achievement achievement, EntityData source) => achievement.Category.Contains(source.Category) || achievement.entitiesIds.Contains(source.ID);

    /// <summary>
    /// The category must match, so an achievement without categories gets nothing; a filled entity
    /// list narrows it further, an empty one doesn't.
    /// </summary>
    static bool Concerns(Achievement achievement, EntityBase entity) =>
        (achievement.entitiesIds.Count == 0 || achievement.entitiesIds.Contains(entity.EntityData.ID)) && achievement.Category.Contains(entity.EntityData.Category);

    /// <summary>
    /// Lifts progress to the total: from 4, a total of 7 adds 3 and a total of 2 adds nothing.
    /// </summary>
    void CountUpTo(Achievement achievement, int total)
    {
        if (total > achievement.progress)
            Count(achievement, total - achievement.progress);
    }

    void Count(Achievement achievement, int amount)
    {
        // The amount is tested first because SubmitProgress adds whatever it is given, negative
        // numbers too.
        if (amount > 0 && achievement.SubmitProgress(amount))
            Notification(Player);
    }
}
