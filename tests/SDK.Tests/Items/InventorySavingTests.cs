/*
 * Checks how an inventory becomes JSON and comes back, also when the saved text is damaged or
 * names storages and items that no longer exist. Most tests open a farm, put a text in through
 * Load and compare amounts, levels, logged errors or the text written afterwards. Load replaces
 * what the inventory held before, so goods given earlier must be gone after it.
 */
namespace Tervik.SDK.Tests.Items;

public class InventorySavingTests : Farm
{
    [Fact]
    public void An_inventory_is_saved_by_storage()
    {
        Open(storages: Barn);
        // The unknown id 12345 is dropped on reading, so only the 7 of the planks is saved below.
        Load("""{ "st": [{ "n": "barn" }], "s": [12345] }""");
        Give(Plank, 5);
        Items.Storages[0].StorageLevel = 3;
        const string saved = """{"st":[{"i":[{"n":7,"c":5}],"lv":{"l":3},"n":"barn"}],"s":[7]}""";
        Assert.Equal(saved, JSONHelper.ToText(Items.Serialize()));

        // This wheat goes into the barn as well and would make the amount 14 if loading added to
        // what is there.
        Give(Wheat, 9);
        Load(saved);
        Assert.Equal(saved, JSONHelper.ToText(Items.Serialize()));
        Assert.Equal(5, Items.Storages[0].CurrentAmount);
    }

    [Fact]
    public void A_new_player_begins_with_the_designers_gifts()
    {
        Open(start: """{ "item": "coin", "count": 100 }, { "item": "wheat", "count": 3 }""");
        Give(Plank, 5);
        // An empty object counts as a new player: the planks vanish and the gifts are handed out
        // again.
        Load("{}");
        Assert.Equal((100, 3, 0), (Items.Coins.Count, Items.ItemCount(Wheat), Items.ItemCount(Plank)));
        Assert.Equal("[5,3,2,1]", JSONHelper.ToText(Items.Serialize()["s"]));
        // Storages that are named but hold no readable object raise an exception, so a damaged
        // save is not taken for that of a new player.
        foreach (var lost in new[] { "\"lost\"", "[]", "[null]" })
            Assert.Throws<InvalidDataException>(() => Load($$"""{ "st": {{lost}}, "s": 5 }"""));
    }

    [Fact]
    public void Goods_of_a_storage_that_is_gone_find_a_new_place()
    {
        Open();
        var shown = new List<string>();
        Items.ItemUpdatedEventEnd += (id, count, _, display, _) => shown.Add($"{id} {count} {display}");
        // The wheat was saved in the barn but is a crop, and the cellar no longer exists. Both
        // crops belong in the silo now, which this text doesn't mention.
        Load("""
            {
              "st": [
                { "i": [{ "n": 5, "c": 7 }, { "n": 7, "c": 70 }], "lv": { "l": 2 }, "n": "barn" },
                { "i": [{ "n": 6, "c": 9 }, { "n": 97, "c": 1 }], "lv": { "l": 4 }, "n": "cellar" }
              ],
              "s": [5, "6", -1, 97, 7]
            }
            """);
        Assert.Equal(["Storage with tag cellar not found", "Item with ID 97 is out of bounds"], TakeErrors());
        Assert.Equal(["6 9 Hidden"], shown);
        var (barn, silo) = (Items.GetStorage("barn"), Items.GetStorage("silo"));
        // The barn keeps its 70 planks. The silo holds 7 wheat and 9 carrots, 16 together, and
        // takes over level 4 from the cellar.
        Assert.Equal((2, 70, 4, 16), (barn.StorageLevel, barn.CurrentAmount, silo.StorageLevel, silo.CurrentAmount));
        Assert.Equal("[7,6,5]", JSONHelper.ToText(Items.Serialize()["s"]));
    }

    [Theory]
    [InlineData("""{ "st": [null, 5, [], {}] }""")]
    [InlineData("""{ "st": [{ "i": 5, "lv": [], "n": {} }, { "i": [null, 7, { "n": 7, "c": -5 }, { "n": "x" }, { "n": 99999999999, "c": 1e999 }], "lv": { "l": "x" }, "n": "barn" }] }""")]
    public void A_damaged_inventory_opens_empty(string saved)
    {
        Open();
        // The first text has entries of the wrong kind, the second has wrong fields, a negative
        // count and numbers too large for their types. Loading must not throw; it may only log the
        // two known messages.
        Load(saved);
        Assert.All(TakeErrors(), error => Assert.Matches("^(Storage with tag  not found$|An entry of a saved list can't be read)", error));
        Assert.All(Items.Storages, storage => Assert.Equal((0, 0), (storage.CurrentAmount, storage.StorageLevel)));
    }

    [Fact]
    public void Goods_move_when_their_storage_changes()
    {
        Open();
        Give(Wheat, 20);
        Give(Plank, 20);
        Items.Storages[1].Filters = [];
        // The rebuilding comes before the redistribution, so that the goods are placed by the
        // changed filters. Without its filter the silo has no claim to crops, and all 40 fit into
        // the barn, which is first in the list.
        Items.InitCacheForced();
        Items.RedistributeItems();
        Assert.Equal((40, 0), (Items.Storages[0].CurrentAmount, Items.Storages[1].CurrentAmount));
    }

    [Fact]
    public void The_inventory_is_saved_with_the_game()
    {
        Open().Save(forced: true);
        // A fresh inventory still writes both storages with level 0, and the three currencies 3, 2
        // and 1.
        Assert.Equal("""{"st":[{"i":[],"lv":{"l":0},"n":"barn"},{"i":[],"lv":{"l":0},"n":"silo"}],"s":[3,2,1]}""", Player.param["it"]);
    }

    static void Load(string saved)
    {
        // The order matters, as the first call prepares the second. Each gets its own parsed copy,
        // so neither sees changes the other makes to the tree.
        Items.BeforeDeserialize(Read(saved));
        Items.Deserialize(Read(saved));
    }

    /// <summary>
    /// Text that isn't a JSON object gives null.
    /// </summary>
    static JsonObject? Read(string json) => JSONHelper.Parse(json) as JsonObject;
}
