namespace Tervik.Engine.Sound;

/// <summary>Plays clips from its place in the scene. What plays is its <see cref="Voice"/>: pause, fade or stop that.</summary>
public sealed class AudioSource : Component
{
    [Designer] public AudioClip? Clip { get; set; }
    [Designer] public float Volume { get; set; } = 1;

    /// <summary>How fast the clip runs: 2 is an octave higher.</summary>
    [Designer] public float Pitch { get; set; } = 1;

    /// <summary>From -1, left, to 1, right.</summary>
    [Designer] public float Pan { get; set; }
    [Designer] public bool IsLooping { get; set; }

    /// <summary>How much its place matters: 0 not at all, 1 fully.</summary>
    [Designer] public float SpatialBlend { get; set; }

    /// <summary>Up to here it is heard at full volume.</summary>
    [Designer] public float MinDistance { get; set; } = 1;

    /// <summary>From here on it gets no softer.</summary>
    [Designer] public float MaxDistance { get; set; } = 500;

    public AudioGroup Group { get; set; } = Audio.Effects;

    /// <summary>What <see cref="Play"/> began last.</summary>
    public Voice? Voice { get; private set; }

    /// <summary>Plays the clip in place of what played before.</summary>
    /// <param name="at">A time of the audio clock, or 0 for now.</param>
    /// <param name="from">The second of the clip to begin with.</param>
    /// <param name="fadeIn">Seconds to full volume.</param>
    public Voice? Play(double at = 0, double from = 0, float fadeIn = 0)
    {
        Voice?.Stop();
        Voice = Clip == null ? null : new(Clip) { Group = Group, Time = from };
        if (Voice == null)
            return null;
        Tune(Voice);
        return Audio.Play(Voice, at, fadeIn);
    }

    protected internal override void OnLateFrame()
    {
        if (Voice is { IsPlaying: true })
            Tune(Voice);
    }

    protected internal override void OnDisable() => Voice?.Stop();

    void Tune(Voice voice)
    {
        var (near, side) = Hear();
        voice.Volume = Volume * float.Lerp(1, near, SpatialBlend);
        voice.Pan = Math.Clamp(Pan + side * SpatialBlend, -1, 1);
        voice.Pitch = Pitch;
        voice.IsLooping = IsLooping;
    }

    /// <summary>How near this is to the listener, from 0 to 1, and on which side.</summary>
    (float Near, float Side) Hear()
    {
        if (SpatialBlend == 0 || AudioListener.Current is not { } listener)
            return (1, 0);
        var way = Transform.Position - listener.Transform.Position;
        var least = MathF.Max(MinDistance, 0.01f);
        var distance = MathF.Max(way.Length(), least);
        return (least / MathF.Min(distance, MathF.Max(MaxDistance, least)), Vector3.Dot(way, listener.Transform.Right) / distance);
    }
}
