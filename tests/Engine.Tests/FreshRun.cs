namespace Tervik.Engine.Tests;

/// <summary>A test class that begins every test with the statics of a new run.</summary>
public abstract class FreshRun : IDisposable
{
    readonly List<string> errors = [];

    protected FreshRun() => StartAnew();

    /// <summary>Goes on with the next run of the program.</summary>
    protected void StartAnew()
    {
        Statics.Reset();
        Log.Written += Keep;
    }

    /// <summary>Errors logged so far, taken away by the test that expects them.</summary>
    protected List<string> TakeErrors()
    {
        var taken = errors.ToList();
        errors.Clear();
        return taken;
    }

    protected static void Frames(int count, float seconds = 0.1f)
    {
        for (var i = 0; i < count; i++)
            Loop.Step(seconds);
    }

    public virtual void Dispose()
    {
        Log.Written -= Keep;
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }

    void Keep(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            errors.Add(entry.Text);
    }
}
