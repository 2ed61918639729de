namespace Tervik.SDK.Localisation;

/// <summary>The texts of one language by their tags, which are written in small letters.</summary>
public sealed class LocalizationTable : Asset, IChecked
{
    [Designer] public LanguageCode LanguageCode { get; private set; }
    [Designer] Dictionary<string, string> texts = [];

    string IChecked.Place { set { } }

    /// <summary>Tells which languages lack the text of a tag; null when none does.</summary>
    public static string? FindGap(string tag)
    {
        var poor = Assets.All<LocalizationTable>().Where(table => !table.texts.ContainsKey(tag.ToLowerInvariant())).ToList();
        return poor.Count == 0 ? null : $"\"{tag}\" has no text in {string.Join(", ", poor.Select(table => table.LanguageCode))}";
    }

    public IReadOnlyDictionary<string, string> Get() => texts;

    string? IChecked.FindMistake()
    {
        var capital = texts.Keys.FirstOrDefault(tag => tag != tag.ToLowerInvariant());
        return capital != null
            ? $"\"{capital}\" would never be found; tags are written in small letters"
            : texts.Keys.Select(FindGap).FirstOrDefault(gap => gap != null);
    }
}
