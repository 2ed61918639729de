namespace Tervik.SDK.GUI;

partial class GUIManager
{
    /// <summary>Raised before windows are closed to make room.</summary>
    public static event Action? OnCloseAllWindows;

    public static event Action<WindowBase> OnWindowOpened
    {
        add => WindowBase.OnOpened += value;
        remove => WindowBase.OnOpened -= value;
    }

    public static event Action<WindowBase> OnWindowClosed
    {
        add => WindowBase.OnClosed += value;
        remove => WindowBase.OnClosed -= value;
    }

    /// <summary>The window of exactly this class.</summary>
    public static WindowBase? GetWindow(Type type) => WindowBase.GetElement(type);

    /// <inheritdoc cref="GetWindow(Type)"/>
    public static T? GetWindow<T>() where T : WindowBase => WindowBase.GetElement<T>();

    /// <summary>All windows of a class and of those derived from it, open or not.</summary>
    public static List<WindowBase> GetWindows(Type type) => [.. WindowBase.Existing.Values.Where(type.IsInstanceOfType)];

    /// <summary>The window that opened last among those of the first class that has an open one.</summary>
    public static WindowBase? GetOpened(params IEnumerable<Type> types) =>
        types.Select(type => WindowBase.Opened.FindLast(type.IsInstanceOfType)).FirstOrDefault(window => window != null);

    public static T? GetOpened<T>() where T : WindowBase => GetWindow<T>() is { IsOpened: true } window ? window : null;

    public static bool IsWindowOpened(Type type) => WindowBase.Opened.Exists(type.IsInstanceOfType);

    public static bool IsWindowOpened<T>() where T : WindowBase => IsWindowOpened(typeof(T));

    /// <summary>Whether any, or else every one, of the classes has an open window.</summary>
    public static bool IsWindowOpened(bool any, params IEnumerable<Type> types) =>
        any ? types.Any(IsWindowOpened) : types.All(IsWindowOpened);

    public static bool AnyWindowsOpened(bool ignoreSecondary) =>
        ignoreSecondary ? WindowBase.Opened.Exists(window => !window.Settings.IsSecondary()) : WindowBase.Opened.Count > 0;

    /// <summary>Opens a window, unless something is against it, and returns it.</summary>
    public static T? OpenWindow<T>() where T : WindowBase
    {
        var window = GetWindow<T>();
        window?.Open();
        return window;
    }

    /// <summary>Opens a window once the screen is free. Returns it at once.</summary>
    public static T? OpenWindowQueued<T>(Delay.Priority priority) where T : WindowBase => OpenWindowQueued<T>(null, priority);

    /// <summary>Opens a window once all conditions hold. Returns it at once.</summary>
    public static T? OpenWindowQueued<T>(IList<Delay.Condition>? conditions, Delay.Priority priority) where T : WindowBase
    {
        var window = GetWindow<T>();
        if (window != null)
            Delay.Queue.CallInQueue(window, () => window.Open(), conditions, priority);
        return window;
    }

    public static void CloseWindow<T>() where T : WindowBase
    {
        if (GetWindow<T>() is { IsOpened: true } window)
            window.Close();
    }

    /// <summary>Closes the windows from the latest down, those that close only by hand only when forced. Each may still refuse.</summary>
    public static void CloseAllWindows(bool forced)
    {
        OnCloseAllWindows?.Invoke();
        foreach (var window in WindowBase.Opened.AsEnumerable().Reverse().ToList())
            if (window.IsAlive() && window.IsOpened && (forced || !window.Settings.IsManualCloseOnly()))
                window.Close(false);
        if (WindowBase.Opened.Count == 0)
            WindowBackground.Hide();
    }
}
