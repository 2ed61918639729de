/*
 * Fills a list with a button for each entry of LanguageNames; a click on one switches the
 * language. The buttons are made at the first opening and kept. UILanguageSelectButton also reads
 * LanguageNames, to find the entry of the present language.
 */
namespace Tervik.Town.Settings;

/// <summary>Offers the languages of the game by their own names.</summary>
public sealed class UILanguageSelect : WindowBase
{
    public sealed class LanguageInfo
    {
        [Designer] public LanguageCode Code { get; set; }

        /// <summary>The language's name in that language.</summary>
        [Designer] public string LocalName { get; set; } = "";
    }

    [Designer] Button BackButton = null!;
    [Designer] GUIList Options = null!;

    bool isInit;

    [Designer] public LanguageInfo[] LanguageNames { get; private set; } = [];

    public void Init()
    {
        // OnOpen comes here each time; without the flag every opening would add all the languages
        // again.
        if (isInit)
            return;
        isInit = true;
        foreach (var info in LanguageNames)
        {
            var option = (UILanguageSelectButton)Options.GetItem(null, true)!;
            option.Init(info);
            option.Button.Clicked.Raised += () => Language.SwitchLanguage(info.Code);
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        BackButton.Clicked.Raised += UISettingsInterface.Show;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Init();
    }
}
