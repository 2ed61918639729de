namespace Tervik.Engine.Timelines;

/// <summary>Something that goes on for a while on a track.</summary>
public abstract class TimelineClip
{
    [Designer] public float Start { get; set; }

    /// <summary>In seconds; the clip's own length when not given.</summary>
    [Designer] public float? Length { get; set; }

    /// <summary>Seconds until it has its full weight, and in which it loses it again. Where two clips overlap, they make a blend.</summary>
    [Designer] public float FadeIn { get; set; }
    [Designer] public float FadeOut { get; set; }

    /// <summary>Seconds left out at its beginning.</summary>
    [Designer] public float ClipIn { get; set; }

    public float End => Start + (Length ?? OwnLength - ClipIn);

    protected virtual float OwnLength => 1;

    /// <summary>Makes what acts when a director plays this.</summary>
    /// <param name="graph">Finds objects of the scene by their paths.</param>
    protected internal abstract TimelineBehaviour CreatePlayable(Director graph, SceneObject owner);

    internal float WeightAt(float time)
    {
        var weight = 1f;
        if (time < Start + FadeIn)
            weight = (time - Start) / FadeIn;
        if (time > End - FadeOut)
            weight = MathF.Min(weight, (End - time) / FadeOut);
        return weight;
    }
}
