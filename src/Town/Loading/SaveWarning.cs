namespace Tervik.Town.Loading;

/// <summary>Tells the player, once, when nothing can be saved, as on a full disk, or when something saved can't be read.</summary>
static class SaveWarning
{
    /// <summary>Before the first load has ended nobody could show it.</summary>
    public static void Watch() => Player.OnLoadFinished += WaitForFailure;

    static void WaitForFailure(Player player, bool isFirst)
    {
        Player.OnLoadFinished -= WaitForFailure;
        if (!player.Loaded)
            Tell("town_unreadable_info");
        else if (player.CurrentProfileLoader?.IsLost == true)
            Tell("town_lost_info");
        if (Preferences.HasFailed)
            Tell();
        else
            Preferences.Failed += Tell;
    }

    static void Tell()
    {
        Preferences.Failed -= Tell;
        Tell("cannot_save_info");
    }

    static void Tell(string tag) =>
        Messages.ShowDialogQueued("cannot_save".Localize(), null, string.Format(tag.Localize(), DataFolder.Path), "ok".Localize());
}
