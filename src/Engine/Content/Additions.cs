namespace Tervik.Engine.Content;

/// <summary>
/// What a feature puts into content that many share: texts, a folder of a database, its part of a scene.
/// Lists grow, and what has the same name as something inside goes on there; components are known by their type.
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
            if (key is Key or "name" || key == "type" && target[key]?.Text == value.Text)
                continue;
            else if (target[key] is not { } present)
                target.Members.Add((key, value));
            else if (present.IsObject && value.IsObject)
                JoinMembers(present, value);
            else if (present.IsList && value.IsList)
                JoinItems(present.Items, value.Items, key == "components" ? "type" : "name");
            else
                throw new Mistake(value, $"\"{key}\" is set already in {present.File}({present.Line})");
    }

    /// <param name="id">The member by which items are known.</param>
    static void JoinItems(List<Entry> target, List<Entry> added, string id)
    {
        var known = target.Where(item => item[id] != null).GroupBy(item => item[id]!.Text).ToDictionary(group => group.Key, group => group.First());
        foreach (var item in added)
            if (item[id] is { } name && known.TryGetValue(name.Text, out var present))
                JoinMembers(present, item);
            else
                target.Add(item);
    }
}
