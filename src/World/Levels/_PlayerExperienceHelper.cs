namespace Tervik.World.Levels;

/// <summary>What a player still lacks for a level.</summary>
public static class _PlayerExperienceHelper
{
    public static double ExpNeedToLevel(this Player player) => player.ExpNeedToLevel(player.level + 1);

    public static double ExpNeedToLevel(this Player player, int level) =>
        Math.Max(0, PlayerExperience.ExpBetweenLevels(player.level, level) - Held(player));

    /// <summary>Gives what is missing for the next level.</summary>
    public static void LevelUp(this Player player) =>
        player.Items()!.AddItem(Item.ExperienceID, player.ExpNeedToLevel(), null, ProcessMethod.NoCheck, DisplayType.Normal);

    /// <summary>The quarter of the level in which the player is, from 0 to 3.</summary>
    public static int LevelQuater(this Player player) =>
        (int)Math.Clamp(Held(player) / (PlayerExperience.ExpAtLevel(player.level) / 4), 0, 3);

    static double Held(Player player) => player.Items()!.Experience.Count;
}
