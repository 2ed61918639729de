/*
 * Listens to one of two static events, depending on where the player stands. On the given level
 * each change of experience is measured against percent; otherwise level-ups are watched until
 * that level is reached, and then base.Begin starts the condition over.
 */
namespace Tervik.World.Levels;

/// <summary>Waits until the player has done a part of a level.</summary>
[StageName("Conditions/GotExp")]
public sealed class TutorialConditionGotExpPercent : TutorialCondition
{
    [Designer] int level { get; set; }
    [Designer] int percent { get; set; }

    protected override bool Holds() => Player.Current.level > level;

    protected override void Subscribe()
    {
        if (Player.Current.level == level)
            PlayerItems.OnGlobalItemsUpdate += OnItems;
        else
            Player.OnLevelUp += OnLevelUp;
    }

    protected override void Unsubscribe()
    {
        Player.OnLevelUp -= OnLevelUp;
        PlayerItems.OnGlobalItemsUpdate -= OnItems;
    }

    void OnLevelUp(Player player)
    {
        if (!player.IsCurrent() || player.level < level)
            return;
        // He may have passed the level in one go.
        Unsubscribe();
        // Runs after Unsubscribe, so that a new subscription can't come on top of the old one.
        base.Begin();
    }

    void OnItems(int id, double change, SceneObject? source)
    {
        if (id != Item.ExperienceID)
            return;
        var own = Player.Current.level;
        // Held experience counts within the current level: 30 of 120 makes 25 percent.
        CompleteIf(PlayerItems.Current.Experience.Count / PlayerExperience.ExpBetweenLevels(own, own + 1) * 100 >= percent);
    }
}
