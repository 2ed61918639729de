/*
 * Checks how goods enter and leave the player's stock and what listeners hear about it. The tests
 * open a farm, stock it with Give, call the item methods and compare the strings that handlers
 * collect in told, so the order of its lines is part of the result. xUnit creates a new instance
 * per test, which is why told starts empty. The limits rest on a barn with 50 places, and delayed
 * effects advance with the frames a test runs.
 */
namespace Tervik.SDK.Tests.Items;

public class InventoryTests : Farm
{
    readonly List<string> told = [];

    [Fact]
    public void Every_change_is_told_first_to_the_game_and_then_to_the_eye()
    {
        // The told lines format numbers in the current culture; a decimal comma would turn 2.5
        // into 2,5 and fail the comparison.
        using var plain = new Culture("");
        var player = Open();
        PlayerItems.OnGlobalItemsUpdate += (id, count, source) => told.Add($"anywhere {id} {count} {source}");
        PlayerItems.ItemsUpdatedEventGlobal += (owner, id, count) => told.Add($"player's {owner == player} {id} {count}");
        Items.ItemsUpdatedEvent += (id, count) => told.Add($"here {id} {count}");
        // The swap reaches the shown line alone: the three lines before it still carry wheat (5),
        // the last one carrot (6) and Hidden instead of Drop.
        Items.ItemUpdatedEventOverride += (ref int id, ref double count, ref SceneObject? source, ref DisplayType display) =>
            (id, display) = (Carrot, DisplayType.Hidden);
        PlayerItems.ItemUpdatedEventEndGlobal += (_, id, count, source, display, isFirst) => told.Add($"shown {id} {count} {source} {display} {isFirst}");

        Items.AddItem(Wheat, 2.5, new("field"), ProcessMethod.Reject, DisplayType.Drop);
        Assert.Equal(["anywhere 5 2.5 field", "player's True 5 2.5", "here 5 2.5", "shown 6 2.5 field Hidden True"], told);
        // Listeners hear the raw 2.5, but the stock counts it as 2.
        Assert.Equal(2, Items.ItemCount("wheat"));

        told.Clear();
        Items.RemoveItem(Wheat, 1, null, DisplayType.Normal);
        Items.AddItem(Wheat, 1, null, ProcessMethod.Reject, DisplayType.Normal);
        // A removal is shown with a negative count, and the null source leaves two spaces in a
        // row.
        Assert.Equal(["shown 6 -1  Hidden False", "shown 6 1  Hidden False"], told.Where(line => line.StartsWith("shown")));
    }

