using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Window;

/// <summary>The native window in which the game runs: it feeds what the player does, steps the frames and shows them.</summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>
    /// While a curtain is closed the player sees how far the game has come after so many seconds. Between two pictures the game works for a few times
    /// as long as one takes.
    /// </summary>
    const double Soonest = 1 / 30.0, Latest = 0.1, Diligence = 3;

    readonly WindowOptions options;
    readonly Painter painter;
    readonly InputPump input = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    long pictureBegun, lastShown;
    bool isShown;
    int frames;

    /// <summary>Opens the window. Throws a <see cref="WindowException"/> when the graphics card can't draw the game.</summary>
    /// <param name="onOpen">Waits for whatever other threads do with the game while the graphics driver opens the window.</param>
    public GameWindow(WindowOptions options, Action? onOpen = null)
    {
        this.options = options;
        NativeWindow.Open(options);
        onOpen?.Invoke();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        input.Measure();
        painter = new();
        Audio.Open();
        App.Paused += Audio.SetPaused;
        App.MinimiseRequested += Raylib.MinimizeWindow;
        App.LinkRequested += OpenLink;
        Loop.Drawing += Paint;
        Clipboard.Connect(Raylib.GetClipboardText_, Raylib.SetClipboardText);
    }

    /// <summary>Runs the game until the player closes the window or the game quits.</summary>
    public void Run()
    {
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInstead);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInstead);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInstead);
        while (!IsOver)
            if (IsMinimised())
                Rest();
            else
                RunFrame();
        App.Close();
    }

    /// <summary>One frame: what the player did, what the game does, and the picture of it.</summary>
    public void RunFrame()
    {
        input.Measure();
        input.Pump();
        var seconds = (float)clock.Elapsed.TotalSeconds;
        clock.Restart();
        isShown = !Curtain.IsClosed || Stopwatch.GetElapsedTime(lastShown).TotalSeconds > Pause;
        Loop.Step(seconds);
        if (isShown)
            Show();
        InputPump.Poll();
    }

    double Pause => Math.Clamp(Stopwatch.GetElapsedTime(pictureBegun, lastShown).TotalSeconds * Diligence, Soonest, Latest);

    void Paint()
    {
        if (!isShown)
            return;
        pictureBegun = Stopwatch.GetTimestamp();
        Raylib.BeginDrawing();
        painter.Paint();
    }

    /// <summary>What raylib's own end of a frame does, but for reading the events.</summary>
    void Show()
    {
        frames++;
        if (IsOver && options.Shot is { } file)
            Screenshot.Save(file);
        Rlgl.DrawRenderBatchActive();
        Raylib.SwapScreenBuffer();
        if (Screen.FrameRate > 0 && !Curtain.IsClosed)
            Raylib.WaitTime(1.0 / Screen.FrameRate - clock.Elapsed.TotalSeconds);
        lastShown = Stopwatch.GetTimestamp();
    }

    public void Dispose()
    {
        Loop.Drawing -= Paint;
        App.LinkRequested -= OpenLink;
        App.MinimiseRequested -= Raylib.MinimizeWindow;
        App.Paused -= Audio.SetPaused;
        Audio.Close();
        painter.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Ctrl+C, logging out and closing the terminal save the game as closing the window does. Whoever asks twice won't wait.</summary>
    static void QuitInstead(PosixSignalContext signal)
    {
        signal.Cancel = !App.WantsToQuit;
        App.Quit();
    }

    bool IsOver => App.WantsToQuit || Raylib.WindowShouldClose() || options.Frames > 0 && frames >= options.Frames;

    static bool IsMinimised()
    {
        App.SetPaused(Raylib.IsWindowMinimized());
        return App.IsPaused;
    }

    void Rest()
    {
        InputPump.Poll();
        Raylib.WaitTime(0.05);
        clock.Restart();
    }

    static void OpenLink(string link) => Process.Start(new ProcessStartInfo(link) { UseShellExecute = true })?.Dispose();
}
