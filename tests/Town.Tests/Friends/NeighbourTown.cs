/*
 * Builds a town with the game's own entities and writes it out as a content file. Build opens the
 * lands, sets down the plan through Put, which checks each place, then lets Clear thin the wood
 * around what was built and Fill give fields, workshops and yards something to show. The save that
 * follows is what Write cuts down to three sections. Build and Put gather mistakes in one list,
 * which fails the run only after the file is written, so a failed run leaves a new file behind
 * too.
 */
namespace Tervik.Town.Tests.Friends;

/// <summary>
/// Lays out the town of the neighbour who comes with the game and writes it to content. Do that again when there is more to show:
/// dotnet run --project tests/Town.Tests -- -class '*NeighbourTown' -explicit only
/// </summary>
public class NeighbourTown : TownRun
{
    const int Level = 15;

    /// <summary>Trees that grow closer to each other than this are felled.</summary>
    const float Thicket = 2.4f;

    static readonly int[] lands = [1, 2, 3, 4, 6, 7, 10, 11];

    /// <summary>What he built, and where, along x and z.</summary>
    static readonly (string Thing, float[] Places)[] plan =
    [
        // The village green behind the notice board.
        ("cottage", [-6, -2]),
        ("blue-house", [-6, -6, -10, -2]),
        ("villa", [-10, -6, -2, -10, -6, -10]),
        ("stone-well", [-8.5f, -3.5f]),
        ("monument-wheel", [-7.5f, -3.5f]),
        ("garden-bench", [-8.5f, -4.5f, -4.5f, -4.5f, 0.5f, -1.5f]),
        ("flower-patch", [-7.5f, -4.5f, -4.5f, -3.5f, -4.5f, -1.5f, -4.5f, -0.5f, -8.5f, -1.5f, -8.5f, -0.5f, -3.5f, -4.5f, 0.5f, -0.5f, 0.5f, -2.5f, -7.5f, -7.5f, -8.5f, -7.5f, -4.5f, -7.5f]),
        ("street-lamp", [0.5f, 0.5f, 0.5f, -5.5f, -7.5f, 0.5f, 3.5f, 3.5f, 0.5f, 8.5f, 8.5f, 0.5f, 13.5f, 0.5f, 8.5f, 3.5f, 0.5f, -11.5f, 3.5f, -11.5f, -11.5f, 0.5f, 18.5f, 0.5f, 0.5f, 12.5f, 3.5f, 12.5f]),

        // Fields and animals on the sunny side.
        ("field", [15.5f, -1.5f, 18.5f, -1.5f, 21.5f, -1.5f, 15.5f, -4.5f, 18.5f, -4.5f, 21.5f, -4.5f, 15.5f, -8.5f, 18.5f, -8.5f, 21.5f, -8.5f]),
        ("coop", [10, -14]),
        ("sheepfold", [10, -18]),
        ("pasture", [5.5f, -14.5f]),
        ("hay-bale", [13.5f, -6.5f, 13.5f, -7.5f, 13.5f, -8.5f, 3.5f, -9.5f, 8.5f, -11.5f]),

        // The street of the workshops.
        ("bakery", [-5, 5, -9, 5]),
        ("dairy", [-9, 9, -12, 5]),
        ("weaver", [-12, 9]),
        ("smithy", [5, -19]), ("miner-statue", [7.5f, -18.5f]), ("ore-wagon", [7.5f, -19.5f]),
        ("flower-patch", [-6.5f, 4.5f, -7.5f, 4.5f, -6.5f, 5.5f, -7.5f, 5.5f, -3.5f, 4.5f, -3.5f, 5.5f, -10.5f, 4.5f, -10.5f, 5.5f, -7.5f, 10.5f]),
        ("monument-bread", [-7.5f, 8.5f]),

        // The park.
        ("observatory", [9, 9]),
        ("cottage", [16, 5, 16, 9]),
        ("villa", [20, 5]),
        ("monument-egg", [6.5f, 8.5f]), ("monument-carrot", [6.5f, 10.5f]), ("monument-coin", [11.5f, 7.5f]), ("monument-hammer", [11.5f, 10.5f]),
        ("garden-bench", [8.5f, 6.5f, 9.5f, 6.5f, 18.5f, 4.5f]),
        ("flower-patch", [7.5f, 6.5f, 10.5f, 6.5f, 6.5f, 9.5f, 11.5f, 8.5f, 11.5f, 9.5f, 8.5f, 11.5f, 9.5f, 11.5f, 17.5f, 4.5f, 17.5f, 5.5f, 18.5f, 5.5f]),
        ("sweets-balloon", [13.5f, 4.5f]),

        // The rose garden.
        ("pegas-monument", [-3, 17]),
        ("flower-patch", Border(-6.5f, 13.5f, 0.5f, 20.5f)),
        ("flower-patch", Border(-4.5f, 15.5f, -1.5f, 18.5f)),
        ("garden-bench", [-5.5f, 14.5f, -0.5f, 14.5f, -5.5f, 19.5f, -0.5f, 19.5f]),
        ("monument-coin", [-5.5f, 17.5f]), ("monument-carrot", [-0.5f, 17.5f]),

        // The meadow of the old days.
        ("dino-monument", [-3, -14]), ("pirate-monument", [-3, -17]),
        ("flower-patch", Border(-5.5f, -18.5f, -0.5f, -12.5f)),
        ("garden-bench", [-1.5f, -15.5f, -1.5f, -16.5f]),
        ("monument-deeds", [-8.5f, -5.5f]),
    ];

