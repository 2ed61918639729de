using System.Diagnostics;

/// <summary>Runs inside the game's own program, by the runtime's leave, and tells when the player saw something and could press a button of the town, and how long the first save took.</summary>
static class StartupHook
{
    static readonly long start = long.Parse(Environment.GetEnvironmentVariable(Starting.StartVariable)!);

    public static void Initialize() => MainThread.Post(Watch);

    /// <summary>At the start of each frame, when the one before has been shown.</summary>
    static void Watch()
    {
        if (Time.Frame == 2)
            Tell(Starting.FirstPicture);
        if (UIProbe.Find("Shop") is { } button && UIProbe.CanBeHit(button))
        {
            Tell(Starting.Playable);
            var save = Stopwatch.GetTimestamp();
            Player.Current.Save(forced: true);
            Tell(Starting.FirstSave, save);
            App.Quit();
            return;
        }
        MainThread.Post(Watch);
    }

    static void Tell(string what) => Tell(what, start);

    static void Tell(string what, long since) => Console.WriteLine($"{what}{Stopwatch.GetElapsedTime(since).TotalSeconds:R}");
}
