namespace Tervik.Engine.Timelines;

/// <summary>Plays a timeline with the objects below its own, or with others that are bound to the tracks.</summary>
public sealed class Director : Component
{
    readonly Dictionary<TimelineTrack, object?> bindings = [];
    PlayingTrack[]? tracks;

    /// <summary>Exchanging it ends what plays.</summary>
    [Designer]
    public Timeline? Timeline
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    [Designer] public bool PlaysOnStart { get; set; }
    [Designer] public bool IsLooping { get; set; }
    [Designer] public float Speed { get; set; } = 1;

    /// <summary>After the end, or when it was stopped before.</summary>
    public event Action<Director>? Stopped;

    public float Time { get; private set; }
    public bool IsPlaying { get; private set; }

    /// <summary>What a track acts on: what it was bound to, or else what its path leads to.</summary>
    public object? GetBinding(TimelineTrack track) =>
        bindings.TryGetValue(track, out var bound) ? bound.OrNull() : SceneObject.Find(track.Target);

    /// <summary>Binds a scene object or a component to a track. It counts from the next start.</summary>
    public void SetBinding(TimelineTrack track, object? target) => bindings[track] = target;

    /// <summary>Begins, or goes on after a pause.</summary>
    public void Play()
    {
        if (IsPlaying || Timeline == null)
            return;
        tracks ??= [.. Timeline.Tracks.Select(track => new PlayingTrack(this, track))];
        IsPlaying = true;
        Advance(Time, Time);
    }

    public void Play(Timeline timeline)
    {
        Stop();
        Timeline = timeline;
        Play();
    }

    /// <summary>Holds everything as it is until the next <see cref="Play()"/>.</summary>
    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        foreach (var track in tracks!)
            track.Pause(Time);
    }

    public void Stop()
    {
        if (tracks is not { } playing)
            return;
        (tracks, IsPlaying) = (null, false);
        foreach (var track in playing)
            Guard.Call(track, track => track.Stop(Time));
        Time = 0;
        Stopped?.Invoke(this);
    }

    protected internal override void OnStart()
    {
        if (PlaysOnStart)
            Play();
    }

    protected internal override void OnAnimate()
    {
        if (!IsPlaying)
            return;
        var (from, length) = (Time, Timeline!.Length);
        Time += Running.Time.Delta * Speed;
        if (Time < length)
        {
            Advance(from, Time);
            return;
        }
        // The last moment in which the last clips still play.
        if (!Advance(from, MathF.BitDecrement(length)))
            return;
        if (!IsLooping || length <= 0)
            Stop();
        else if (IsPlaying)
            Advance(0, Time %= length);
    }

    protected internal override void OnDisable() => Stop();

    /// <summary>What a track does may stop the director or make it play something else; then the answer is false.</summary>
    bool Advance(float from, float to)
    {
        var playing = tracks;
        for (var i = 0; i < playing?.Length && tracks == playing; i++)
            playing[i].Advance(from, to);
        return tracks == playing;
    }
}
