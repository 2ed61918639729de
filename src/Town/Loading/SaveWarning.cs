namespace Tervik.Town.Loading;

/// <summary>Tells the player when nothing can be saved, as on a full disk, or when something saved can't be read.</summary>
static class SaveWarning
{
    /// <summary>Before the first load has ended nobody could show it.</summary>
    public static void Watch() => Player.OnLoadFinished += WaitForFailure;

    static void WaitForFailure(Player player, bool isFirst)
    {
        Player.OnLoadFinished -= WaitForFailure;
        if (!player.Loaded)
            TellFirst("cannot_save", "town_unreadable_info");
        else if (player.CurrentProfileLoader is { IsDamaged: true } loader)
            TellFirst("town_damaged", loader.IsLost ? "town_lost_info" : "town_older_info");
        if (Preferences.HasFailed)
            Tell();
        Preferences.Failed += Tell;
    }

    static void Tell() => Messages.ShowDialogQueued("cannot_save".Localize(), null, "cannot_save_info".Localize(), "ok".Localize());

    /// <summary>Over whatever window opens with the town.</summary>
    static void TellFirst(string title, string text) => Delay.Queue.CallInQueue(
        () => Messages.ShowDialog(title.Localize(), null, string.Format(text.Localize(), DataFolder.Path), "ok".Localize()),
        QueueConditions.UIClickable, Delay.Priority.Maximum);
}
