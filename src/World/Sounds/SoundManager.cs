/*
 * Holds the player's switches for effects and music in static properties and applies them as
 * category volumes of 1 or 0. OnWake makes the component the shared instance, finds the tune and
 * runs the stored switches through the same Toggle methods that later changes use. The static
 * methods reach the component through instance; while there is none, a switch still changes, but
 * neither a volume nor a stored value does.
 */
namespace Tervik.World.Sounds;

/// <summary>The player's switches for effects and music, the music of the town, and the sounds of what happens in it.</summary>
public sealed partial class SoundManager : Component
{
    /// <summary>Seconds in which the music fades before its category is silent.</summary>
    const float MusicFade = 1;

    /// <summary>The categories, and the keys under which the switches outlast the run.</summary>
    [Designer] string sfxCategory = "SFX";
    [Designer] string musicCategory = "Music";

    [Designer(Names = typeof(AudioClip))] string congrats = "";
    [Designer(Names = typeof(AudioClip))] string purchase = "";

    Sound? musicData;
    Routine? muting;

    /// <summary>
    /// The statics outlive a component, so a reset has to bring them back to their starting values.
    /// </summary>
    static SoundManager() => Statics.OnReset(() => (instance, sfx, music) = (null, false, false));

    public static SoundManager? instance { get; private set; }

    public static bool sfx { get; private set; }
    public static bool music { get; private set; }

    public static Sound? SoundCongrats => Sound.GetAudioItem(instance?.congrats);
    public static Sound? SoundPurchase => Sound.GetAudioItem(instance?.purchase);

    public static void ToggleSound(bool value)
    {
        sfx = value;
        Keep(instance?.sfxCategory, value);
        ForceMute(false);
    }

    public static void ToggleMusic(bool value)
    {
        music = value;
        if (value)
            PlayMusic();
        else
            StopMusic();
        Keep(instance?.musicCategory, value);
    }

    /// <summary>Silences the effects for a while, whatever the player's switch says.</summary>
    public static void ForceMute(bool value)
    {
        // ForceMute(false) gives back what the switch says: with sfx off the volume stays 0.
        if (instance != null)
            Sound.SetCategoryVolume(instance.sfxCategory, sfx && !value ? 1 : 0);
    }

    public static void PlayMusic() => instance?.BeginMusic();

    public static void StopMusic() => instance?.EndMusic();

    public static AudioObject? GetCurrentMusic() =>
        instance?.musicData is { } tune ? Sound.GetPlayingSoundObjects(tune).FirstOrDefault() : null;

    protected override void OnWake()
    {
        // Has to come before the toggles, which take their keys from instance; musicData too, or
        // ToggleMusic would have nothing to play.
        instance = this;
        var database = SoundDatabase.Instance;
        musicData = database?[database.GetSettings(musicCategory)]?.FirstOrDefault() as Sound;
        // With no stored value the default of 1 turns the switch on.
        ToggleSound(Preferences.GetInt(sfxCategory, 1) == 1);
        ToggleMusic(Preferences.GetInt(musicCategory, 1) == 1);
        ListenToTown();
    }

    protected override void OnDestroy()
    {
        StopListening();
        // Another manager may have taken over instance in its own OnWake, and must keep it.
        if (instance == this)
            instance = null;
    }

    void BeginMusic()
    {
        // A mute still pending from EndMusic would silence the music that begins here.
        muting?.Stop();
        Sound.SetCategoryVolume(musicCategory, 1);
        musicData?.Play();
    }

    void EndMusic()
    {
        musicData?.Stop();
        muting?.Stop();
        // The mute waits for MusicFade so as not to cut the fade short; on an inactive component
        // it is done at once.
        if (IsActive)
            muting = this.CallTimeout(() => Sound.SetCategoryVolume(musicCategory, 0), MusicFade);
        else
            Sound.SetCategoryVolume(musicCategory, 0);
    }

    static void Keep(string? key, bool value)
    {
        if (key == null)
            return;
        Preferences.Set(key, value ? 1 : 0);
        Preferences.Flush();
    }
}
