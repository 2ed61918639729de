/*
 * Checks that loading the content reports missing texts, tags that cannot be found and broken
 * formulas, with file and line. The first test loads two language tables and a Garden asset with
 * planted mistakes and compares the complete list. The second reads one broken formula through the
 * asset itself and looks in the log.
 */
namespace Tervik.SDK.Tests.Localisation;

public class TextCheckTests : FreshRun
{
    [Fact]
    public void The_content_check_finds_missing_texts_and_broken_formulas_where_they_stand()
    {
        // "Carrot" and the empty string are harmless: a tag is looked up in small letters, and an
        // empty one needs no text.
        TestContent.Open(
            ("en", """{ "type": "LocalizationTable", "languageCode": "EN", "texts": { "carrot": "Carrot", "beet": "Beet" } }"""),
            ("ru", """{ "type": "LocalizationTable", "languageCode": "RU", "texts": { "carrot": "Морковь", "Pea": "Горох" } }"""),
            ("plants", """
                {
                    "type": "Garden",
                    "plants": ["Carrot", "",
                        "rose"],
                    "price": "2 * (L"
                }
                """));
        var mistakes = Assets.LoadAll().Select(error => error.ToString()).ToList();
        // The count matters as much as the messages, since it shows that nothing harmless is
        // reported. The list goes by file name, and the line numbers count from the start of each
        // text.
        Assert.Equal(4, mistakes.Count);
        Assert.Equal("content/en.json(1): \"beet\" has no text in RU", mistakes[0]);
        Assert.Equal("content/plants.json(4): \"rose\" has no text in EN, RU", mistakes[1]);
        Assert.StartsWith("content/plants.json(5): \"2 * (L\" is no formula: ", mistakes[2]);
        Assert.Equal("content/ru.json(1): \"Pea\" would never be found; tags are written in small letters", mistakes[3]);
    }

    [Fact]
    public void A_broken_formula_tells_the_log_where_it_stands()
    {
        TestContent.Open(("plants", """{ "type": "Garden", "price": "2 * (L" }"""));
        // A broken formula evaluates to 0, not to the 1 that the property starts with, and the
        // error names the place.
        Assert.Equal(0, Assets.Get<Garden>("plants").Price.Evaluate());
        Assert.Contains("content/plants.json(1)", Assert.Single(TakeErrors()));
    }

    sealed class Garden : Asset
    {
        [Designer] public List<StringLocale> Plants { get; private set; } = [];
        [Designer] public Expression Price { get; private set; } = new("1");
    }
}
