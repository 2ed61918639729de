namespace Tervik.Town;

/// <summary>Opens a window with something in it as soon as the town is there, for those who want to look at it.</summary>
static class FirstWindow
{
    /// <param name="name">Of a page of the gallery.</param>
    public static void Open(string name)
    {
        var page = Showcase.All.FirstOrDefault(page => page.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new FormatException($"There is no window \"{name}\", but {string.Join(", ", Showcase.All.Select(page => page.Name).Order())}.");
        // What a page does to fill its window must not reach the saved game.
        Preferences.Open(new MemoryStore());
        Player.OnLoadFinished += (_, isFirst) =>
        {
            if (isFirst)
                GUIManager.Instance!.Run(OpenWhenKnown(page));
        };
    }

    static IEnumerator OpenWhenKnown(Showcase page)
    {
        yield return Wait.Until(() => !GUIManager.IsInitializing);
        page.Open();
    }
}
