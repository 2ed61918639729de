/*
 * Showcases that each open one part of the settings: the settings window, the choice of language,
 * the system info or the report of a fault.
 */
namespace Tervik.Town.Settings;

sealed class SettingsWindow : Showcase
{
    public override void Open() => UISettingsInterface.Show();
}

sealed class LanguageWindow : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UILanguageSelect>();
}

sealed class InfoWindow : Showcase
{
    public override void Open() => UISystemInfo.Show(CurrentBundle.fullInfo);
}

sealed class HelpDialog : Showcase
{
    public override void Open() => UISettingsInterface.Help();
}
