namespace Tervik.SDK.BannerRouter;

/// <summary>Thanks the player for other games that he has installed after a banner led him to them.</summary>
public static class BannerReward
{
    const float StartPause = 1, AppPause = 0.1f;
    const int SavePause = 5;

    static BannerReward() => Statics.OnReset(() => RewardsCollected = null);

    /// <summary>The player has read what he got.</summary>
    public static event Action? RewardsCollected;

    /// <summary>Looks for games that are new on the device, and gives what is owed for them once the screen is free, perhaps only in a later run.</summary>
    public static IEnumerator Check(List<GamePromo> games, Item[] reward)
    {
        yield return Wait.Seconds(StartPause);
        foreach (var game in games.FindAll(game => game is { Installed: false, Rewarded: false }))
        {
            game.Installed = ExternalAppTools.CheckPackageAppIsPresent(game.Bundle, launchIfPresent: false);
            yield return Wait.Seconds(AppPause);
        }
        ExternalAppTools.CheckPackageAppIsPresentFinalize();
        if (games.Exists(IsOwed))
            Queue(games, reward);
    }

    public static Item[] Multiply(Item[] items, double factor) => Array.ConvertAll(items, item => new Item(item.Data, item.Count * factor));

    static bool IsOwed(GamePromo game) => game is { Installed: true, Clicked: true, Rewarded: false };

    /// <summary>Waits for a moment at which the gain can be saved: else it might be noted as given, and lost.</summary>
    static void Queue(List<GamePromo> games, Item[] reward) => Delay.Queue.CallInQueue(games, () =>
    {
        if (Player.GetSaveBlockerList() != "")
            Delay.CallInQueueLate(() => Queue(games, reward), games, SavePause, null, Delay.Priority.Normal);
        else
            Reward(games.FindAll(IsOwed), reward);
    }, Delay.Priority.Normal);

    static void Reward(List<GamePromo> games, Item[] reward)
    {
        var items = Multiply(reward, games.Count);
        foreach (var game in games)
            (game.Rewarded, game.Clicked) = (true, false);
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(items, Player.Current.SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        var effects = PlayerItems.EffectDelayEnd();
        // Both are written together, or neither is.
        BannerRouter.Instance?.Note();
        Player.Current.Save(forced: false);
        Messages.ShowDialog("gift_default_title".Localize(), _ =>
        {
            PlayerItems.EffectDelayExecute(effects, -1);
            RewardsCollected?.Invoke();
        }, Language.Get("Marlo_reward", $"{items.Length}") + string.Join(", ", games.Select(game => game.Name)), items, "collect".Localize());
    }
}
