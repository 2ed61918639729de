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
    readonly Dictionary<string, double> owned;

    /// <param name="grown">The saved game of a town in which much is going on.</param>
    public ChangedSave(Dictionary<string, string> grown) => owned = Load(whole = grown);

    /// <summary>The town of <see cref="Grow"/>, as an earlier version of the game has saved it.</summary>
    public static Dictionary<string, string> Grown
    {
        get
        {
            using var file = typeof(ChangedSave).Assembly.GetManifestResourceStream("busy-town.json")!;
            return JsonNode.Parse(file)!.AsObject().ToDictionary(section => section.Key, section => (string)section.Value!);
        }
    }

    /// <summary>When a game was saved.</summary>
    public static DateTime TimeOf(Dictionary<string, string> town) => DateTimeOffset.FromUnixTimeSeconds(long.Parse(town["utc"])).UtcDateTime;

    /// <summary>Leaves a game on a device as if it had been saved there a moment ago.</summary>
    public static void PutOn(HeadlessRun device, Dictionary<string, string> town)
    {
        device.Clock.Utc = TimeOf(town);
        PlayerProfileLocal.SaveToPrefs(town, PlayerProfile.GetPassword(Player.Sole), "data_0");
    }

    /// <summary>The saved game of a town that somebody has played up to a level, at a moment when everything is going on at once.</summary>
    public static Dictionary<string, string> Grow(int level)
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(level);
        var town = PlayerEntities.Current;
        VIP.BoosterAddLevel(VIP.BoosterType.Fertilizer);
        VIP.BoosterAddLevel(VIP.BoosterType.Multitool);
        town.AddEntityInStorage(EntityDatabase.Instance["laying-hen"]!, forced: true);
        town.AddEntityInStorage(EntityDatabase.Instance["garden-bench"]!, forced: true);
        foreach (var building in town.GetEntities<EntityRepairable>())
            building.TryRepair(forced: true);
        player.Play(400);
        foreach (var port in town.GetEntities<EntityPort>())
        {
            if (port.Requests is [{ IsComplete: false } first, ..])
                port.Fill(first);
            port.SendShip();
        }
        foreach (var station in town.GetEntities<EntityExportParts>())
        {
            foreach (var order in station.Requests.ToArray())
            {
                PlayerItems.Current.AddItems(order.Tasks.ToItems(), null, ProcessMethod.NoCheck, DisplayType.Hidden);
                station.TryCompleteRequest(order);
            }
            station.TrySendShip();
        }
        foreach (var ruins in town.GetEntities<EntityRuins>())
            if (ruins.EntityLaboratory?.RandomMob() is { } explorer)
                ruins.TryResearch(explorer, true);
        player.Play(10);
        Player.Current.Save(forced: true);
        return Player.param;
    }

    /// <summary>Makes several changes at once, since most are harmless, and only if they aren't one after the other. Returns what went wrong, with the changes that did it.</summary>
    public IEnumerable<string> Try(int first, int count, Action<string>? tell = null)
    {
        var failure = Try([.. Enumerable.Range(first, count)], tell);
        // An older game took the place of the changed one, and nobody knows what the other changes would have done.
        var isHidden = TakeErrors().Exists(error => error.Contains("an older one is tried"));
        if (count == 1 || failure == null && !isHidden)
            return failure == null ? [] : [failure];
        string[] single = [.. Enumerable.Range(first, count).SelectMany(seed => Try(seed, 1))];
        return single.Length == 0 && failure != null ? [failure] : single;
    }

    /// <summary>Changes one place in the saved game and returns what the player is missing when the town has loaded.</summary>
    /// <param name="path">The keys that lead there, as in "zn.o".</param>
    /// <param name="put">Null takes the place away.</param>
    public string Lose(string path, string? put)
    {
        var changed = Read(whole);
        var place = path.Split('.').Aggregate((JsonNode)changed, (node, key) => node is JsonArray list ? list[int.Parse(key)]! : node[key]!);
        if (put == null)
            Remove(place);
        else
            place.ReplaceWith(JsonNode.Parse(put));
        var loaded = Load(Write(changed));
        var isOlderTried = TakeErrors().Exists(error => error.Contains("an older one is tried"));
        return !Player.Current.Loaded ? "everything" : !isOlderTried ? "what an older game still has" : Lost(owned, loaded);
    }

    string? Try(int[] seeds, Action<string>? tell)
    {
        var (change, changed, without) = Scribble(seeds);
        tell?.Invoke(change);
        try
        {
            var loaded = Load(changed);
            if (!Player.Current.Loaded)
                return $"{change}: nothing would be saved any more. {Player.Current.LastLoadError}";
            if (Lost(owned, loaded) != "" && Lost(Least(owned, Load(without)), loaded) is { Length: > 0 } lost)
                return $"{change}: lost {lost}";
            for (var second = 0; second < 60; second++)
            {
                Clock.Advance(1);
                Frames(2, 0.5f);
            }
            Player.Current.Save(forced: true);
            var played = Owned();
            StartAnew();
            return Lost(played, Begin()) is { Length: > 0 } later ? $"{change}: lost later {later}" : null;
        }
        catch (Exception error)
        {
            return $"{change}: {error}";
        }
    }

    Dictionary<string, double> Load(Dictionary<string, string> profile)
    {
        StartAnew();
        Clock.Utc = TimeOf(whole);
        var password = PlayerProfile.GetPassword(Player.Sole);
        PlayerProfileLocal.SaveToPrefs(profile, password, "data_0");
        PlayerProfileLocal.SaveToPrefs(whole, password, "data_1");
        return Begin();
    }

    static Dictionary<string, double> Begin()
    {
        Assets.Open(ContentFiles.Shipped);
        // The ground takes long to make, and nobody looks at it here.
        Player.OnBeforeLoad += (_, _) => Scenes.Find<Tervik.Town.Landscape.Land>()?.DestroyNow();
        Beginning.Start();
        for (var i = 0; i < 100 && (Player.Current?.LoadingPhase is not (Player.LoadPhase.Success or Player.LoadPhase.Failed) || PlayerEntities.Loading); i++)
            Frames(1);
        return Owned();
    }

    /// <summary>All goods, everything that stands in the town or in its barn, the work that is going on or waits to be collected, and all that was achieved.</summary>
    internal static Dictionary<string, double> Owned()
    {
        var town = PlayerEntities.Current;
        var owned = ItemDatabase.Instance.ToDictionary(item => item.Name, item => PlayerItems.Current.ItemCount(item.ID));
        foreach (var thing in town.GetEntities<EntityBase>(entity => !entity.IsTemporary))
        {
            Count(thing.EntityData.Name, 1);
            if (thing.GetData<ComponentJobQueueData>() is { } work)
                Count($"work of {thing.EntityData.Name}", work.GetJobs().Count + work.GetDrop().Length);
        }
        foreach (var thing in town.GetEntitiesInStorage())
            Count(thing.Name, 1);
        Count("levels", Player.Current.level);
        Count("lands", AreaManager.Instance.AreasUnlocked.Count + AreaManager.Instance.AreasInProgress.Count);
        Count("quests", QuestManager.Current.AllQuests.Sum(list => list.CompleteQuests().Count));
        Count("boosters", Enum.GetValues<VIP.BoosterType>().Sum(VIP.BoosterGetLevel));
        Count("boxes of the circus", town.GetEntities<EntityCircus>().Sum(circus => circus.TasksComplete));
        Count("freight", town.GetEntities<EntityPort>().Sum(port => port.CompleteRequests) + town.GetEntities<EntityExportParts>().Sum(station => station.Requests.Count(order => order.IsComplete)));
        return owned;

        void Count(string name, double count) => owned[name] = owned.GetValueOrDefault(name) + count;
    }

    static Dictionary<string, double> Least(Dictionary<string, double> some, Dictionary<string, double> others) =>
        some.ToDictionary(pair => pair.Key, pair => Math.Min(pair.Value, others.GetValueOrDefault(pair.Key)));

    static string Lost(Dictionary<string, double> before, Dictionary<string, double> now) =>
        string.Join(", ", before.Where(pair => now.GetValueOrDefault(pair.Key) < pair.Value).Select(pair => $"{pair.Value - now.GetValueOrDefault(pair.Key)} {pair.Key}"));

    /// <summary>Tells what was changed and how, with the saved game that has wrong values, and one that has none in their places.</summary>
    (string Change, Dictionary<string, string> Changed, Dictionary<string, string> Without) Scribble(int[] seeds)
    {
        var (changed, without) = (Read(whole), Read(whole));
        JsonNode[] places = [.. Places(changed)], gone = [.. Places(without)];
        var changes = new List<string>();
        foreach (var random in seeds.Select(seed => new Random(seed)))
        {
            var (place, put) = (random.Next(places.Length), oddities[random.Next(oddities.Length)]);
            changes.Add($"{places[place].GetPath()[2..]}: {Short(places[place].ToJsonString())} became {put}");
            places[place].ReplaceWith(JsonNode.Parse(put));
            Remove(gone[place]);
        }
        return (string.Join("; ", changes), Write(changed), Write(without));
    }

    /// <summary>The sections of a saved game in one tree.</summary>
    static JsonObject Read(Dictionary<string, string> profile) =>
        new(profile.Select(section => KeyValuePair.Create(section.Key, JSONHelper.Parse(section.Value) as JsonObject ?? (JsonNode?)section.Value)));

    static Dictionary<string, string> Write(JsonObject tree) =>
        tree.ToDictionary(section => section.Key, section => section.Value is JsonValue value && value.TryGetValue<string>(out var text) ? text : JSONHelper.ToText(section.Value));

    static void Remove(JsonNode node)
    {
        if (node.Parent is JsonArray list)
            list.Remove(node);
        else
            node.Parent?.AsObject().Remove(node.GetPropertyName());
    }

    internal static IEnumerable<JsonNode> Places(JsonNode node) => node switch
    {
        JsonObject obj => obj.Where(pair => pair.Value != null).SelectMany(pair => Places(pair.Value!).Prepend(pair.Value!)),
        JsonArray list => list.OfType<JsonNode>().SelectMany(element => Places(element).Prepend(element)),
        _ => [],
    };

    static string Short(string text) => text.Length > 60 ? $"{text[..60]}…" : text;
}
