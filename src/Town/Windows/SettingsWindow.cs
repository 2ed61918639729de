/*
 * Ties two sliders and a row of tabs to the volumes and the language. Initialize sends changes
 * outwards, OnOpen reads the current values back in, and leaving the game first goes through a
 * dialog.
 */
using Slider = Tervik.Engine.UI.Slider;

namespace Tervik.Town.Windows;

/// <summary>Volumes, language and the way out.</summary>
public sealed class SettingsWindow : WindowBase
{
    [Designer] Slider sound = null!;
    [Designer] Slider music = null!;
    [Designer] TabRow languages = null!;

    /// <summary>In the order of their tabs.</summary>
    [Designer] List<LanguageCode> codes = [];

    public override void Initialize()
    {
        base.Initialize();
        (sound.Changed, music.Changed) = (value => Jukebox.SoundVolume = value, value => Jukebox.MusicVolume = value);
        languages.Changed = index => Language.CurrentLanguage = codes[index];
    }

    protected override void OnOpen()
    {
        (sound.Value, music.Value) = (Jukebox.SoundVolume, Jukebox.MusicVolume);
        languages.Choose(codes.IndexOf(Language.CurrentLanguage));
    }

    /// <summary>
    /// The answer is the place among the button texts: "leave_yes" is 0 and quits, "leave_no" is 1
    /// and changes nothing.
    /// </summary>
    public void AskToLeave() => Messages.ShowDialog("leave", answer =>
    {
        if (answer == 0)
            App.Quit();
    }, "leave_info", "leave_yes", "leave_no");
}
