using System.Globalization;

namespace Tervik.SDK;

/// <summary>Reports when a player logs in and reaches a level.</summary>
public static class PlayerEvents
{
    /// <summary>Runs once after the first scene has loaded.</summary>
    public static void SubscribeEvents()
    {
        Player.OnLevelUp += OnLevelUp;
        Player.OnLoaded += OnLoaded;
    }

    static void OnLevelUp(Player player)
    {
        Statistics.PlayerLevel = player.level;
        if (player.IsCurrent())
            Statistics.SetEvent(StatEvent.LEVEL, player.level.ToString(CultureInfo.InvariantCulture));
    }

    static void OnLoaded(Player player, bool firstLoad)
    {
        Statistics.PlayerLevel = player.level;
        if (player.IsCurrent())
            Statistics.SetEvent(player.IsNewProfile ? StatEvent.FIRST : StatEvent.LOGIN, (string?[]?)null);
    }
}
