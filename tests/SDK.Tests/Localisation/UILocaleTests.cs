/*
 * Checks that UILocale writes its tag's text into the Text on its child object and follows the
 * game's language. The sign is copied from a template after the language is set, then given a
 * value, switched off and on, and refreshed.
 */
namespace Tervik.SDK.Tests.Localisation;

public class UILocaleTests : FreshRun
{
    [Fact]
    public void A_sign_shows_its_text_in_the_language_of_the_game()
    {
        TestContent.Open(
            ("Languages/EN", """{ "type": "LocalizationTable", "languageCode": "EN", "texts": { "sell": "sell {0}" } }"""),
            ("Languages/RU", """{ "type": "LocalizationTable", "languageCode": "RU", "texts": { "sell": "продать {0}" } }"""),
            ("button", """{ "type": "Template", "rect": {}, "components": [{ "type": "UILocale", "tag": "sell", "capital": true }], "children": [{ "name": "label", "rect": {}, "components": [{ "type": "Text" }] }] }"""));
        Language.Init();
        Language.CurrentLanguage = LanguageCode.EN;
        var sign = Assets.Get<Template>("button").Copy<UILocale>();
        Assert.Equal("Sell {0}", sign.Text!.Value);
        sign.UpdateData("3");
        // A value set by UpdateData goes into the plain text, without the capital letter that the
        // sign otherwise gives it.
        Assert.Equal("sell 3", sign.Text.Value);

        sign.SceneObject.SetActive(false);
        Language.CurrentLanguage = LanguageCode.RU;
        // A sign that is switched off misses the change and catches up when it is switched on,
        // still with its value 3.
        Assert.Equal("sell 3", sign.Text.Value);
        sign.SceneObject.SetActive(true);
        Assert.Equal("продать 3", sign.Text.Value);
        // Refresh forgets the value, so the placeholder and the capital letter come back.
        sign.Refresh();
        Assert.Equal("Продать {0}", sign.Text.Value);
    }
}