    [Fact]
    public void A_refused_change_is_told_to_nobody()
    {
        Open();
        Give(Plank, 51);
        // Attached after the barn is overfilled, so that the 51 planks themselves are not told.
        PlayerItems.OnGlobalItemsUpdate += (_, _, _) => told.Add("changed");
        Assert.False(Items.AddItem(Plank, 1, null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.False(Items.RemoveItem(Wheat, 1, null, DisplayType.Normal));
        // The plank could be taken, but the missing wheat refuses the whole list.
        Assert.False(Items.RemoveItems([new Item(Plank, 1), new Item(Wheat, 1)], null, DisplayType.Normal));
        // An unknown id answers true; the logged error and the silent handler show that nothing
        // changed.
        Assert.True(Items.AddItem(97, 1, null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.Equal(["Item with ID 97 is out of bounds"], TakeErrors());
        Assert.Empty(told);
    }

    [Fact]
    public void A_list_is_added_whole_or_not_at_all()
    {
        Open();
        Give(Plank, 47);
        // 47 + 4 planks would make 51, so the wheat listed before them must not go in either.
        Assert.False(Items.AddItems([new Item(Wheat, 1), new Item(Plank, 4)], null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.Equal(0, Items.ItemCount(Wheat));
        // 47 + 3 fills exactly 50. Entries with zero, a negative count or null are passed over
        // without spoiling the list.
        Assert.True(Items.AddItems([new Item(Plank, 3), new Item(Wheat, 0), new Item(Carrot, -3), null], null, ProcessMethod.Reject, DisplayType.Normal));
        Assert.Equal((50, 0), (Items.ItemCount(Plank), Items.ItemCount(Carrot)));
        Assert.Null(Items.GetItem(Carrot));
    }

    [Fact]
    public void When_the_rest_may_be_dropped_a_list_needs_one_place_for_each_item()
    {
        Open();
        Give(Plank, 48);
        // With Truncate the counts of 9 do not matter: plank and deed take places 49 and 50, and
        // the key needs none. The ghost below would need a 51st.
        Assert.True(Items.CanAddItems([new Item(Plank, 9), new Item(Deed, 9), new Item(Key, 9)], ProcessMethod.Truncate));
        Item[] three = [new(Plank, 9), new(Deed, 9), new(Ghost, 9)];
        Assert.Equal("barn", Items.GetStorageTight(three, ProcessMethod.Truncate)?.StorageName);
        PlayerItems.Storage.OnUpgradeRequested += storage => told.Add(storage.StorageName);
        Items.StorageRequestUpgrade(three);
        // One more plank fits beside the 48, so this call asks for no upgrade.
        Items.StorageRequestUpgrade([new Item(Plank, 1)]);
        Items.StorageRequestUpgrade(Wheat);
        Assert.Equal(["barn", "silo"], told);
    }

    [Fact]
    public void An_item_that_a_price_names_twice_has_to_be_there_twice()
    {
        Open();
        Give(Plank, 5);
        Item[] price = [new(Plank, 3), new(Plank, 3)];
        Assert.False(Items.CanRemoveItems(price));
        Assert.False(Items.RemoveItems(price, null, DisplayType.Normal));
        Assert.Equal(5, Items.ItemCount(Plank));
        // The first 3 planks leave 2 of the 5 for the second 3, so 1 is missing.
        Assert.Equal([(Plank, 1)], Items.NotEnought(price)!.Select(item => (item.id, item.Count)));
        // 7 is 2 more than the 5 and leaves nothing over, so the second entry lacks all of its 3.
        Assert.Equal([(Plank, 2), (Plank, 3)], Items.NotEnought([new Item(Plank, 7), new Item(Plank, 3)])!.Select(item => (item.id, item.Count)));

        Give(Plank, 1);
        Assert.Null(Items.NotEnought(price));
        Assert.True(Items.RemoveItems(price, null, DisplayType.Normal));
        Assert.Equal(0, Items.ItemCount(Plank));
    }

    [Fact]
    public void What_is_to_be_shown_can_wait_for_a_better_moment()
    {
        Open();
        Items.ItemUpdatedEventEnd += (id, count, source, display, isFirst) => told.Add($"{id} {count} {source} {display} {isFirst}");
        PlayerItems.EffectDelayBegin();
        Give(Wheat, 1);
        // Delays nest: the inner one collects the carrot, and the wheat given after its end joins
        // the outer one.
        PlayerItems.EffectDelayBegin();
        Give(Carrot, 2);
        var inner = PlayerItems.EffectDelayEnd();
        Give(Wheat, 3);
        Assert.Equal((Carrot, null), (inner[0]?.ID, inner[1]));
        Assert.Empty(told);

        (inner[0]!.Object, inner[0]!.Type) = (new("chest"), DisplayType.Fountain);
        PlayerItems.EffectDelayExecute(inner, 0.25f);
        Frames(2);
        Assert.Empty(told);
        Frames(2);
        Assert.Equal(["6 2 chest Fountain True"], told);

        // The outer delay is never ended by hand; within these frames its entries are shown on
        // their own and the delay switches off.
        Frames(30);
        Assert.Equal(["6 2 chest Fountain True", "5 1  Hidden True", "5 3  Hidden False"], told);
        Assert.False(PlayerItems.delayEffects);
        Assert.Empty(PlayerItems.EffectDelayEnd());
    }

    [Fact]
    public void What_a_guest_gains_is_shown_to_him_there()
    {
        var player = Open();
        Items.ItemUpdatedEventEnd += (id, count, _, _, _) => told.Add($"{id} {count}");
        // The wait has to go on while the player object is disabled, or the coins would not be
        // shown.
        player.SetEnabled(false);
        PlayerItems.EffectDelayBegin();
        Give(Coin, 30);
        PlayerItems.EffectDelayExecute(PlayerItems.EffectDelayEnd(), 0.25f);
        Assert.Empty(told);
        Frames(4);
        Assert.Equal(["1 30"], told);
    }

    [Fact]
    public void Open_orders_are_counted_together_wherever_the_player_keeps_them()
    {
        var player = Open(more: """, { "type": "Orders" }""");
        Assert.Equal(0, Items.GetItemRequested(Wheat));
        var orders = player.Transform.FindChild("Items")!.SceneObject.Get<Orders>()!;
        orders.Ask(3);
        player.Get<Orders>()!.Ask(2);
        Assert.Equal((5, 0, 0), (Items.GetItemRequested(Wheat), Items.GetItemRequested(Carrot), Items.GetItemRequested(97)));
        player.Load();
        Assert.Equal(0, Items.GetItemRequested(Wheat));
    }

    sealed class Orders : Component, PlayerItems.IItemRequester
    {
        double wanted;

        public event Action? OnUpdate;

        public double GetItemRequested(int itemId) => itemId == Wheat ? wanted : 0;

        public void Ask(double count)
        {
            wanted = count;
            // Raised after wanted is set, so that a listener reading the count again gets the new
            // one.
            OnUpdate?.Invoke();
        }
    }
}
