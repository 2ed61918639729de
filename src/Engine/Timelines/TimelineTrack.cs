namespace Tervik.Engine.Timelines;

/// <summary>One thread of a scripted scene, which acts on one object.</summary>
public abstract class TimelineTrack
{
    /// <summary>The path, below the director's object, of what the track acts on; "" is that object. A director can bind it otherwise.</summary>
    [Designer] public string Target { get; set; } = "";

    public abstract IReadOnlyList<TimelineClip> Clips { get; }

    /// <summary>Makes what acts in every frame, after the clips, on all of them together. Null when the clips do all.</summary>
    protected internal virtual TimelineBehaviour? CreateTrackMixer(Director graph, SceneObject owner, int inputCount) => null;
}

/// <summary>A track that takes one kind of clip.</summary>
public abstract class TimelineTrack<T> : TimelineTrack where T : TimelineClip
{
    [Designer] readonly List<T> clips = [];

    public override IReadOnlyList<T> Clips => clips;

    public void Add(T clip) => clips.Add(clip);
}
