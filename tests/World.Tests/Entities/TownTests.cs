/*
 * Checks the town as a whole: saving and loading, the giving out of numbers, storage, searches and
 * the appearance of views over several frames. Tests either build things and call Reopen, which
 * saves and starts again, or hand Load a saved town as JSON. In that JSON "eId" is the packed id,
 * twice the number plus one for things from the plan, and "sId" is the definition's id as set in
 * Village. Built things are numbered from 10 in a fresh town, apart from the plan's own numbers.
 */
namespace Tervik.World.Tests.Entities;

public class TownTests : Village
{
    public TownTests() => Open();

    [Fact]
    public void A_town_is_the_same_after_the_game_was_closed()
    {
        // The spring is missing because the stump hides it.
        Assert.Equal(["stump", "inn"], Names);
        var house = Build("house", 3, 4);
        house.CurrentEntityState = EntityState.PRODUCE;
        house.GetData<ComponentTickerData>()!.Turns = 4;
        Town.AddEntityInStorage(EntityDatabase.Instance["tree"]!, forced: true);
        // Taken before Reopen, so that the last assertion compares the text across a full save and
        // load.
        var before = Saved;

        Reopen();
        Assert.Equal(["stump", "inn", "house"], Names);
        house = Town.GetEntity("house")!;
        Assert.IsType<TestHouse>(house);
        Assert.Equal((EntityState.PRODUCE, 20), (house.CurrentEntityState, house.ID));
        Assert.Equal(["tree"], Town.GetEntitiesInStorage().Select(data => data.Name));
        Assert.Equal("house", house.ViewGameObject!.Name);
        Assert.Equal(before, Saved);
    }

    [Fact]
    public void What_was_hidden_appears_when_its_hider_is_gone()
    {
        Remove(Town.GetEntity("stump")!);
        // The spring joins at the end of the running town, but after loading it stands where the
        // plan lists it, before the inn.
        Assert.Equal(["inn", "spring"], Names);

        Reopen();
        Assert.Equal(["spring", "inn"], Names);
    }

    [Fact]
    public void Numbers_of_things_that_are_gone_are_used_again_the_oldest_first()
    {
        var houses = Enumerable.Range(0, 6).Select(_ => Build("house")).ToList();
        Remove(houses[2]);
        Remove(houses[5]);
        Remove(Town.GetEntity("inn")!);
        // The houses had 10 to 15, so 12 and 15 come back in the order of their removal, then 16
        // follows. The inn's 12 belongs to the plan and is not handed out.
        Assert.Equal([12, 15, 16], new[] { Build("tree"), Build("tree"), Build("tree") }.Select(tree => tree.IDLocal));
    }

    [Theory]
    [InlineData(11, 0)]
    [InlineData(65535, 65535)]
    public void A_number_in_use_or_beyond_all_is_never_given_away(int max, int free)
    {
        // Numbers 10 and 11 stand in the town. The free list wrongly offers 10 and either 0 or
        // 65535, and "max" is either in use or too large for an id; both times 12 must come out.
        Load($$"""{ "max": {{max}}, "list": [{ "eId": 20, "sId": 0 }, { "eId": 22, "sId": 1 }], "fid": [10, {{free}}], "v": 3 }""");
        Assert.Equal(12, Build("tree").IDLocal);
        Assert.Equal("house", Town.GetEntityByID(20)!.name);
    }

    [Theory]
    [InlineData("[]")]
    [InlineData("[null]")]
    public void A_town_without_anything_in_it_is_no_town(string list)
    {
        Load($$"""{ "list": {{list}}, "v": 3 }""");
        Assert.False(Player.Current.Loaded);
        Assert.Contains(TakeErrors(), error => error.Contains("The list of what stands in the town can't be read."));
    }

    [Fact]
    public void Two_saved_things_with_one_id_both_come_back()
    {
        Load("""{ "max": 12, "list": [{ "eId": 20, "sId": 0 }, { "eId": 20, "sId": 2, "st": 3 }, { "eId": 22, "sId": 0 }], "v": 3 }""");
        // The first holder keeps id 20. The tree gets number 12, id 24, and moves to the end, so
        // it can't take the 22 of the house saved after it.
        Assert.Equal(["stump 21", "inn 25", "house 20", "house 22", "tree 24"], Town.GetEntities().Select(entity => $"{entity.name} {entity.ID}"));
        Assert.Contains(Logged, entry => entry.Text.StartsWith("Two saved entities had the id 20", StringComparison.Ordinal));
    }

    [Fact]
    public void What_designers_placed_is_there_once_however_often_it_was_saved()
    {
        Load("""{ "list": [{ "eId": 25, "st": 3 }, { "eId": 25 }], "v": 3 }""");
        Assert.Equal(EntityState.IDLE, Town.GetEntityByID(25)!.CurrentEntityState);
        // The second record of the inn must not live on in the save as an entity without an id.
        Assert.DoesNotContain("\"eId\":0", Saved);
    }

    [Fact]
    public void What_this_version_does_not_know_is_kept_for_the_next()
    {
        const string Ship = """{"eId":20,"sId":99,"cm":{"SAIL":{"wind":3}}}""";
        Load($$"""{ "max": 12, "list": [{{Ship}}, { "eId": 22, "sId": 0 }], "stlist": [98, 2], "v": 3 }""");
        Assert.Equal(["stump", "inn", "house"], Names);
        Reopen();
        // The whole record must come back letter for letter, with its components, although no
        // definition has the id 99.
        Assert.Contains(Ship, Saved);
        // Known things in storage are written before unknown ones, and StorageCount leaves the
        // unknown out.
        Assert.Contains("\"stlist\":[2,98]", Saved);
        Assert.Equal(1, Town.StorageCount());
    }

