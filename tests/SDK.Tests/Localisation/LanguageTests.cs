/*
 * Checks how Language picks its language, looks up tags, tells listeners of a change and words
 * durations and hours. Open writes a table for each language given and then calls Language.Init,
 * which reads the saved preference and the device's culture, so a test must set both before it.
 * The tables hold the same texts, so these tests tell languages apart by code or by hour format.
 * The device's own culture is kept and restored around each test.
 */
using System.Globalization;
using static Tervik.SDK.Localisation.LanguageCode;

namespace Tervik.SDK.Tests.Localisation;

public sealed class LanguageTests : FreshRun
{
    /// <summary>
    /// The field is set before the constructor's body changes the culture, so it holds the real
    /// one.
    /// </summary>
    readonly CultureInfo device = CultureInfo.CurrentUICulture;

    public LanguageTests() => CultureInfo.CurrentUICulture = new("en-US");

    public override void Dispose()
    {
        CultureInfo.CurrentUICulture = device;
        base.Dispose();
    }

    /// <summary>
    /// A saved language wins if it has a table, then comes the device's language, then EN. The
    /// device may match a relative, as en-US takes EN_GB and pt-PT takes PT_BR, and nb-NO counts as
    /// NO. A saved DE without a table falls through to EN.
    /// </summary>
    [Theory]
    [InlineData("en-US", "", EN, EN, RU)]
    [InlineData("ru-RU", "", RU, EN, RU)]
    [InlineData("ru-RU", "EN", EN, EN, RU)]
    [InlineData("en-US", "", EN_GB, EN_GB, RU)]
    [InlineData("en-US", "", EN_US, EN_US, RU)]
    [InlineData("pt-PT", "", PT_BR, EN, PT_BR)]
    [InlineData("fr-FR", "", EN, EN, RU)]
    [InlineData("fr-FR", "DE", EN, EN, RU)]
    [InlineData("", "", EN, EN, RU)]
    [InlineData("nb-NO", "", NO, EN, NO)]
    public void The_game_speaks_the_saved_language_or_the_device_s_or_the_default(
        string culture, string saved, LanguageCode expected, params LanguageCode[] tables)
    {
        CultureInfo.CurrentUICulture = new(culture);
        Preferences.Set("Language", saved);
        Open(tables);
        Assert.Equal(expected, Language.CurrentLanguage);
        // The choice is written back, so a saved code without a table is replaced.
        Assert.Equal(expected.ToString(), Preferences.GetText("Language"));
        Assert.Equal(tables.Order(), Language.AvailableLanguageCodes);
    }

    [Fact]
    public void Without_its_texts_a_language_cannot_be_chosen()
    {
        Open(RU);
        Assert.Equal(RU, Language.CurrentLanguage);
        // Neither the device's language nor the default has a table, so the one that exists is
        // used. TakeErrors also empties the log, so the check below counts just the failed switch
        // to DE.
        Assert.Equal(["Could not switch from language N to EN", "Switched to RU instead"], TakeErrors());
        Assert.False(Language.SwitchLanguage(DE));
        Assert.Equal(RU, Language.CurrentLanguage);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_tag_reads_as_its_text_with_the_values_filled_in()
    {
        Open(EN);
        // Tags are found whatever their case. A placeholder without a value stays as it is, while
        // a null value fills it with nothing. An unknown tag comes back between marks, followed by
        // its values.
        Assert.Equal("Buy 3 now {1}", Language.Get("Title_Shop", "3"));
        Assert.Equal("Buy 3 now ", Language.Get("Title_Shop", "3", null));
        Assert.Equal("#!#abc#!#, 1, 2", Language.Get("abc", "1", "2"));
        Assert.Equal("", Language.Get(null));
        Assert.Equal("Carrot", "carrot".CapitalLocalize());
        StringLocale tag = "carrot";
        string? text = tag;
        Assert.Equal("carrot", text);
    }

    [Fact]
    public void Tags_are_found_on_a_Turkish_device()
    {
        using var _ = new Culture("tr-TR");
        Preferences.Set("Language", "it");
        Open(EN, IT);
        Assert.Equal(IT, Language.CurrentLanguage);
        Assert.True(Language.Has("TITLE_SHOP"));
        Assert.Equal("Infinite", "infinite".CapitalLocalize());
    }

    [Fact]
    public void Switching_the_language_rewrites_what_is_on_the_screen()
    {
        Open(EN, RU);
        var sign = new SceneObject("sign").Add<Sign>();
        var resting = new SceneObject("resting").Add<Sign>();
        // A disabled receiver is not told of the change and keeps its first value.
        resting.IsEnabled = false;
        Language.CurrentLanguage = RU;
        Assert.Equal((RU, N), (sign.Language, resting.Language));
    }

    /// <summary>
    /// 90061 seconds are a day, an hour, a minute and a second, and the last two are dropped. The
    /// word form follows the number: 1 and 21 take the first, 2 and 3 the second, 11 and 12 the
    /// fifth. 59.9996 rounds up to a full minute.
    /// </summary>
    [Theory]
    [InlineData(90061, "d1:1 h1:1")]
    [InlineData(2 * 86400, "d2:2")]
    [InlineData(11 * 86400, "d5:11")]
    [InlineData(21 * 3600, "h1:21")]
    [InlineData(12 * 3600, "h5:12")]
    [InlineData(3 * 3600 + 59, "h2:3")]
    [InlineData(3720, "hm:1,2")]
    [InlineData(125, "ms:2,5")]
    [InlineData(59.9996f, "m:1")]
    [InlineData(45, "s:45")]
    [InlineData(0, "s:0")]
    public void Durations_are_told_in_words(float seconds, string expected)
    {
        Open(EN);
        Assert.Equal(expected, Language.SecToTime(seconds));
    }

    [Fact]
    public void Hours_are_told_as_the_language_does()
    {
        Open(EN, RU);
        // Hours outside the day are held at its ends, so 25 reads as 23 and, below, -1 reads as 0.
        Assert.Equal(["12 am", "7 am", "12 pm", "1 pm", "11 pm"], new[] { 0, 7, 12, 13, 25 }.Select(Language.HourToString));
        Language.CurrentLanguage = RU;
        Assert.Equal(["0:00", "23:00"], new[] { -1, 23 }.Select(Language.HourToString));
    }

    static void Open(params LanguageCode[] tables)
    {
        const string Texts = """
            {
                "title_shop": "Buy {0} now {1}", "carrot": "carrot", "infinite": "infinite",
                "time_d1": "d1:{0}", "time_d2": "d2:{0}", "time_d5": "d5:{0}", "time_h1": "h1:{0}", "time_h2": "h2:{0}", "time_h5": "h5:{0}",
                "time_hm": "hm:{0},{1}", "time_m": "m:{0}", "time_ms": "ms:{0},{1}", "time_s": "s:{0}"
            }
            """;
        // Two dollar signs make double braces the inserted values, so the single braces of the
        // JSON stay literal.
        TestContent.Open([
            ("Languages/_LocalizationSettings", """{ "type": "LocalizationSettings" }"""),
            .. tables.Select(code => ($"Languages/{code}_Goggle Sheets", $$"""{ "type": "LocalizationTable", "languageCode": "{{code}}", "texts": {{Texts}} }"""))]);
        Language.Init();
    }

    sealed class Sign : LanguageReciever
    {
        public LanguageCode Language { get; private set; }

        public override void ChangedLanguage(LanguageCode code) => Language = code;
    }
}
