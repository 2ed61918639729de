namespace Dunmoth.Timeline;

/// <summary>Plays the game's sounds at points of a scripted scene.</summary>
public sealed class AudioFXTrack : TimelineTrack<AudioFX>;

/// <summary>A sound on the track.</summary>
public sealed class AudioFX : TimelineClip
{
    [Designer] public AudioFXPlayable Settings { get; private set; } = new();

    protected override float OwnLength => (float)(Settings.GetClip()?.Length ?? 1);

    protected override TimelineBehaviour CreatePlayable(Director graph, SceneObject owner) => Settings.For(owner.Transform);
}

/// <summary>What the clip plays, and where.</summary>
public sealed class AudioFXPlayable : TimelineBehaviour
{
    Transform? parent;

    [Designer] public Sound? Sound { get; private set; }

    /// <summary>From the director's object; mirrored with it.</summary>
    [Designer] public Vector3 Position { get; private set; }
    [Designer] public float Volume { get; private set; } = 1;

    public AudioClip? GetClip() => Sound?.SubItems.FirstOrDefault()?.Clip;

    internal AudioFXPlayable For(Transform owner) => new() { Sound = Sound, Position = Position, Volume = Volume, parent = owner };

    protected override void OnBehaviourPlay(in TimelineFrame frame)
    {
        if (parent.OrNull() is not { } owner)
            Sound?.Play(Volume);
        else
            Sound?.Play(owner.Position + Position * new Vector3(owner.LocalScale.X > 0 ? 1 : -1, 1, 1), null, Volume);
    }
}
