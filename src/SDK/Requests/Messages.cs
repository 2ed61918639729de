namespace Tervik.SDK.Requests;

/// <summary>Asks for short messages and questions. Whoever shows them listens here.</summary>
public static class Messages
{
    public delegate void DialogRequest(
        string title, Action<int>? onResult, string? message, IEnumerable<ILabeledIcon>? icons, bool isQueued, string[] buttons);

    static Messages() => Statics.OnReset(() =>
        (OnMessageShowRequested, OnMessageHideRequested, OnDialogRequested) = (null, null, null));

    /// <summary>The text and the seconds for which it is to stay.</summary>
    public static event Action<string, float>? OnMessageShowRequested;
    public static event Action? OnMessageHideRequested;
    public static event DialogRequest? OnDialogRequested;

    public static void Show(string message, float duration) => OnMessageShowRequested?.Invoke(message, duration);

    public static void Hide() => OnMessageHideRequested?.Invoke();

    /// <summary>Asks the player at once; the result is the index of the chosen button.</summary>
    public static void ShowDialog(
        string title, Action<int>? onResult, string? message, IEnumerable<ILabeledIcon>? icons, params string[] buttons) =>
        OnDialogRequested?.Invoke(title, onResult, message, icons, false, buttons);

    public static void ShowDialog(string title, Action<int>? onResult, IEnumerable<ILabeledIcon> icons, params string[] buttons) =>
        ShowDialog(title, onResult, null, icons, buttons);

    public static void ShowDialog(string title, Action<int>? onResult, string message, params string[] buttons) =>
        ShowDialog(title, onResult, message, null, buttons);

    /// <summary>Asks the player as soon as the screen is free.</summary>
    public static void ShowDialogQueued(
        string title, Action<int>? onResult, string? message, IEnumerable<ILabeledIcon>? icons, params string[] buttons) =>
        OnDialogRequested?.Invoke(title, onResult, message, icons, true, buttons);

    public static void ShowDialogQueued(string title, Action<int>? onResult, IEnumerable<ILabeledIcon> icons, params string[] buttons) =>
        ShowDialogQueued(title, onResult, null, icons, buttons);

    public static void ShowDialogQueued(string title, Action<int>? onResult, string message, params string[] buttons) =>
        ShowDialogQueued(title, onResult, message, null, buttons);
}
