namespace Tervik.Engine.Timelines;

/// <summary>What a clip or a whole track does while a director plays.</summary>
public abstract class TimelineBehaviour
{
    /// <summary>For a track's mixer: its clips, with their weights of this frame.</summary>
    public IReadOnlyList<TimelineInput> Inputs { get; internal set; } = [];

    protected internal virtual void OnBehaviourPlay(in TimelineFrame frame) { }

    /// <summary>At the clip's end, and when the director pauses or stops on the way.</summary>
    protected internal virtual void OnBehaviourPause(in TimelineFrame frame) { }

    protected internal virtual void ProcessFrame(in TimelineFrame frame) { }

    /// <summary>When the director stops: the time to tidy up.</summary>
    protected internal virtual void OnStop(in TimelineFrame frame) { }
}

/// <summary>A moment of a playing clip or track.</summary>
/// <param name="Binding">What the track acts on: an object, one of its components, or null.</param>
/// <param name="Time">Seconds since the clip began, with those that were left out.</param>
/// <param name="Weight">How much of it counts, 0 to 1.</param>
public readonly record struct TimelineFrame(Director Director, object? Binding, float Time, float Weight);
