namespace Tervik.Town;

/// <summary>Opens a window as soon as the town is there, for those who want to look at it.</summary>
static class FirstWindow
{
    /// <param name="name">Of the window's class or template.</param>
    public static void Open(string name)
    {
        var type = TypeCatalog.Of(typeof(WindowBase)).FirstOrDefault(type => type.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? Assets.Find<Template>(name)?.Root.Get<WindowBase>()?.GetType()
            ?? throw new FormatException($"There is no window \"{name}\", but {string.Join(", ", TypeCatalog.Of(typeof(WindowBase)).Select(type => type.Name).Order())}.");
        Player.OnLoadFinished += (_, isFirst) =>
        {
            if (isFirst)
                GUIManager.Instance!.Run(OpenWhenKnown(type));
        };
    }

    static IEnumerator OpenWhenKnown(Type type)
    {
        yield return Wait.Until(() => !GUIManager.IsInitializing);
        if (GUIManager.GetWindow(type) is not { } window)
            yield break;
        window._OpenUGUI();
        window.OpenForced();
    }
}
