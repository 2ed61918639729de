/*
 * Shows the switches and links of the settings, and starts the mail with which a player reports a
 * fault. Initialize ties the buttons to their handlers, and OnOpen sets their looks from the
 * present state, which may have changed since the last opening. What concerns the player's life
 * online goes through the static Account, which may be null.
 */
namespace Tervik.Town.Settings;

/// <summary>Sounds, language, frame rate, and the ways to the makers of the game.</summary>
public sealed class UISettingsInterface : WindowBase
{
    /// <summary>Their looks: on and off. A button stands on the same object.</summary>
    [Designer] ModeSwitcher soundButton = null!;
    [Designer] ModeSwitcher musicButton = null!;

    /// <summary>Its looks: not yet, logged out, logged in.</summary>
    [Designer] ModeSwitcher socialButton = null!;

    [Designer] Button forumButton = null!;
    [Designer] Button helpButton = null!;
    [Designer] Button policyButton = null!;
    [Designer] Button infoButton = null!;
    [Designer] Button saveButton = null!;

    static UISettingsInterface() => Statics.OnReset(() => (instance, Account) = (null, null));

    /// <summary>
    /// Null until Initialize has run.
    /// </summary>
    public static UISettingsInterface? instance { get; private set; }

    public static IOnlineAccount? Account { get; set; }

    /// <summary>
    /// A player without a stored PlayerValue counts as FreeCustomer.
    /// </summary>
    public static string PlayerValueString =>
        $"Level: {Player.Current.level}\r\nStatus: {PlayerStored<PlayerValue>.Current?.SpendingCategory ?? PlayerValue.SpendingValue.FreeCustomer}";

    /// <summary>Whether anybody reads what the player writes.</summary>
    public static bool CanHelp => ServerConfig.HelpEmail != "";

    public static void Show() => GUIManager.OpenWindow<UISettingsInterface>();

    /// <summary>Lets the player write what is wrong, and makes a mail of it.</summary>
    public static void Help()
    {
        // The text input writes into this variable and the continue button reads it when pressed.
        // If nothing was written it stays empty, and the mail gets the subject for game data
        // instead of the one for an issue.
        var report = "";
        UIDialog.Show(
            Language.Get("rate_report"), Show,
            new UIDialog.TextInput(Language.Get("report_write"), text => report = text),
            new UIDialog.ButtonDefault(Language.Get("continue"), () =>
            {
                MakeReport(report);
                Show();
            }));
    }

    /// <summary>Opens a mail to the makers. Where the saved game makes it too long for the system, it goes without.</summary>
    public static void MakeReport(string additionalInfo)
    {
        if (!NativeTools.OpenURL(HelpReport.LinkOf(additionalInfo, withProfile: true)))
            NativeTools.OpenURL(HelpReport.LinkOf(additionalInfo, withProfile: false));
    }

    public void Forums() => Account?.OpenCommunity();

    public void OpenPolicy() => NativeTools.OpenURL(ServerConfig.PrivacyPolicyURL);

    public void SaveToServer() => Account?.UploadProfile();

    public void InitFbButton()
    {
        var isAvailable = Player.FBAvailible;
        ButtonOf(socialButton).IsInteractable = isAvailable;
        if (socialButton.Get<EnhancedButton>() is { } feedback)
            feedback.IsEnabled = isAvailable;
        // Being unavailable comes first: it gives 0 even if the account is logged in. Otherwise 2
        // needs an account that is logged in, and no account at all gives 1.
        socialButton.Mode = !isAvailable ? 0 : Account is { IsLoggedIn: true } ? 2 : 1;
    }

    public override void Initialize()
    {
        base.Initialize();
        instance = this;
        ButtonOf(soundButton).Clicked.Raised += ToggleSound;
        ButtonOf(musicButton).Clicked.Raised += ToggleMusic;
        ButtonOf(socialButton).Clicked.Raised += ToggleSocial;
        forumButton.Clicked.Raised += Forums;
        helpButton.Clicked.Raised += Help;
        policyButton.Clicked.Raised += OpenPolicy;
        saveButton.Clicked.Raised += SaveToServer;
        infoButton.Clicked.Raised += () => UISystemInfo.Show(CurrentBundle.fullInfo);
    }

    protected override void OnOpen()
    {
        (soundButton.Mode, musicButton.Mode) = (SoundManager.sfx ? 0 : 1, SoundManager.music ? 0 : 1);
        // These patterns are false for a null Account, so without one all three online buttons are
        // hidden.
        socialButton.SceneObject.IsOn = Account is { CanLogIn: true };
        forumButton.SceneObject.IsOn = Account is { HasCommunity: true };
        saveButton.SceneObject.IsOn = Account is { CanUpload: true };
        helpButton.SceneObject.IsOn = CanHelp;
        policyButton.SceneObject.IsOn = ServerConfig.PrivacyPolicyURL != "";
        InitFbButton();
    }

    void ToggleSound()
    {
        // Mode 0 is on and 1 is off. The new look is taken from the old value, so this comes
        // before the toggle: with sfx true the mode becomes 1, and then the sound is switched off.
        soundButton.Mode = SoundManager.sfx ? 1 : 0;
        SoundManager.ToggleSound(!SoundManager.sfx);
    }

    void ToggleMusic()
    {
        musicButton.Mode = SoundManager.music ? 1 : 0;
        SoundManager.ToggleMusic(!SoundManager.music);
    }

    void ToggleSocial()
    {
        // A null Account doesn't match either and goes to the other branch, where nothing is
        // called.
        if (Account is { IsLoggedIn: false } account)
            account.LogIn();
        else
            Account?.LogOut();
        // Shows the state as it is right after the call. A login that takes longer calls
        // InitFbButton itself when it ends.
        InitFbButton();
    }

    static Button ButtonOf(ModeSwitcher look) => look.Get<Button>()!;
}
