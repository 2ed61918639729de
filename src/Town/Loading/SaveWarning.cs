namespace Tervik.Town.Loading;

/// <summary>Tells the player, once, when nothing can be saved, as on a full disk.</summary>
static class SaveWarning
{
    /// <summary>Before the first load has ended nobody could show it.</summary>
    public static void Watch() => Player.OnLoadFinished += WaitForFailure;

    static void WaitForFailure(Player player, bool isFirst)
    {
        Player.OnLoadFinished -= WaitForFailure;
        if (Preferences.HasFailed)
            Tell();
        else
            Preferences.Failed += Tell;
    }

    static void Tell()
    {
        Preferences.Failed -= Tell;
        Messages.ShowDialogQueued("cannot_save".Localize(), null, "cannot_save_info".Localize(), "ok".Localize());
    }
}
