namespace Tervik.Engine.UserInput;

/// <summary>The text that the player copied last. With a window it is the system's, without one it stays in the program.</summary>
public static class Clipboard
{
    static string kept = "";
    static Func<string>? read;
    static Action<string>? write;

    static Clipboard() => Statics.OnReset(() => (kept, read, write) = ("", null, null));

    public static string Text
    {
        get => read?.Invoke() ?? kept;
        set
        {
            kept = value;
            write?.Invoke(value);
        }
    }

    internal static void Connect(Func<string> reader, Action<string> writer) => (read, write) = (reader, writer);
}
