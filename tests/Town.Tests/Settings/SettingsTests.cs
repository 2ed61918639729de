/*
 * Drives the settings window as a player would, by clicks, keys and played time, and checks texts,
 * preferences and the links the game asks the system to open. The constructor enters the town,
 * starts to record links and opens the window, so each test begins with it in sight. Tests that
 * change the account or level close and reopen it before they look again.
 */
namespace Tervik.Town.Tests.Settings;

public class SettingsTests : TownRun
{
    readonly List<string> links = [];

    /// <summary>
    /// The extra content file adds a help address to the server configuration; the report tests
    /// expect their mail to go there.
    /// </summary>
    public SettingsTests() : base(("help.json", """{ "addTo": "ServerConfig", "helpEmail": "help@example.org" }"""u8.ToArray()))
    {
        Enter();
        App.LinkRequested += links.Add;
        Open("Settings");
    }

    [Fact]
    public void Another_language_is_marked_and_shown_everywhere_at_once()
    {
        Click("English");
        Play(0.5);
        Click("Русский");
        Play(0.2);
        Assert.Contains("Языки", TextsInSight());
        Click("Настройки");
        Play(0.5);
        Assert.Equal(["Звуки", "Музыка", "Язык", "Русский"], TextsInSight("Card").Take(4));
        Click("Русский");
        Play(0.5);
        // The button on the card leads back to the list, which still offers both languages and not
        // just the chosen one.
        Assert.Equal(2, GUIManager.GetWindow<UILanguageSelect>()!.SceneObject.GetAllInChildren<UILanguageSelectButton>().Count);
    }

    [Fact]
    public void The_chosen_frame_rate_is_marked_and_kept()
    {
        Click("30");
        Assert.Equal(30, Preferences.GetInt("fps"));
        // Looks at the marks of all buttons, so a second one left on would fail too.
        Assert.Equal(["30"], from button in Window.SceneObject.GetAllInChildren<FPSSetButton>() where button.SceneObject.Find("Mark")!.IsOn select button.SceneObject.Name);
    }

    [Theory]
    [InlineData("", "Game data from ")]
    [InlineData("My cow is gone", "Issue report from ")]
    public void A_report_is_a_mail_with_the_saved_game(string text, string subject)
    {
        Player.Current.Save(true);
        Click("Help");
        Play(0.5);
        // Without a click the field stays empty, and the mail gets the subject for bare game data.
        if (text != "")
            Click("dialog-input");
        Type(text);
        Click("Continue");
        Play(0.5);
        var link = Assert.Single(links);
        Assert.StartsWith("mailto:help@example.org?subject=" + Uri.EscapeDataString(subject + Player.Current.UserId), link);
        // Cuts from "&body=" on, drops these 6 characters and undoes the escaping, so the body can
        // be compared as plain text.
        var body = Uri.UnescapeDataString(link[link.IndexOf("&body=", StringComparison.Ordinal)..][6..]);
        Assert.StartsWith(text == "" ? "device:" : "My cow is gone\r\n\r\ndevice:", body);
        Assert.Contains("Level: 1\r\nStatus: FreeCustomer\r\n\r\n", body);
        Assert.EndsWith(Preferences.GetText("data_0"), body);
        Assert.True(Window.IsOpened);
    }

    [Fact]
    public void A_report_that_is_too_long_for_the_system_goes_without_the_saved_game()
    {
        Player.Current.Save(true);
        // The constructor's listener was added first, so a link is recorded before this one
        // refuses it. That is why two are expected: the refused long one and the shorter second
        // try.
        App.LinkRequested += link =>
        {
            if (link.Length > 2000)
                throw new System.ComponentModel.Win32Exception("Argument list too long");
        };
        UISettingsInterface.MakeReport("Help");
        Assert.Equal(2, links.Count);
        Assert.True(links[1].Length < 2000);
    }

    [Fact]
    public void What_needs_an_account_shows_only_with_one_and_works_from_level_5_on()
    {
        Assert.DoesNotContain("Account", Buttons);
        var account = new FakeAccount();
        UISettingsInterface.Account = account;
        Reopen();
        // The player is still below level 5 here, so the button is there but a click must not log
        // in.
        Click("Soon");
        Assert.False(account.IsLoggedIn);
        Player.Current.level = 5;
        Reopen();
        Click("Log in");
        Assert.Contains("Log out", TextsInSight());
        Click("Log out");
        Assert.Contains("Log in", TextsInSight());
    }

    [Fact]
    public void Sounds_are_switched_off_and_on_again()
    {
        var before = SoundManager.sfx;
        Click(Switch);
        Assert.Equal(!before, SoundManager.sfx);
        Reopen();
        // The second click follows a reopening, so the switch has to start from the kept state and
        // not from a default.
        Click(Switch);
        Assert.Equal(before, SoundManager.sfx);
    }

    static Vector2 Switch => UIProbe.PixelOf(Window.SceneObject.Find("Card/Sound/Switch")!);

    static UISettingsInterface Window => GUIManager.GetWindow<UISettingsInterface>()!;

    static IEnumerable<string> Buttons => Window.SceneObject.GetAllInChildren<Button>().Select(button => button.SceneObject.Name);

    void Reopen()
    {
        Press(Key.Escape);
        Play(0.5);
        Open("Settings");
    }

    /// <summary>
    /// Logs in and out at once, so the button's new text can be checked without playing on.
    /// </summary>
    sealed class FakeAccount : IOnlineAccount
    {
        public bool CanLogIn => true;
        public bool HasCommunity => true;
        public bool CanUpload => true;
        public bool IsLoggedIn { get; private set; }
        public void LogIn() => IsLoggedIn = true;
        public void LogOut() => IsLoggedIn = false;
        public void OpenCommunity() { }
        public void UploadProfile() { }
    }
}
