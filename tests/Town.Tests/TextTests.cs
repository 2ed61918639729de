/*
 * Checks the game's texts from two sides: one test searches the C# sources for the tags the code
 * asks for and demands a text for each, the other pins how durations read in English and Russian.
 * The constructor opens the shipped content first, because the search for gaps reads the
 * localization table from it.
 */
using System.Text.RegularExpressions;

namespace Tervik.Town.Tests;

public partial class TextTests : FreshRun
{
    public TextTests() => Assets.Open(ContentFiles.Shipped);

    [Fact]
    public void Every_text_that_the_code_asks_for_exists()
    {
        var source = Path.Combine(ContentFiles.FindFolder(), "..", "src");
        var missing = Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Asked().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups["tag"].Value.ToLowerInvariant())
            .Distinct()
            .Where(tag => !Exists(tag))
            .ToList();
        Assert.Empty(missing);
    }

    [Theory]
    [InlineData(LanguageCode.EN, "2 d 1 h", "5 h", "1 h 2 min", "2 min 5 s")]
    [InlineData(LanguageCode.RU, "2 дня 1 час", "5 часов", "1 ч 2 мин", "2 мин 5 с")]
    public void Durations_read_well(LanguageCode code, params string[] expected)
    {
        Language.Init();
        Language.CurrentLanguage = code;
        // Units that are zero drop out: 5 * 3600 seconds read "5 h", and 3720 = 3600 + 120 read "1
        // h 2 min".
        Assert.Equal(expected, new[] { 2 * 86400 + 3600, 5 * 3600f, 3720, 125 }.Select(Language.SecToTime));
    }

    /// <summary>A tag that the code puts together needs at least one text that fits.</summary>
    static bool Exists(string tag) => tag.Contains('{')
        ? Assets.All<LocalizationTable>().First().Get().Keys.Any(new Regex("^" + Regex.Replace(tag, @"\{.*?\}", ".+") + "$").IsMatch)
        : !LocalizationTable.FindGaps([tag]).Any();

    /// <summary>
    /// A bare Get counts only when its tag begins with time_. Blanks in the pattern are escaped,
    /// since the option ignores plain ones.
    /// </summary>
    [GeneratedRegex("""
        (Language\.(Get|Has)\(|\bGet\((?="time_)|new\ StringLocale\(|StringLocale\??\ \w+\ =\ )\$?"(?<tag>[^"]+)"
        |"(?<tag>[^"]+)"\.(Capital)?Localize\(
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Asked();
}
