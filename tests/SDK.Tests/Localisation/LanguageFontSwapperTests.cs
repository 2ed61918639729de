/*
 * Checks that LanguageFontSwapper changes a text's font, size and line spacing with the language
 * and can undo it. The content defines swaps for RU and DE and a template with a text of size 21.
 * The test changes the language through LanguageReciever and compares the look after each step.
 */
namespace Tervik.SDK.Tests.Localisation;

public class LanguageFontSwapperTests : CanvasRun
{
    [Fact]
    public void Texts_change_their_font_with_the_language_and_never_grow_by_it()
    {
        TestContent.Open(
            ("fonts", """
                {"type": "LanguageFontSwapperSettings", "swappers": [
                    {"code": "RU", "swaps": [{"source": "Roboto-Bold", "target": "Roboto-Medium", "fontResize": 1.5, "spacingResize": 2}]},
                    {"code": "DE", "swaps": [{"source": "Roboto-Bold", "target": "Roboto-Black"}]}]}
                """),
            ("DataManager", """{"type": "DataManager", "allAssets": ["fonts"]}"""),
            ("text", """{"type": "Template", "rect": {}, "components": [{"type": "Text", "size": 21}, {"type": "LanguageFontSwapper", "possibleTargets": ["."]}]}"""));
        var text = Assets.Get<Template>("text").Copy<Text>(Canvas.Transform);
        Assert.Equal(("Roboto-Bold", 21, 1), Look());
        // Two rounds show that sizes are worked out from the original 21; scaling the current size
        // would make the text drift with each change.
        foreach (var _ in new int[2])
        {
            LanguageReciever.OnChangedLanguage(LanguageCode.RU);
            // 21 times 1.5 is 31.5, which is cut down to 31.
            Assert.Equal(("Roboto-Medium", 31, 2), Look());
            LanguageReciever.OnChangedLanguage(LanguageCode.DE);
            Assert.Equal(("Roboto-Black", 21, 1), Look());
        }
        // EN has no swaps, so the text must return to its original look.
        LanguageReciever.OnChangedLanguage(LanguageCode.EN);
        Assert.Equal(("Roboto-Bold", 21, 1), Look());

        (string, float, float) Look() => (text.Font.Name, text.Size, text.LineSpacing);
    }
}
