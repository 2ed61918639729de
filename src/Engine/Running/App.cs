using System.Reflection;

namespace Tervik.Engine.Running;

/// <summary>The running program as the game sees it: pause, resume, back to the desktop, quit.</summary>
public static class App
{
    static readonly string built = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(2) ?? "1.0";

    static App() => Statics.OnReset(() =>
    {
        (Paused, Quitting, MinimiseRequested) = (null, null, null);
        (IsPaused, WantsToQuit) = (false, false);
        Version = built;
    });

    /// <summary>True when the window was minimised, false when it came back. Losing the focus is no pause.</summary>
    public static event Action<bool>? Paused;

    /// <summary>The last moment to save.</summary>
    public static event Action? Quitting;

    internal static event Action? MinimiseRequested;

    /// <summary>The program's version, such as "1.12". A test sets its own.</summary>
    public static string Version { get; set; } = built;

    public static bool IsPaused { get; private set; }
    public static bool WantsToQuit { get; private set; }

    public static void Minimise() => MinimiseRequested?.Invoke();

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => WantsToQuit = true;

    /// <summary>Told by the window, or by a test.</summary>
    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Paused?.Invoke(paused);
    }

    /// <summary>Told by the window when it closes, or by a test.</summary>
    public static void Close()
    {
        Quitting?.Invoke();
        Scenes.Clear();
        Preferences.FlushAndWait();
    }
}
