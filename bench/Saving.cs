/*
 * Times saving and loading of a player whose only large part is a made-up town of 1,000 entities.
 * The nested Town keeps its JSON ready, so Serialize merely hands it over and the rows show the
 * work around it. Measure saves once before it times anything, since the size in the title is read
 * from the stored profile.
 */
using System.Text.Json.Nodes;

namespace Tervik.Bench;

/// <summary>How long saving and loading a large town hold up the game, without what its entities take to tell how they are.</summary>
static class Saving
{
    const int Entities = 1000;

    public static void Measure(Table table)
    {
        Statics.Reset();
        Preferences.Open(new FileStore(Path.Combine(DataFolder.Path, "preferences")));
        new DataManager(new ItemDatabase()).OnLoad();
        var player = new SceneObject("player").Add<Player>();
        var town = player.AddComponent<Town>(forceCreate: true)!;
        for (var frame = 0; frame < 6; frame++)
            Loop.Step(0.1f);

        player.Save(forced: true);
        var letters = Player.GetLastLoadedProfile()[Town.NameShort].Length;
        Table.Title($"A town of {Entities:N0} entities, {letters / 1000} KB");
        // The work between rounds isn't timed: the last write is waited for and the town gets a
        // new JSON tree. The next row leaves out the wait, so a save can meet one that is still
        // being written.
        table.Row("saving", Table.Seconds(() => player.Save(forced: true), between: () => { Preferences.FlushAndWait(); town.Change(); }) * 1e3, 3, "ms");
        table.Row("saving while the last save is still being written", Table.Seconds(() => player.Save(forced: true), between: town.Change) * 1e3, 3, "ms");
        table.Row("loading, all frames together", Table.Seconds(() => Load(player)) * 1e3, 50, "ms");
        Statics.Reset();
    }

    /// <summary>
    /// The time covers the call and all five frames after it. The check keeps a load that brought
    /// back too little from passing as a fast one.
    /// </summary>
    static void Load(Player player)
    {
        player.Load();
        for (var frame = 0; frame < 5; frame++)
            Loop.Step(1 / 60f);
        if (!player.Loaded || player.GetComponent<Town>()!.Count != Entities)
            throw new InvalidOperationException("The town is missing.");
    }

    [PlayerStoredOptional]
    sealed class Town : PlayerStored<Town>
    {
        public const string NameShort = "town";
        public const string NameFull = "Town";

        JsonObject now = Describe();

        public int Count { get; private set; }

        /// <summary>
        /// Builds a new tree with the same values, so the size of the save stays the same.
        /// </summary>
        public void Change() => now = Describe();

        public override JsonObject Serialize() => now;

        public override void Deserialize(JsonObject? data) => Count = data.Get<JsonArray>("e")?.Count ?? 0;

        static JsonObject Describe() => new() { ["e"] = new JsonArray([.. Enumerable.Range(0, Entities).Select(Entity)]) };

        /// <summary>
        /// Entity 123, for example, gets n = 237, x = 7.5, y = 3, the queue 33, 32, 31 and the skin
        /// "summer".
        /// </summary>
        static JsonObject Entity(int id) => new()
        {
            ["id"] = id,
            ["n"] = id * 7919 % 300,
            ["x"] = id % 40 * 2.5,
            ["y"] = id / 40,
            ["st"] = "producing",
            ["job"] = new JsonObject
            {
                ["queue"] = new JsonArray(id % 90, id % 91, id % 92),
                ["start"] = 63871234567 + id,
                ["end"] = 63871239999 + id * 17,
                ["drops"] = new JsonArray(new JsonObject { ["n"] = id % 100, ["c"] = 3 }, new JsonObject { ["n"] = id % 110, ["c"] = 1 }),
            },
            ["level"] = new JsonObject { ["l"] = id % 12, ["time"] = 63870000000 + id * 31 },
            ["skin"] = id % 5 == 0 ? "autumn" : "summer",
            ["visited"] = id % 3 == 0,
            ["needs"] = new JsonObject { ["water"] = id % 7, ["workers"] = id % 4, ["tools"] = id % 9, ["grain"] = id % 31 },
            ["place"] = "meadow by the river",
        };
    }
}
