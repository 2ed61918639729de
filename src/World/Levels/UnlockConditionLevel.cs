/*
 * Adds a level requirement to the base condition. Init locks the feature and listens for level-ups
 * only while the owner is below RequiredLevel; the first level-up that reaches it ends the
 * listening and calls TryUnlock. CheckUnlocked compares the level afresh and can tell the player
 * why it refuses.
 */
using System.Globalization;

namespace Tervik.World.Levels;

/// <summary>Opens a feature from a level on.</summary>
public class UnlockConditionLevel : UnlockConditionPlayer
{
    const float MessageTime = 1;

    [Designer] public int RequiredLevel { get; set; } = 1;

    public override void Init()
    {
        base.Init();
        if (Owner!.level >= RequiredLevel)
            return;
        Player.OnLevelUp += OnLevelUp;
        isUnlocked = false;
    }

    public override void Unsubscribe()
    {
        Player.OnLevelUp -= OnLevelUp;
        base.Unsubscribe();
    }

    protected override bool CheckUnlocked(bool showLockMessage)
    {
        if (!base.CheckUnlocked(showLockMessage))
            return false;
        // A requirement above the highest level can't be met by playing, so naming the level would
        // mislead.
        if (showLockMessage && RequiredLevel > PlayerExperience.Maxlevel)
        {
            Messages.Show("coming_soon".Localize(), MessageTime);
            return false;
        }
        if (Owner!.level >= RequiredLevel)
            return true;
        if (showLockMessage)
            Messages.Show(Language.Get("Level_needed", RequiredLevel.ToString(CultureInfo.InvariantCulture)), MessageTime);
        return false;
    }

    void OnLevelUp(Player player)
    {
        // The event is raised for other players too, hence the comparison with Owner.
        if (player != Owner || player.level < RequiredLevel)
            return;
        Player.OnLevelUp -= OnLevelUp;
        TryUnlock();
    }
}
