namespace Tervik.World.Sounds;

partial class Sound
{
    /// <summary>How many sounds may stand for each other until one is heard.</summary>
    const int DeepestItem = 8;

    const float VictimFade = 0.2f;

    static int depth;

    /// <summary>Plays a sound that has no place. Like all of these, it returns null when nothing can be heard.</summary>
    public static AudioObject? Play(string audioId, float volume = 1, float delay = 0, float startTime = 0) =>
        GetAudioItem(audioId)?.Play(volume, delay, startTime);

    public static AudioObject? Play(string audioId, Transform parent, float volume = 1, float delay = 0, float startTime = 0) =>
        GetAudioItem(audioId)?.Play(parent, volume, delay, startTime);

    public static AudioObject? Play(string audioId, Vector3 worldPosition, Transform? parent = null, float volume = 1, float delay = 0, float startTime = 0) =>
        GetAudioItem(audioId)?.Play(worldPosition, parent, volume, delay, startTime);

    public AudioObject? Play(float volume = 1, float delay = 0, float startTime = 0) =>
        GetCurrentAudioListener() is { Transform: var ears } ? Play(ears.Position + ears.Forward, null, volume, delay, startTime) : null;

    /// <summary>Plays it where something is, and wherever that goes.</summary>
    public AudioObject? Play(Transform parent, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(parent.Position, parent, volume, delay, startTime);

    public AudioObject? Play(Vector3 worldPosition, Transform? parent = null, float volume = 1, float delay = 0, float startTime = 0) =>
        Play(this, volume, worldPosition, parent, delay, startTime, null, 0);

    /// <summary>Plays it at a time of the audio clock.</summary>
    public static AudioObject? PlayScheduled(string audioId, double dspTime, Vector3 worldPosition, Transform? parent = null, float volume = 1, float startTime = 0) =>
        PlayScheduled(GetAudioItem(audioId), dspTime, worldPosition, parent, volume, startTime);

    public static AudioObject? PlayScheduled(Sound? sound, double dspTime, Vector3 worldPosition, Transform? parent = null, float volume = 1, float startTime = 0) =>
        Play(sound, volume, worldPosition, parent, 0, startTime, null, dspTime);

    /// <summary>Plays it as soon as another one has ended, or some seconds later.</summary>
    public static AudioObject? PlayAfter(string audioId, AudioObject playingAudio, double deltaDspTime = 0, float volume = 1, float startTime = 0) =>
        PlayAfter(GetAudioItem(audioId), playingAudio, deltaDspTime, volume, startTime);

    public static AudioObject? PlayAfter(Sound? sound, AudioObject playingAudio, double deltaDspTime = 0, float volume = 1, float startTime = 0)
    {
        var place = playingAudio.Transform;
        return PlayScheduled(sound, Audio.Now + playingAudio.TimeLeft + deltaDspTime, place.Position, place.Parent, volume, startTime);
    }

    /// <summary>What every other way to play comes down to.</summary>
    /// <param name="useExistingAudioObj">A sequence that goes on with this.</param>
    /// <param name="dspTime">The time of the audio clock at which it begins; 0 for now.</param>
    public static AudioObject? Play(
        Sound? sound, float volume, Vector3 worldPosition, Transform? parent, float delay, float startTime, AudioObject? useExistingAudioObj, double dspTime)
    {
        if (sound == null || sound.IsTooSoon(dspTime))
            return null;
        if (useExistingAudioObj == null)
            sound.MakeRoom();
        sound.lastPlayedTime = Audio.Now;
        AudioObject? playing = null;
        foreach (var variant in sound.ChooseSubItems(useExistingAudioObj))
            if (PlayAudioSubItem(variant, volume, worldPosition, parent, delay, startTime, useExistingAudioObj, dspTime) is { } started)
                (playing = started).BelongTo(sound);
        return playing;
    }

    public static AudioObject? PlayAudioSubItem(
        AudioSubItem variant, float volume, Vector3 worldPosition, Transform? parent, float delay, float startTime, AudioObject? useExistingAudioObj, double dspTime)
    {
        var sound = variant.Item;
        if (variant.SubItemType == AudioSubItem.Type.Item)
            return PlayItem(variant, volume, worldPosition, parent, delay, startTime, useExistingAudioObj, dspTime);
        if (variant.Clip is not { } clip)
            return null;
        var loudness = variant.PickVolume(volume);
        // A sequence goes on silently, so that it can be heard again.
        var isHeard = useExistingAudioObj != null || sound.Settings.PlayWithZeroVolume || loudness * sound.Settings.VolumeTotal > 0 && MasterVolume > 0;
        if (!isHeard)
            return null;
        if (sound.Settings.AudioObjectPrefab == null)
        {
            Log.Error($"Audio Prefab for sound {sound.Name} is not set");
            return null;
        }
        var wait = delay + variant.Delay + sound.Delay + Chance.Range(0, variant.RandomDelay);
        var from = (variant.RandomStartPosition ? Chance.Range(0, (float)clip.Length) : startTime) + variant.ClipStartTime;
        var playing = useExistingAudioObj ?? AudioObject.Make(sound, volume, worldPosition, parent);
        playing?.Begin(variant, volume > 0 ? loudness / volume : variant.PickVolume(1), (dspTime > 0 ? dspTime : Audio.Now) + wait, from);
        return playing;
    }

    /// <summary>One that wakes together with whoever asks counts too.</summary>
    public static AudioListener? GetCurrentAudioListener() => AudioListener.Current ?? Scenes.Find<AudioListener>();

    static AudioObject? PlayItem(
        AudioSubItem variant, float volume, Vector3 worldPosition, Transform? parent, float delay, float startTime, AudioObject? useExistingAudioObj, double dspTime)
    {
        if (depth >= DeepestItem)
        {
            Log.Error($"The sound {variant.Item.Name} leads back to itself");
            return null;
        }
        depth++;
        var playing = Play(GetAudioItem(variant.ItemModeAudioID), volume, worldPosition, parent, delay, startTime, useExistingAudioObj, dspTime);
        depth--;
        return playing;
    }

    bool IsTooSoon(double dspTime) => dspTime == 0 && lastPlayedTime > 0 && Audio.Now - lastPlayedTime < MinTimeBetweenPlayCalls;

    /// <summary>Ends the oldest one when as many are heard as may be.</summary>
    void MakeRoom()
    {
        if (MaxInstanceCount <= 0)
            return;
        var playing = GetPlayingSoundObjects(this);
        if (playing.Count < MaxInstanceCount)
            return;
        var isFull = playing.Count == MaxInstanceCount;
        playing.Where(one => !isFull || !one.IsFadingOut).MinBy(one => one.StartedAt)?.Stop(isFull ? VictimFade : 0);
    }
}
