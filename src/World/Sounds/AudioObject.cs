namespace Tervik.World.Sounds;

/// <summary>
/// A sound that plays, perhaps as a sequence of variants. It borrows a scene object for as long as it is heard,
/// so a kept reference can't reach any later sound.
/// </summary>
public sealed class AudioObject
{
    const string PoolName = "sounds";

    static readonly List<AudioObject> all = [];

    readonly SceneObject place;

    /// <summary>Two, which take turns when a sequence goes on before its last part has ended.</summary>
    readonly AudioSource[] sources;

    /// <summary>Of what each source plays: the next part is planned while the one before is still heard.</summary>
    readonly float[] loudness = new float[2];

    AudioSource source;
    int heard, begun;
    double endsAt;
    bool isStopping;

    static AudioObject() => Statics.OnReset(all.Clear);

    AudioObject(SceneObject place, Sound sound, float volume)
    {
        this.place = place;
        sources = [.. place.GetAll<AudioSource>().Take(2)];
        while (sources.Length < 2)
            sources = [.. sources, place.Add<AudioSource>()];
        source = sources[1];
        SetDistances(sound.Settings.AudioObjectPrefab!.Get<AudioSource>() is { } usual ? (usual.MinDistance, usual.MaxDistance) : (1, 500));
        (Sound, Volume, LastChosen) = (sound, volume, sound.LastChosen);
        all.Add(this);
    }

    /// <summary>Every sound that plays or is paused.</summary>
    public static IReadOnlyList<AudioObject> All => all;

    /// <summary>Raised when the last of it was heard, also after a stop.</summary>
    public event Action<AudioObject>? CompletelyPlayed;

    /// <summary>The definition that was asked for, also when a variant led to another one.</summary>
    public Sound Sound { get; private set; }

    /// <summary>The definition whose variant is heard.</summary>
    public Sound.AudioSubItem SubItem { get; private set; } = null!;
    public SoundDatabase.CategorySettings Category => SubItem.Item.Settings;

    /// <summary>Where a sequence has come to.</summary>
    public int LastChosen { get; internal set; }

    /// <summary>When it began, in seconds since the start.</summary>
    public double StartedAt { get; } = Time.RealNow;

    public Transform Transform => place.Transform;
    public bool IsPlaying => source.Voice is { IsPlaying: true };
    public bool IsPaused => source.Voice is { IsPaused: true };
    public bool IsFadingOut => isStopping;

    /// <summary>Seconds until the clip that is heard has ended.</summary>
    public double TimeLeft => IsPlaying ? SubItem.Clip!.Length - source.Voice!.Time : 0;

    public float Volume
    {
        get;
        set
        {
            field = value;
            ApplyVolume();
        }
    }

    /// <summary>How fast it runs: 2 is an octave higher.</summary>
    public float pitch { get => source.Pitch; set => source.Pitch = value; }

    /// <summary>Ends it. Below 0, it fades out as its variant says.</summary>
    public void Stop(float fadeOutLength = -1)
    {
        var hasOutro = !isStopping && fadeOutLength != 0 && SubItem.Item.HasOutro(SubItem.SubItemId);
        isStopping = true;
        foreach (var part in sources)
            part.Voice?.Stop(fadeOutLength < 0 ? SubItem.FadeOut : fadeOutLength);
        if (hasOutro)
            Sound.PlayAudioSubItem(SubItem.Item.SubItems[^1], Volume, Transform.Position, null, 0, 0, this, 0);
    }

    public void Pause(float fadeOutLength = 0)
    {
        foreach (var part in sources)
            part.Voice?.Pause(fadeOutLength);
    }

    public void Unpause(float fadeInLength = 0)
    {
        foreach (var part in sources)
            part.Voice?.Resume(fadeInLength);
    }

    /// <summary>Lets it go on where it is, whatever becomes of what it followed.</summary>
    public void Detach() => Transform.SetParent(null);

    /// <summary>Null where everything is coming to its end.</summary>
    internal static AudioObject? Make(Sound sound, float volume, Vector3 position, Transform? parent)
    {
        var (settings, template) = (sound.Settings, sound.Settings.AudioObjectPrefab!);
        SceneObject? place;
        if (sound.DestroyOnLoad && settings.UsePooledSoundObjects)
        {
            var pool = Pool.FindOrMake(PoolName);
            pool.Register(template);
            place = pool.Spawn(template.Name, position, Quaternion.Identity, parent);
        }
        else
        {
            place = template.Copy(parent);
            (place.Transform.Position, place.Transform.Rotation) = (position, Quaternion.Identity);
            if (!sound.DestroyOnLoad && parent == null)
                place.MoveTo(Scenes.Lasting);
        }
        return place.IsAlive() ? new(place, sound, volume) : null;
    }

    /// <param name="variant">What is heard.</param>
    /// <param name="volume">Its own, before those of this sound and of everything else.</param>
    /// <param name="at">A time of the audio clock.</param>
    /// <param name="from">The second of the clip to begin with.</param>
    internal void Begin(Sound.AudioSubItem variant, float volume, double at, double from)
    {
        var (sound, clip) = (variant.Item, variant.Clip!);
        var turn = source == sources[0] ? 1 : 0;
        (SubItem, source, loudness[turn]) = (variant, sources[turn], volume);
        place.Name = "SoundObject:" + clip.Name;
        (source.Clip, source.Pitch, source.Pan, source.SpatialBlend) = (clip, variant.PickPitch(), variant.Pan2D, sound.SpatialBlend);
        source.IsLooping = sound.IsLooping(variant.SubItemId);
        ApplyVolume();
        var voice = source.Play(at, from, variant.FadeIn)!;
        voice.EndTime = variant.ClipStopTime;
        voice.Ended += OnEnded;
        heard++;
        endsAt = Math.Max(at, Audio.Now) + ((variant.ClipStopTime > 0 ? variant.ClipStopTime : clip.Length) - from) / source.Pitch;
        if (++begun == 1)
            GoOn();
    }

    /// <summary>Makes it a play of the definition that was asked for.</summary>
    internal void BelongTo(Sound sound)
    {
        Sound = sound;
        if (sound.OverrideAudioSourceSettings)
            SetDistances((sound.AudioSourceMinDistance, sound.AudioSourceMaxDistance));
    }

    internal void ApplyVolume()
    {
        if (SubItem == null)
            return;
        var volume = Sound.SoundMuted ? 0 : Volume * Category.VolumeTotal * Sound.MasterVolume;
        for (var i = 0; i < sources.Length; i++)
            sources[i].Volume = loudness[i] * volume;
    }

    /// <summary>Has the next part of a sequence begin when this one ends.</summary>
    void GoOn()
    {
        var sound = SubItem.Item;
        if (!isStopping && place.IsActive && sound.GoesOn(SubItem.SubItemId, begun))
            Sound.Play(sound, Volume, Transform.Position, null, 0, 0, this, endsAt - sound.LoopSequenceOverlap + Chance.Range(0, sound.LoopSequenceRandomDelay));
    }

    void SetDistances((float Min, float Max) distances)
    {
        foreach (var part in sources)
            (part.MinDistance, part.MaxDistance) = distances;
    }

    void OnEnded(Voice voice)
    {
        GoOn();
        if (--heard > 0)
            return;
        all.Remove(this);
        CompletelyPlayed?.Invoke(this);
        Pool.Despawn(place);
    }
}