    /// <summary>
    /// Fill gives one crop to three fields in a row: fields 0 to 2 get wheat, 3 to 5 corn, 6 to 8
    /// carrot, and field 18 would begin with wheat again.
    /// </summary>
    static readonly string[] crops = ["wheat", "corn", "carrot", "tomato", "strawberry", "pumpkin"];

    readonly List<string> mistakes = [];

    /// <summary>
    /// Explicit keeps this out of an ordinary test run, which would otherwise write over the
    /// content file.
    /// </summary>
    [Fact(Explicit = true)]
    public void Build()
    {
        Enter();
        WindowBase.CanOpenGlobal += _ => false;
        Player.Current.level = Level;
        // The lands must be open before anything is placed, because Put reports ground whose area
        // is not available.
        foreach (var land in lands)
            AreaManager.GetArea(land)!.Deserialize();
        Play(2);
        var taken = new List<Bounds>();
        // Places holds x and z in turn: [-6, -2] is one cottage at x -6 and z -2, and the four
        // numbers of the dairy are two of them. An odd count would run past the end of the array.
        foreach (var (thing, places) in plan)
            for (var i = 0; i < places.Length; i += 2)
                taken.Add(Put(thing, new(places[i], 0, places[i + 1])));
        // Whatever the shop offers up to this level, animals aside, must stand in the town at
        // least once. Something new in the shop therefore fails the run until it gets a place in
        // the plan; its size is printed to help find one.
        foreach (var data in EntityDatabase.Instance)
            if (data.GetData<ComponentShopData>()?.ShopPacks.Any(pack => pack.level <= Level) == true && data.SerializedBahaviour is not EntityAnimal && PlayerEntities.Current.GetEntity(data) == null)
                mistakes.Add($"there is no {data.Name}, {ComponentMapObject.GetBounds(data, default, false)?.Size}");
        Clear(taken);
        Fill();
        Play(5);
        // Saving fills Player.param, which Write reads in the next step.
        Player.Current.Save(forced: true);
        Write(Player.param);
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    /// <summary>The cells around a place, with a way in through the middle of each side.</summary>
    static float[] Border(float left, float back, float right, float front)
    {
        // Coordinates are whole steps from a half, which floats hold exactly, so comparing with ==
        // is sound. Border(-4.5, 15.5, -1.5, 18.5) has its middle at x -3 and z 17; the cells at
        // -3.5 and -2.5 lie 0.5 from it and fall out, and so do those at 16.5 and 17.5, which
        // leaves the four corners. A side with an odd number of cells loses just its middle one.
        var cells = from x in Enumerable.Range(0, (int)(right - left) + 1).Select(step => left + step)
                    from z in Enumerable.Range(0, (int)(front - back) + 1).Select(step => back + step)
                    where x == left || x == right || z == back || z == front
                    where MathF.Abs(x - (left + right) / 2) > 0.6f && MathF.Abs(z - (back + front) / 2) > 0.6f
                    select new[] { x, z };
        return [.. cells.SelectMany(cell => cell)];
    }

    /// <summary>
    /// Returns the ground the new thing covers, for Clear to keep free of trees. A thing without
    /// fixed ground gets default bounds and skips the checks.
    /// </summary>
    Bounds Put(string thing, Vector3 place)
    {
        var data = EntityDatabase.Instance[thing]!;
        var entity = EntityBase.Create(data, place)!;
        if (GroundOf(entity) is not { } ground)
            return default;
        // The last pack within the level sets the limit, so packs have to be listed by rising
        // level, and a thing with no such pack throws. A negative limit means none. The new thing
        // is created by now and counts itself, hence > and not >=.
        var most = data.GetData<ComponentShopData>()!.ShopPacks.Last(pack => pack.level <= Level).maxSelfCount;
        if (most >= 0 && PlayerEntities.Current.GetEntities<EntityBase>().Count(other => other.EntityData == data) > most)
            mistakes.Add($"nobody of his level has more than {most} of {thing}");
        // Wild things are passed over here, since Clear removes those that are in the way later.
        foreach (var other in PlayerEntities.Current.GetEntities<EntityBase>())
            if (other != entity && !IsWild(other) && GroundOf(other)?.Intersects(ground) == true)
                mistakes.Add($"{thing} at {place} stands in {other.name}");
        if (Map.Instance.GetNodesInArea(ground).Any(node => !AreaManager.GetAvailable(node.AreaIndex()) || node.Tags != Node.Tag.Normal))
            mistakes.Add($"{thing} at {place} stands in the way");
        return ground;
    }

    /// <summary>
    /// The box is made 0.1 narrower along x and z, so that neighbours that merely share an edge,
    /// such as flower patches in adjoining cells, do not count as overlapping.
    /// </summary>
    static Bounds? GroundOf(EntityBase entity) =>
        entity.GetSettings<ComponentMapObjectSettings>() is { IsDynamic: false } && ComponentMapObject.GetBounds(entity.EntityData, entity.ViewObjectPosition.SetY(0), false) is { } box
            ? box with { Size = box.Size - new Vector3(0.1f, 0, 0.1f) }
            : null;

    static bool IsWild(EntityBase entity) => entity is EntityGarbage or EntityCollectable or EntityClearable or EntityPlant or EntityComplexCollectable;

    /// <summary>Leaves single trees between the houses, and nothing else of the wood.</summary>
    static void Clear(List<Bounds> taken)
    {
        // A tree is measured against those already kept, not against felled ones. With trees in a
        // row at 0, 2 and 4, the second goes because 2 is less than 2.4, and the third stays
        // because it is 4 away from the first.
        var kept = new List<Vector3>();
        foreach (var wild in PlayerEntities.Current.GetEntities<EntityBase>().Where(IsWild).ToList())
        {
            var place = wild.ViewObjectPosition;
            // Land that is still closed keeps its wood untouched.
            if (!AreaManager.GetAvailable(Map.Instance[place].AreaIndex()))
                continue;
            var isTree = wild.name is "oak" or "tall-oak" or "wild-apple-tree" or "spruce" or "berry-shrub";
            if (isTree && !taken.Exists(ground => GroundOf(wild)!.Value.Intersects(ground)) && !kept.Exists(other => Vector3.Distance(other, place) < Thicket))
                kept.Add(place);
            else
                wild.Destroy(isClearing: false, removeViewObject: true);
        }
    }

    /// <summary>Everything is ripe, and all yards are full.</summary>
    static void Fill()
    {
        foreach (var (i, field) in PlayerEntities.Current.GetEntities<EntityFarm>().Index())
            field.jobs.SetDrop([new(field.EntityData.GetRecipe(ItemDatabase.Instance[crops[i / 3 % crops.Length]]!)!)]);
        foreach (var workshop in PlayerEntities.Current.GetEntities<EntityBusiness>())
            workshop.jobs.SetDrop([new(workshop.jobs.RecipeList[0])]);
        // The loop ends because each animal added takes up room. The yards are copied to a list
        // first, as new animals are entities of the same town.
        foreach (var yard in PlayerEntities.Current.GetEntities<EntityYard>().ToList())
            while (yard.HasRoom)
                yard.UnitAdd((EntityAnimal)EntityBase.Create(yard.UnitType, yard.ViewObjectPosition)!, false);
        foreach (var broken in PlayerEntities.Current.GetEntities<EntityRepairable>())
            broken.IsRepaired = true;
    }

    static void Write(Dictionary<string, string> profile)
    {
        // A section missing from the save throws here, before a file is written.
        var shown = new JsonObject(new[] { "lvl", AreaSavedata.NameShort, PlayerEntities.NameShort }.Select(key => KeyValuePair.Create(key, (JsonNode?)profile[key])));
        var town = new JsonObject { ["type"] = "ShippedTown", ["owner"] = "bot_friend", ["profile"] = shown };
        File.WriteAllText(Path.Combine(ContentFiles.FindFolder(), "friends", "neighbour-town.json"), $"// Made by {nameof(NeighbourTown)} among the tests.\n{JSONHelper.ToText(town)}\n");
    }
}
