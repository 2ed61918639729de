/*
 * Checks how much a storage takes in, what occupies a place and how its size table can be
 * exchanged. The tests stock the farm with Give, which goes past the limit, then add or remove
 * goods and compare the item count with the amount the storage keeps. The barn starts with 50
 * places and gains 10 per level.
 */
namespace Tervik.SDK.Tests.Items;

public class StorageTests : Farm
{
    static PlayerItems.Storage BarnRoom => Items.GetStorage("barn");

    /// <summary>
    /// AddItem lets a stock go one beyond the 50, whereas CanAddItem does not. Fractions are
    /// rounded to even first: 48 + 2.5 adds 2, and 46 + 3.5 adds 4.
    /// </summary>
    [Theory]
    [InlineData(49, 1, true, true, 50)]
    [InlineData(50, 1, false, true, 51)]
    [InlineData(50, 2, false, false, 50)]
    [InlineData(48, 2.5, true, true, 50)]
    [InlineData(46, 3.5, true, true, 50)]
    public void A_full_storage_turns_goods_away_but_can_be_filled_to_the_brim(double held, double more, bool canAdd, bool isAdded, double then)
    {
        Open();
        Give(Plank, held);
        Assert.Equal(canAdd, Items.CanAddItem(Plank, more, ProcessMethod.Reject));
        Assert.Equal(isAdded, Items.AddItem(Plank, more, null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.Equal((then, then, then >= 50), (Items.ItemCount(Plank), BarnRoom.CurrentAmount, BarnRoom.IsFull));
    }

    /// <summary>
    /// Truncate cuts the addition at 51, one past the room; at 51 nothing is left to add and the
    /// call fails.
    /// </summary>
    [Theory]
    [InlineData(49, 3, true, 51)]
    [InlineData(50, 5, true, 51)]
    [InlineData(51, 1, false, 51)]
    public void What_has_no_room_can_be_dropped(double held, double more, bool isAdded, double then)
    {
        Open();
        Give(Plank, held);
        Assert.Equal(isAdded, Items.AddItem(Plank, more, null, ProcessMethod.Truncate, DisplayType.Normal));
        Assert.Equal(then, Items.ItemCount(Plank));
    }

    [Fact]
    public void Some_items_need_no_room_of_their_own()
    {
        Open();
        Give(Plank, 48);
        Give(Deed, 7);
        Give(Deed, 7);
        // The 14 deeds share one place beside 48 planks, which is freed when the last deed goes.
        Assert.Equal(49, BarnRoom.CurrentAmount);
        Items.RemoveItem(Deed, 13, null, DisplayType.Normal);
        Assert.Equal(49, BarnRoom.CurrentAmount);
        Items.RemoveItem(Deed, 1, null, DisplayType.Normal);
        Assert.Equal(48, BarnRoom.CurrentAmount);

        Give(Plank, 100);
        // Keys need no place and enter an overfilled barn, while a ghost needs one and is refused.
        Assert.True(Items.AddItem(Key, 1000, null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.False(Items.AddItem(Ghost, 1, null, ProcessMethod.Reject, DisplayType.Normal));
        BarnRoom.Unlimited = true;
        Assert.True(Items.AddItem(Plank, 1000, null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.False(BarnRoom.IsFull);
        Assert.Equal(1148, Items.ItemCount(Plank));
    }

    [Fact]
    public void Goods_can_not_be_taken_twice_but_nothing_always_can()
    {
        Open();
        Assert.True(Items.RemoveItem(Plank, 0, null, DisplayType.Normal));
        Give(Plank, 5);
        Assert.False(Items.RemoveItem(Plank, 6, null, DisplayType.Normal));
        // Half a plank rounds to 0, so the call succeeds and takes nothing.
        Assert.True(Items.RemoveItem(Plank, 0.5, null, DisplayType.Normal));
        Assert.Equal(5, Items.ItemCount(Plank));
        Assert.True(Items.RemoveItem(Plank, 5, null, DisplayType.Normal));
        Assert.False(Items.RemoveItem(Plank, 1, null, DisplayType.Normal));
        Assert.Equal(0, BarnRoom.CurrentAmount);
    }

    /// <summary>
    /// At level 8 a stock of 300 is cut to 10 while 250 stays; from level 9 on 300 stays too. The
    /// storage amount has to follow the cut.
    /// </summary>
    [Theory]
    [InlineData(8, 300, 10)]
    [InlineData(8, 250, 250)]
    [InlineData(9, 300, 300)]
    public void A_beginner_keeps_gifts_beyond_his_room_but_not_what_nobody_could_have(int level, double held, double left)
    {
        var player = Open();
        player.level = level;
        Give(Wheat, held);
        Assert.Equal(left, Items.ItemCount(Wheat));
        Assert.Equal(left, Items.GetStorage("silo").CurrentAmount);
    }

    [Fact]
    public void A_beginner_keeps_any_number_of_what_takes_one_place()
    {
        Open();
        // As many as the wheat that is cut to 10 at level 8, but deeds fill a single place.
        Give(Deed, 300);
        Assert.Equal(300, Items.ItemCount(Deed));
    }

    [Fact]
    public void A_smaller_table_of_room_starts_at_the_level_that_has_as_much()
    {
        Open(storages: $$"""{{Barn}}, { "storageName": "shed", "defaultSize": { "valueBase": 20, "valueIncrement": 15, "maxLevel": 9 } }""");
        BarnRoom.StorageLevel = 3;
        var small = Items.GetStorage("shed").Size;
        // The barn has 50 + 3 × 10 = 80 places. The shed's table reaches 80 at level 4 (20 + 4 ×
        // 15), so its own level is moved there.
        BarnRoom.Size = small;
        Assert.Equal((4, 80), (small.level, BarnRoom.Size.Value));

        // Null brings back the barn's own table, still at level 3.
        BarnRoom.Size = null!;
        Assert.Equal((3, 80), (BarnRoom.StorageLevel, BarnRoom.Size.Value));
    }

    [Fact]
    public void A_table_that_never_has_as_much_room_ends_at_its_last_level()
    {
        Open();
        BarnRoom.Size = new();
        // An empty table stays at 0 at all levels, so the search for enough room has to stop at
        // the last one, 100.
        Assert.Equal((100, 0), (BarnRoom.StorageLevel, BarnRoom.Size.Value));
    }
}
