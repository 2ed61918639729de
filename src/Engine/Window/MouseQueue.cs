using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tervik.Engine.Window;

/// <summary>
/// What the mouse's buttons and wheel did since the last frame, in order. raylib tells only how they stand now: in a slow frame it would
/// miss a quick click. Under X11 they still wait in the queue that raylib is about to empty; elsewhere this stays empty.
/// </summary>
static unsafe partial class MouseQueue
{
    const int Press = 4, Release = 5;
    const uint Left = 1, WheelUp = 4, WheelDown = 5;

    static readonly nint display = FindDisplay();
    static readonly List<ButtonEvent> seen = [];

    public static bool IsKnown => display != 0;

    /// <summary>To be called just before raylib reads the same events.</summary>
    public static void Look()
    {
        if (IsKnown)
            XCheckIfEvent(display, out _, &Note, 0);
    }

    /// <summary>Tells the game, and answers whether the left button ended up down, if it moved at all.</summary>
    public static bool? Feed()
    {
        bool? isDown = null;
        foreach (var happened in seen)
            if (happened.Button == Left)
                FeedButton(happened, (isDown = happened.Type == Press).Value);
            else if (happened is { Button: WheelUp or WheelDown, Type: Press })
                Input.FeedWheel(happened.Button == WheelUp ? 1 : -1);
        seen.Clear();
        return isDown;
    }

    static void FeedButton(ButtonEvent happened, bool isDown)
    {
        Input.FeedMove(new(happened.X, Screen.Size.Y - happened.Y));
        if (isDown)
            Input.FeedPress();
        else
            Input.FeedRelease();
    }

    /// <summary>Refuses every event, which leaves it in the queue.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Note(nint display, ButtonEvent* happened, nint argument)
    {
        if (happened->Type is Press or Release)
            seen.Add(*happened);
        return 0;
    }

    static nint FindDisplay()
    {
        try
        {
            return OperatingSystem.IsLinux() && Environment.Is64BitProcess ? glXGetCurrentDisplay() : 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            return 0;
        }
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial int XCheckIfEvent(
        nint display, out ButtonEvent found, delegate* unmanaged[Cdecl]<nint, ButtonEvent*, nint, int> isWanted, nint argument);

    /// <summary>The fields in use of an event of X11, which is 192 bytes long.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public uint Button;
    }
}
