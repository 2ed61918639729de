namespace Tervik.Town.Tests.Playing;

/// <summary>
/// A town that comes back with one random value of its saved game changed, as only a fault of the game could. Whatever that
/// value was, the player loses no more than what it held, and nothing at all later on.
/// </summary>
public sealed class ChangedSave : HeadlessRun
{
    static readonly string[] oddities =
        ["null", "true", "0", "-1", "0.5", "7", "65535", "2147483647", "-2147483648", "1e30", "\"\"", "\"nothing\"", "[]", "{}", "[null]", "[{}]"];

    readonly Dictionary<string, string> whole;
    readonly Random random;

    ChangedSave(Dictionary<string, string> whole, int seed) => (this.whole, random) = (whole, new(seed));

    /// <summary>What was changed and how.</summary>
    string Change { get; set; } = "";

    /// <summary>The saved game of a town that somebody has played up to a level.</summary>
    public static Dictionary<string, string> Grow(int level)
    {
        using var player = new Newcomer(seed: 1, restless: 0);
        player.PlayTo(level);
        player.Play(30);
        Player.Current.Save(forced: true);
        return new(Player.param);
    }

    /// <summary>Returns what went wrong, with the change that did it.</summary>
    public static string? Try(Dictionary<string, string> whole, int seed, Action<string>? tell = null)
    {
        using var run = new ChangedSave(whole, seed);
        try
        {
            var before = run.Load(whole);
            var changed = run.Scribble();
            tell?.Invoke(run.Change);
            run.StartAnew();
            var loaded = run.Load(changed);
            if (!Player.Current.Loaded)
                return $"{run.Change}: nothing would be saved any more";
            var lost = Lost(before, loaded);
            if (lost.Length > 1)
                return $"{run.Change}: lost {string.Join(", ", lost)}";
            run.Play(60);
            Player.Current.Save(forced: true);
            var played = Owned();
            run.StartAnew();
            run.Begin();
            return Lost(played, Owned()) is { Length: > 0 } later ? $"{run.Change}: lost later {string.Join(", ", later)}" : null;
        }
        catch (Exception error)
        {
            return $"{run.Change}: {error}";
        }
    }

    Dictionary<string, double> Load(Dictionary<string, string> profile)
    {
        var password = PlayerProfile.GetPassword(Player.Sole);
        Assets.Open(ContentFiles.Shipped);
        PlayerProfileLocal.SaveToPrefs(profile, password, "data_0");
        PlayerProfileLocal.SaveToPrefs(whole, password, "data_1");
        Begin();
        return Owned();
    }

    void Begin()
    {
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        for (var i = 0; i < 100 && (Player.Current?.LoadingPhase is not (Player.LoadPhase.Success or Player.LoadPhase.Failed) || PlayerEntities.Loading); i++)
            Frames(1);
    }

    /// <summary>All goods, and everything that stands in the town or in its barn.</summary>
    static Dictionary<string, double> Owned()
    {
        var owned = ItemDatabase.Instance.ToDictionary(item => item.Name, item => PlayerItems.Current.ItemCount(item.ID));
        foreach (var thing in PlayerEntities.Current.GetEntities<EntityBase>(entity => !entity.IsTemporary).Select(entity => entity.EntityData).Concat(PlayerEntities.Current.GetEntitiesInStorage()))
            owned[thing.Name] = owned.GetValueOrDefault(thing.Name) + 1;
        return owned;
    }

    static string[] Lost(Dictionary<string, double> before, Dictionary<string, double> now) =>
        [.. before.Where(pair => now.GetValueOrDefault(pair.Key) < pair.Value).Select(pair => $"{pair.Value - now.GetValueOrDefault(pair.Key)} {pair.Key}")];

    Dictionary<string, string> Scribble()
    {
        var changed = new Dictionary<string, string>(whole);
        // Long sections have more to get wrong.
        var at = random.Next(changed.Values.Sum(text => text.Length));
        var key = changed.Keys.First(key => (at -= changed[key].Length) < 0);
        var put = oddities[random.Next(oddities.Length)];
        if (JSONHelper.Parse(changed[key]) is not (JsonObject or JsonArray) || JSONHelper.Parse(changed[key]) is not { } root)
        {
            Change = $"{key}: {changed[key]} became {put}";
            changed[key] = put.Trim('"');
            return changed;
        }
        var places = Places(root).ToArray();
        var place = places[random.Next(places.Length)];
        Change = $"{key}{place.GetPath()[1..]}: {Short(place.ToJsonString())} became {put}";
        place.ReplaceWith(JsonNode.Parse(put));
        changed[key] = JSONHelper.ToText(root);
        return changed;
    }

    static IEnumerable<JsonNode> Places(JsonNode node) => node switch
    {
        JsonObject obj => obj.Where(pair => pair.Value != null).SelectMany(pair => Places(pair.Value!).Prepend(pair.Value!)),
        JsonArray list => list.OfType<JsonNode>().SelectMany(element => Places(element).Prepend(element)),
        _ => [],
    };

    static string Short(string text) => text.Length > 60 ? $"{text[..60]}…" : text;
}
