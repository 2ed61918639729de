namespace Tervik.Town;

/// <summary>Opens a window as soon as the town is there, for those who want to look at it.</summary>
static class FirstWindow
{
    /// <param name="name">Of a window's class or template, or of a page that shows one with something in it.</param>
    public static void Open(string name)
    {
        var open = Showcase.All.FirstOrDefault(page => Is(page.Name)) is { } page ? Prepare(page)
            : TypeCatalog.Of(typeof(WindowBase)).FirstOrDefault(type => Is(type.Name)) is { } type ? () => Open(type)
            : Assets.Find<Template>(name)?.Root.Get<WindowBase>()?.GetType() is { } own ? () => Open(own)
            : (Action?)null;
        if (open == null)
            throw new FormatException($"There is no window \"{name}\", but {string.Join(", ", TypeCatalog.Of(typeof(WindowBase)).Select(type => type.Name).Concat(Showcase.All.Select(page => page.Name)).Order())}.");
        Player.OnLoadFinished += (_, isFirst) =>
        {
            if (isFirst)
                GUIManager.Instance!.Run(OpenWhenKnown(open));
        };

        bool Is(string known) => known.Equals(name, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>What a page does to fill its window must not reach the saved game.</summary>
    static Action Prepare(Showcase page)
    {
        Preferences.Open(new MemoryStore());
        return page.Open;
    }

    static void Open(Type type)
    {
        if (GUIManager.GetWindow(type) is not { } window)
            return;
        window._OpenUGUI();
        window.OpenForced();
    }

    static IEnumerator OpenWhenKnown(Action open)
    {
        yield return Wait.Until(() => !GUIManager.IsInitializing);
        open();
    }
}
