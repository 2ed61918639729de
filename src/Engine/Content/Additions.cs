namespace Tervik.Engine.Content;

/// <summary>
/// What a feature puts into content that many share: texts, a folder of a database, its part of a scene.
/// Lists grow, and what has the same name as something inside goes on there, as do components of the same type.
/// </summary>
static class Additions
{
    public const string Key = "addTo";

    public static void Join(IReadOnlyList<AssetText> texts, Entry addition)
    {
        var name = addition[Key]!;
        if (!name.IsText)
            throw new Mistake(name, "expected the name of what to add to");
        var end = "/" + name.Text;
        var near = texts.Where(text => text.Id == name.Text || text.Id.EndsWith(end, StringComparison.Ordinal)).ToList();
        var target = near.Find(text => text.Id == name.Text) ?? near switch
        {
            [var only] => only,
            [] => throw new Mistake(name, $"there is no \"{name.Text}\" to add to{Spelling.Hint(name.Text, texts.Select(text => text.Id[(text.Id.LastIndexOf('/') + 1)..]))}"),
            _ => throw new Mistake(name, $"\"{name.Text}\" may mean {string.Join(" or ", near.Select(text => $"\"{text.Id}\""))}"),
        };
        JoinMembers(target.Entry, addition);
    }

    static void JoinMembers(Entry target, Entry addition)
    {
        foreach (var (key, value) in addition.Members)
            if (key is "name" || key == Key || key == "type" && target[key]?.Text == value.Text)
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

    /// <param name="key">What tells the items apart.</param>
    static void JoinItems(List<Entry> target, List<Entry> added, string key)
    {
        foreach (var item in added)
            if (item[key] is { IsText: true } name && target.Find(other => other[key] is { IsText: true } same && same.Text == name.Text) is { } present)
                JoinMembers(present, item);
            else
                target.Add(item);
    }
}
