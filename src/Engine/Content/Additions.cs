namespace Tervik.Engine.Content;

/// <summary>
/// What a feature puts into content that many share: texts, a folder of a database, its part of a scene.
/// Lists grow, and what has the same name as something inside goes on there.
/// </summary>
static class Additions
{
    public const string Key = "addTo";

    public static void Join(IReadOnlyList<AssetText> texts, IEnumerable<Entry> additions)
    {
        foreach (var addition in additions)
        {
            var name = addition[Key]!;
            if (texts.FirstOrDefault(text => text.Id == name.Text || text.Id.EndsWith("/" + name.Text, StringComparison.Ordinal)) is not { } target)
                throw new Mistake(name, $"there is no \"{name.Text}\" to add to{Spelling.Hint(name.Text, texts.Select(text => text.Id[(text.Id.LastIndexOf('/') + 1)..]))}");
            JoinMembers(target.Entry, addition);
        }
    }

    static void JoinMembers(Entry target, Entry addition)
    {
        foreach (var (key, value) in addition.Members)
            if (key is Key or "name")
                continue;
            else if (target[key] is not { } present)
                target.Members.Add((key, value));
            else if (present.IsObject && value.IsObject)
                JoinMembers(present, value);
            else if (present.IsList && value.IsList)
                JoinItems(present.Items, value.Items);
            else
                throw new Mistake(value, $"\"{key}\" is set already in {present.File}({present.Line})");
    }

    static void JoinItems(List<Entry> target, List<Entry> added)
    {
        var byName = target.Where(item => item["name"] != null).GroupBy(item => item["name"]!.Text).ToDictionary(group => group.Key, group => group.First());
        foreach (var item in added)
            if (item["name"] is { } name && byName.TryGetValue(name.Text, out var present))
                JoinMembers(present, item);
            else
                target.Add(item);
    }
}
