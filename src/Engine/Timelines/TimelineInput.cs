namespace Tervik.Engine.Timelines;

/// <summary>A clip that takes part in a playing track.</summary>
public sealed class TimelineInput
{
    readonly TimelineClip clip;

    internal TimelineInput(TimelineClip clip, TimelineBehaviour behaviour) => (this.clip, Behaviour) = (clip, behaviour);

    public TimelineBehaviour Behaviour { get; }

    /// <summary>0 while the clip doesn't play.</summary>
    public float Weight { get; private set; }

    /// <summary>Seconds since the clip began, with those that were left out.</summary>
    public float Time { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays the clip from one time of the timeline to another; one that lies between both is told that it began and ended.</summary>
    internal void Advance(Director director, object? binding, float from, float to)
    {
        var isInside = to >= clip.Start && to < clip.End;
        var isPassed = !IsPlaying && !isInside && clip.Start >= from && clip.Start < to;
        Time = Math.Clamp(to, clip.Start, clip.End) - clip.Start + clip.ClipIn;
        Weight = isInside ? clip.WeightAt(to) : 0;
        var frame = new TimelineFrame(director, binding, Time, Weight);
        if (!IsPlaying && (isInside || isPassed))
        {
            IsPlaying = true;
            Behaviour.OnBehaviourPlay(frame);
        }
        if (isInside)
            Behaviour.ProcessFrame(frame);
        else
            Pause(director, binding);
    }

    internal void Pause(Director director, object? binding)
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Behaviour.OnBehaviourPause(new(director, binding, Time, Weight));
    }
}
