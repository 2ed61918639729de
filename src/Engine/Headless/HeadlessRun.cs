using System.Runtime.CompilerServices;

namespace Tervik.Engine.Headless;

/// <summary>
/// The game without a window, on a device of its own. Frames are stepped by hand, and the pointer and the keys do what the player would.
/// </summary>
public class HeadlessRun : IDisposable
{
    const float FrameTime = 0.1f;

    /// <summary>How long each single thing takes that the player does.</summary>
    const float Moment = 0.02f;

    readonly string folder = Directory.CreateTempSubdirectory("run-").FullName;
    readonly List<LogEntry> log = [];

    /// <summary>The device's memory, which outlives the run.</summary>
    readonly MemoryStore disk = new();

    public HeadlessRun() => StartAnew();

    /// <summary>The device's clock. It moves with <see cref="Play"/> and by hand, not with single frames.</summary>
    public WallClock Clock { get; } = new(new(2025, 6, 1, 12, 0, 0));

    /// <summary>Everything logged so far, in all runs.</summary>
    public IReadOnlyList<LogEntry> Logged
    {
        get { lock (log) return [.. log]; }
    }

    /// <summary>Begins the next run on the same device, as if the last one had been killed.</summary>
    public void StartAnew()
    {
        Statics.Reset();
        Log.Written += Keep;
        DataFolder.Path = folder;
        Preferences.Open(disk);
        Time.Clock = Clock;
        Chance.Source = new Random(1);
        Http.Carry = (_, _) => throw new HttpRequestException("There is no network here.");
    }

    /// <summary>Closes the window and begins the next run on the same device.</summary>
    public void Restart()
    {
        App.Close();
        StartAnew();
    }

    public static void Frames(int count, float seconds = FrameTime)
    {
        for (var i = 0; i < count; i++)
            Loop.Step(seconds);
    }

    /// <summary>Lets time pass in the game and on the wall.</summary>
    public void Play(double seconds)
    {
        var (start, count) = (Clock.Utc, (int)Math.Ceiling(seconds / FrameTime - 1e-6));
        for (var i = 1; i <= count; i++)
        {
            // Many steps must not add up to a little less than the whole.
            Clock.Utc = start + TimeSpan.FromSeconds(seconds) * i / count;
            Frames(1, (float)(seconds / count));
        }
    }

    /// <summary>The bytes that something leaves behind each time it is done.</summary>
    public static long GarbageOf(Action deed)
    {
        // Now and then the runtime itself takes a little while it compiles better code.
        return Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            deed();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
    }

    /// <summary>The texts in sight, perhaps only those on the element of a name.</summary>
    public static List<string> TextsInSight(string? element = null) => UIProbe.Texts(element == null ? null : Find(element));

    /// <summary>Where to point at the element in sight that has this name or text.</summary>
    public static Vector2 At(string nameOrText) => UIProbe.PixelOf(Find(nameOrText));

    /// <summary>Clicks the element that has this name or text, as a player can only when nothing covers it.</summary>
    public static void Click(string nameOrText)
    {
        if (!UIProbe.CanBeHit(Find(nameOrText)))
            throw new InvalidOperationException($"A click on \"{nameOrText}\" would hit something else.");
        Click(At(nameOrText));
    }

    [OverloadResolutionPriority(1)]
    public static void Click(Vector2 pixel)
    {
        Press(pixel);
        Release();
    }

    /// <summary>Presses, moves in some steps and lets go.</summary>
    public static void Drag(Vector2 from, Vector2 to)
    {
        const int Steps = 5;
        Press(from);
        for (var i = 1; i <= Steps; i++)
            Move(Vector2.Lerp(from, to, (float)i / Steps));
        Release();
    }

    [OverloadResolutionPriority(1)]
    public static void Press(Vector2 pixel)
    {
        Input.FeedMove(pixel);
        Input.FeedPress();
        Frames(1, Moment);
    }

    public static void Move(Vector2 pixel)
    {
        Input.FeedMove(pixel);
        Frames(1, Moment);
    }

    public static void Release()
    {
        Input.FeedRelease();
        Frames(1, Moment);
    }

    /// <summary>Turns the wheel at a place, away from the player when positive.</summary>
    public static void Wheel(Vector2 pixel, float notches)
    {
        Input.FeedMove(pixel);
        Input.FeedWheel(notches);
        Frames(1, Moment);
    }

    /// <summary>Strikes keys one after the other.</summary>
    public static void Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
        {
            Input.FeedKey(key, down: true);
            Frames(1, Moment);
            Input.FeedKey(key, down: false);
        }
        Frames(1, Moment);
    }

    /// <summary>Strikes a key while another is held.</summary>
    public static void PressWith(Key held, Key key)
    {
        Input.FeedKey(held, down: true);
        Press(key);
        Input.FeedKey(held, down: false);
        Frames(1, Moment);
    }

    public static void Type(string text)
    {
        Input.FeedText(text);
        Frames(1, Moment);
    }

    /// <summary>Errors logged so far, taken away by the test that expects them.</summary>
    public List<string> TakeErrors()
    {
        lock (log)
        {
            var errors = log.FindAll(entry => entry.Level == LogLevel.Error);
            log.RemoveAll(errors.Contains);
            return errors.ConvertAll(error => error.Text);
        }
    }

    public virtual void Dispose()
    {
        Statics.Reset();
        Clean(attempts: 50);
        GC.SuppressFinalize(this);
    }

    /// <summary>Files that are still being written may turn up while the folder is emptied.</summary>
    void Clean(int attempts)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException) when (attempts > 1)
        {
            Thread.Sleep(20);
            Clean(attempts - 1);
        }
    }

    static SceneObject Find(string nameOrText) =>
        UIProbe.Find(nameOrText) ?? throw new InvalidOperationException($"No \"{nameOrText}\" is in sight. These texts are: {string.Join(", ", UIProbe.Texts())}.");

    void Keep(LogEntry entry)
    {
        lock (log)
            log.Add(entry);
    }
}
