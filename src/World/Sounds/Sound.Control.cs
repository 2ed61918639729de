/*
 * Acts on sounds already under way: the lookups copy matches out of AudioObject.All by definition,
 * id or category, and the stop and pause methods go through that copy. Volumes are stored first,
 * then ApplyVolumes has each AudioObject work out its loudness anew. Once Listen has run, requests
 * raised on AudioController also end in Play.
 */
namespace Tervik.World.Sounds;

partial class Sound
{
    /// <summary>Smaller changes of the volume of everything can't be heard.</summary>
    const float SmallestStep = 0.01f;

    static Sound() => Statics.OnReset(() => (SoundMuted, MasterVolume, depth) = (false, 1, 0));

    public static bool SoundMuted
    {
        get;
        set
        {
            // Muted sounds run on at volume 0, so unmuting takes them up where they have got to.
            field = value;
            ApplyVolumes();
        }
    }

    /// <summary>The volume of everything.</summary>
    public static float MasterVolume
    {
        get;
        set
        {
            // Compared with the value kept, not the last one asked for, so small steps add up:
            // from 1, 0.995 is dropped but 0.98 is taken.
            if (MathF.Abs(value - field) <= SmallestStep)
                return;
            field = value;
            ApplyVolumes();
        }
    } = 1;

    /// <summary>Plays what anybody asks for by its id.</summary>
    public static void Listen()
    {
        // Each call subscribes again, so call this once.
        AudioController.OnAudioRequested2D += (id, volume) => Play(id, volume);
        AudioController.OnAudioRequested3D += (id, position, volume) => Play(id, position, null, volume);
    }

    public static Sound? GetAudioItem(string? audioId) => SoundDatabase.Instance?[audioId];

    public static Sound? GetAudioItem(int id) => SoundDatabase.Instance?[id];

    public bool Stop(float fadeOutLength = -1) => StopAll(GetPlayingSoundObjects(this), fadeOutLength);

    /// <summary>Ends a sound wherever it is heard; below 0, it fades out as it says itself. False when it isn't heard.</summary>
    public static bool Stop(string audioId, float fadeOutLength = -1) => GetAudioItem(audioId)?.Stop(fadeOutLength) ?? false;

    public static void StopAll(float fadeOutLength = -1) => StopAll(GetPlayingSoundObjects(false), fadeOutLength);

    public static void StopCategory(string categoryName, float fadeOutLength = -1) =>
        StopAll(GetPlayingSoundObjectsInCategory(categoryName), fadeOutLength);

    public static void PauseAll(float fadeOutLength = 0) => GetPlayingSoundObjects(false).ForEach(one => one.Pause(fadeOutLength));

    public static void PauseCategory(string categoryName, float fadeOutLength = 0) =>
        GetPlayingSoundObjectsInCategory(categoryName).ForEach(one => one.Pause(fadeOutLength));

    public static void UnpauseAll(float fadeInLength = 0) => GetPlayingSoundObjects(true).ForEach(one => one.Unpause(fadeInLength));

    public static void UnpauseCategory(string categoryName, float fadeInLength = 0) =>
        GetPlayingSoundObjectsInCategory(categoryName, true).ForEach(one => one.Unpause(fadeInLength));

    /// <summary>
    /// A copy, because a sound that ends takes itself out of All, which must not happen during a
    /// loop over it.
    /// </summary>
    public static List<AudioObject> GetPlayingSoundObjects(bool includePausedAudio) =>
        [.. AudioObject.All.Where(one => includePausedAudio || one.IsPlaying)];

    /// <summary>
    /// Sound is the definition asked for: when A leads to B through an item variant, the play is
    /// found under A.
    /// </summary>
    public static List<AudioObject> GetPlayingSoundObjects(Sound sound, bool includePausedAudio = false) =>
        GetPlayingSoundObjects(includePausedAudio).FindAll(one => one.Sound == sound);

    public static List<AudioObject> GetPlayingSoundObjects(string audioId, bool includePausedAudio = false) =>
        GetPlayingSoundObjects(includePausedAudio).FindAll(one => one.Sound.Name == audioId);

    /// <summary>
    /// Category follows the variant that is heard, so here the same play counts for B's category.
    /// </summary>
    public static List<AudioObject> GetPlayingSoundObjectsInCategory(string categoryName, bool includePausedAudio = false) =>
        GetPlayingSoundObjects(includePausedAudio).FindAll(one => one.Category.Name == categoryName);

    public static void SetCategoryVolume(string name, float volume)
    {
        SoundDatabase.Instance?.GetSettings(name)?.Volume = volume;
        ApplyVolumes();
    }

    public static float GetCategoryVolume(string name) => SoundDatabase.Instance?.GetSettings(name)?.Volume ?? 0;

    static bool StopAll(List<AudioObject> playing, float fadeOutLength)
    {
        // A negative length lets each sound use its variant's own FadeOut; 0 also skips the outro.
        playing.ForEach(one => one.Stop(fadeOutLength));
        return playing.Count > 0;
    }

    static void ApplyVolumes()
    {
        foreach (var playing in AudioObject.All)
            playing.ApplyVolume();
    }
}
