/*
 * Runs the looping music and plays sound effects requested by id through AudioController. Enabling
 * restores the saved volumes, subscribes to requests and starts the music; disabling undoes the
 * last two. The volume properties act on the audio groups themselves, so a change is heard in what
 * is already playing.
 */
namespace Tervik.Town.Sounds;

/// <summary>Plays the music, and the sounds that anybody asks for. The player's volumes outlast the run.</summary>
public sealed class Jukebox : Component
{
    const string SoundKey = "sound", MusicKey = "music";

    [Designer] AudioClip? music;

    Voice? playing;

    public static float SoundVolume
    {
        get => Audio.Effects.Volume;
        // The assignment yields the value given, so one statement both applies the volume and
        // saves it.
        set => Preferences.Set(SoundKey, Audio.Effects.Volume = value);
    }

    public static float MusicVolume
    {
        get => Audio.Music.Volume;
        set => Preferences.Set(MusicKey, Audio.Music.Volume = value);
    }

    protected override void OnEnable()
    {
        // Volumes come first, so that the music starts at the player's level; without a saved one,
        // effects play at 1 and music at 0.7.
        Audio.Effects.Volume = Preferences.GetFloat(SoundKey, 1);
        Audio.Music.Volume = Preferences.GetFloat(MusicKey, 0.7f);
        AudioController.OnAudioRequested2D += Play;
        if (music != null)
            playing = Audio.Play(new Voice(music) { Group = Audio.Music, IsLooping = true }, fadeIn: 2);
    }

    protected override void OnDisable()
    {
        // Without this, enabling again would subscribe twice and play each requested sound double.
        AudioController.OnAudioRequested2D -= Play;
        playing?.Stop();
    }

    /// <summary>
    /// An id without a clip is only logged, so a missing sound doesn't interrupt the caller.
    /// </summary>
    static void Play(string id, float volume)
    {
        if (Assets.Find<AudioClip>(id) is { } clip)
            Audio.Play(new Voice(clip) { Group = Audio.Effects, Volume = volume });
        else
            Log.Warning($"There is no sound \"{id}\".");
    }
}
