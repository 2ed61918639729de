/*
 * Listens to item updates while it waits, and completes on the first that passes the test in
 * OnItem.
 */
namespace Tervik.Town.Lessons;

/// <summary>Waits until the player has gained anything but experience.</summary>
[StageName("Conditions/AnyItemCollected")]
public sealed class TutorialConditionAnyCollected : TutorialCondition
{
    protected override void Subscribe() => PlayerItems.ItemUpdatedEventEndGlobal += OnItem;

    protected override void Unsubscribe() => PlayerItems.ItemUpdatedEventEndGlobal -= OnItem;

    /// <summary>
    /// A gain of 3 completes it, a loss of 3 doesn't.
    /// </summary>
    void OnItem(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst) =>
        CompleteIf(count > 0 && id != Item.ExperienceID);
}
