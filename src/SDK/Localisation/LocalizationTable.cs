namespace Tervik.SDK.Localisation;

/// <summary>The texts of one language by their tags, which are written in small letters.</summary>
public sealed class LocalizationTable : Asset, IChecked
{
    [Designer] public LanguageCode LanguageCode { get; private set; }
    [Designer] Dictionary<string, string> texts = [];

    /// <summary>Tells which tags lack a text, and in which languages.</summary>
    public static IEnumerable<string> FindGaps(IEnumerable<string> tags) =>
        from tag in tags
        let poor = Assets.All<LocalizationTable>().Where(table => !table.texts.ContainsKey(tag.ToLowerInvariant())).ToList()
        where poor.Count > 0
        select $"\"{tag}\" has no text in {string.Join(", ", poor.Select(table => table.LanguageCode))}";

    public IReadOnlyDictionary<string, string> Get() => texts;

    IEnumerable<string> IChecked.FindMistakes()
    {
        var capitals = texts.Keys.Where(tag => tag != tag.ToLowerInvariant()).ToList();
        return capitals.Select(tag => $"\"{tag}\" would never be found; tags are written in small letters").Concat(FindGaps(texts.Keys.Except(capitals)));
    }
}
