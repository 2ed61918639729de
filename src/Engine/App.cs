using System.ComponentModel;
using System.Reflection;

namespace Tervik.Engine;

/// <summary>The running program as the game sees it: pause, resume, back to the desktop, quit.</summary>
public static class App
{
    static readonly string built = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(2) ?? "1.0";

    static App() => Statics.OnReset(() =>
    {
        (Paused, Quitting, MinimiseRequested, LinkRequested) = (null, null, null, null);
        (IsPaused, WantsToQuit) = (false, false);
        Version = built;
    });

    /// <summary>True when the window was minimised, false when it came back. Losing the focus is no pause.</summary>
    public static event Action<bool>? Paused;

    /// <summary>The last moment to save.</summary>
    public static event Action? Quitting;

    /// <summary>A web page, a mail or a folder to be opened outside the game. The window answers this.</summary>
    public static event Action<string>? LinkRequested;

    internal static event Action? MinimiseRequested;

    /// <summary>The program's version, such as "1.12". A test sets its own.</summary>
    public static string Version { get; set; } = built;

    public static bool IsPaused { get; private set; }
    public static bool WantsToQuit { get; private set; }

    public static void Minimise() => MinimiseRequested?.Invoke();

    /// <summary>
    /// Opens a web page or a mail. Links come from servers too, so nothing else is let through to the system. False when the system takes it
    /// no more than we do, for one because it is too long.
    /// </summary>
    public static bool OpenLink(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https") && !(uri.Scheme == "mailto" && IsPlainMail(uri)))
        {
            Log.Warning($"\"{link}\" is neither a web page nor a plain mail.");
            return false;
        }
        return Ask(link);
    }

    /// <summary>Shows a folder of the game to the player.</summary>
    public static void OpenFolder(string path)
    {
        if (Directory.Exists(path))
            Ask(path);
    }

    static bool Ask(string link)
    {
        try
        {
            LinkRequested?.Invoke(link);
            return true;
        }
        catch (Win32Exception error)
        {
            Log.Warning($"\"{link[..Math.Min(link.Length, 100)]}\" can't be opened: {error.Message}");
            return false;
        }
    }

    /// <summary>Some mail programs would attach files of the player's that a link names.</summary>
    static bool IsPlainMail(Uri mail) =>
        mail.Query.TrimStart('?').Split('&').All(field => field.Split('=')[0].ToLowerInvariant() is "" or "subject" or "body" or "to" or "cc");

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => WantsToQuit = true;

    /// <summary>Told by the window, or by a test.</summary>
    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        using var scope = MainThread.Enter();
        Guard.Raise(Paused, paused);
    }

    /// <summary>Told by the window when it closes, or by a test.</summary>
    public static void Close()
    {
        using var scope = MainThread.Enter();
        Guard.Raise(Quitting);
        Scenes.Clear();
        Preferences.FlushAndWait();
    }
}