    [Fact]
    public void Early_saves_with_used_numbers_among_the_free_ones_are_mended()
    {
        Load("""{ "max": 12, "list": [{ "eId": 20, "sId": 0 }, { "eId": 22, "sId": 77 }], "fid": [10, 9, 9, 11], "v": 2 }""");
        // Number 10 belongs to the house and 11 to a record whose definition is unknown, which
        // still keeps its number. What remains is the doubled 9, listed once.
        Assert.Equal(["Fixing existing ID found in FreeIDs: 10 for entity house", "Fixing existing ID found in FreeIDs: 11 for entity null"], TakeErrors());
        Assert.Contains("\"fid\":[9]", Saved);
    }

    [Fact]
    public void Temporary_things_are_not_saved()
    {
        Build("house").IsTemporary = true;
        Build("tree");
        Town.GetEntity("inn")!.IsTemporary = true;
        Reopen();
        // The inn stays away although the plan still lists it: a thing of the plan that is missing
        // from the save is not placed anew.
        Assert.Equal(["stump", "tree"], Names);
        // The unsaved house had number 10, which is free again after loading.
        Assert.Equal(10, Build("tree").IDLocal);
    }

    [Fact]
    public void Things_in_storage_are_off_the_map()
    {
        var house = Build("house");
        Assert.False(Town.AddEntityInStorage(house, forced: false));
        Assert.True(Town.AddEntityInStorage(house, forced: true));
        Assert.Equal((2, 1, 1), (Town.GetEntities().Count, Town.StorageCount(), Town.GetEntitiesInStorage(0).Count));
        Town.RemoveEntityFromStorage(house);
        Assert.Equal(0, Town.StorageCount());
    }

    [Fact]
    public void Everything_in_town_can_be_found()
    {
        var (tree, house, second) = (Build("tree"), Build("house"), Build("house"));
        var data = house.EntityData;
        Assert.Equal([house, second], Town.GetEntities(data));
        // The inn is a TestHouse too, but it came from the plan, so the filter drops it. The
        // category count below includes it and gives 3.
        Assert.Equal([house, second], Town.GetEntities<TestHouse>(entity => !entity.IsDefault));
        Assert.Equal((3, 2), (Town.GetEntities(data.Category).Count, EntityHelper.Count(data)));
        Assert.Equal((tree, house, second), (Town.GetEntity("tree"), Town.GetEntity(data), Town.GetEntityByID(second.ID)));
        Assert.Equal((1, 2), (Town.GetEntityNo(house), Town.GetEntityNo(second)));
        Assert.Empty(Town.GetEntities((EntityData?)null));
        // A building site that will be a house goes by the house's name.
        tree.EntityData = data;
        // The tree was built first but comes last, as it joined this definition's list only now.
        // EntityDataActual still holds its own definition, which leads it back.
        Assert.Equal([house, second, tree], Town.GetEntities(data));
        tree.EntityData = tree.EntityDataActual;
        Assert.Equal([house, second], Town.GetEntities(data));
    }

    [Fact]
    public void Views_appear_a_few_each_frame()
    {
        var loaded = 0;
        PlayerEntities.OnLoaded += _ => loaded++;
        var houses = Enumerable.Range(0, 12).Select(_ => Build("house")).ToList();
        var seen = Enumerable.Range(0, 4).Select(_ =>
        {
            Frames(1);
            return houses.Count(house => house.ViewObject != null);
        }).ToList();
        // At most five views are made per frame, so twelve houses need three frames, and OnLoaded
        // is raised once for them all.
        Assert.Equal([5, 10, 12, 12], seen);
        Assert.Equal(1, loaded);
    }

    [Fact]
    public void A_friends_town_waits_until_the_own_one_has_appeared()
    {
        var friend = Player.Create();
        var town = friend.Entities()!;
        for (var i = 0; i < 8; i++)
            Build("house");
        Frames(1);
        var visited = EntityBase.Create(EntityDatabase.Instance["inn"], default, null, town)!;
        Frames(1);
        // The first frame showed five of the eight houses and the second the other three, so the
        // friend's inn had to wait.
        Assert.Null(visited.ViewObject);
        Frames(2);
        Assert.NotNull(visited.ViewObject);

        // Nor does a town that is left in the middle hold up the other one.
        Build("house");
        EntityBase.Create(EntityDatabase.Instance["inn"], default, null, town);
        // A disabled town with a view still due must give up its turn, or the friend's town would
        // wait forever.
        Town.IsEnabled = false;
        Frames(2);
        Assert.Null(Town.GetEntities()[^1].ViewObject);
        Assert.All(town.GetEntities(), entity => Assert.NotNull(entity.ViewObject));
    }

    [Fact]
    public void The_own_town_appears_although_the_friends_one_goes_meanwhile()
    {
        var friend = Player.Create();
        var house = Build("house");
        // The friend's town goes before any frame has run, while the house still waits for its
        // view.
        friend.SceneObject.DestroyNow();
        Frames(2);
        Assert.NotNull(house.ViewObject);
    }
}
