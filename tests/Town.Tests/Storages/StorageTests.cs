/*
 * Checks the storage window: its bar, tabs and arrows, the choice of goods and the buying of more
 * room. The window serves both to look into a storage and to pick an item, in which case the
 * choice is written into an item of the caller and one of two callbacks tells how it ended. Tests
 * prepare the stock silently, open the window, play until it has settled and then read its texts
 * and icons. Several numbers rest on the 3 planks a new player owns.
 */
namespace Tervik.Town.Tests.Storages;

public class StorageTests : TownRun
{
    readonly List<string> heard = [];
    /// <summary>
    /// Handed to the window, which writes the chosen kind and count into it.
    /// </summary>
    readonly Item pick = new();

    public StorageTests() => Enter();

    static PlayerItems Items => PlayerItems.Current;
    static PlayerItems.Storage Barn => Items.Storages[0];
    static UIStorage Window => GUIManager.GetWindow<UIStorage>()!;

    [Fact]
    public void The_bar_runs_from_what_the_player_saw_last_to_exactly_what_there_is()
    {
        UIStorage.Show(Barn);
        Play(1);
        var before = Barn.CurrentAmount;
        Press(Key.Escape);
        Play(0.5);
        Give("brick", 7);
        UIStorage.Show(Barn);
        Play(0.2);
        // The bar starts from the amount last seen, not from zero: of the 7 bricks at most 2 are
        // counted after 0.2 seconds, 2 to 6 after 0.9, and all of them in the end.
        Assert.InRange(int.Parse(Amount()), before, before + 2);
        Play(0.7);
        Assert.InRange(int.Parse(Amount()), before + 2, before + 6);
        Play(1);
        Assert.Equal($"{before + 7}", Amount());
    }

    [Fact]
    public void Another_storage_is_shown_as_full_as_it_is_while_the_bar_of_the_first_still_runs()
    {
        UIStorage.Show(Barn);
        Play(1);
        Press(Key.Escape);
        Play(0.5);
        Give("brick", 7);
        UIStorage.Show(Barn);
        Play(0.2);
        // Switches while the bar is still running; the old run must not write the barn's amount
        // over that of the next storage.
        Click("Next");
        Play(3);
        Assert.NotEqual(Barn, UIStorage.TargetStorage);
        Assert.Equal($"{UIStorage.TargetStorage!.CurrentAmount}", Amount());
    }

    [Theory]
    [InlineData("barn")]
    [InlineData("silo")]
    public void A_tap_on_its_building_opens_a_storage(string name)
    {
        var building = PlayerEntities.Current.GetEntities().First(entity => entity.EntityData.Name == name);
        building.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Play(0.5);
        Assert.Equal(name, UIStorage.TargetStorage?.StorageName);
    }

    [Fact]
    public void Arrows_lead_around_all_storages_and_tabs_show_their_goods()
    {
        Give("milk", 3);
        UIStorage.Show(Barn);
        Play(0.5);
        Click("Next");
        Play(0.5);
        Assert.Contains("Silo", TextsInSight());
        // The second step leads from the last storage back to the first.
        Click("Next");
        Play(0.5);
        Assert.Contains("Barn", TextsInSight());
        Assert.Equal(["milk"], Icons());
    }

    /// <summary>Else a barn could be full of nothing that the player sees.</summary>
    [Fact]
    public void Whatever_takes_room_can_be_found_in_the_window()
    {
        // Everything that takes room is expected. One of each is given, then all storages and tabs
        // are walked through and the icons collected; what is seen twice does no harm.
        List<string> expected = [.. ItemDatabase.Instance.Where(item => ItemData.WeightAdd(item, 0, 1) > 0).Select(item => item.Name)], seen = [];
        foreach (var item in expected)
            Give(item, 1);
        foreach (var storage in Items.Storages)
        {
            UIStorage.Show(storage);
            Play(1);
            // A single tab isn't shown.
            seen.AddRange(Icons());
            foreach (var tab in Window.SceneObject.GetAllInChildren<TabItem>())
            {
                Click(UIProbe.PixelOf(tab.SceneObject));
                Play(3);
                seen.AddRange(Icons());
            }
        }
        Assert.Empty(expected.Except(seen));
    }

    [Fact]
    public void Accepting_a_choice_may_close_the_window_without_giving_up()
    {
        Give("plank", 37);
        UIStorage.GetItem(pick, () =>
        {
            heard.Add("taken");
            // Closing from within the callback must not be taken for giving up, so only one word
            // may be heard.
            Window.Close();
        }, () => heard.Add("given up"), null, null, null);
        Play(0.5);
        Assert.Contains("Pick something", TextsInSight());
        Choose("plank", tab: 2);
        // 37 given planks and the 3 from the start make 40, and a choice begins at 1.
        Assert.Contains("1/40", TextsInSight());
        Click("+");
        Click("Take");
        Play(0.5);
        Assert.Equal(["taken"], heard);
        Assert.Equal(("plank", 2), (pick.Name, pick.Count));
    }

    [Fact]
    public void The_limit_and_what_is_taken_elsewhere_count_and_nothing_is_left_of_the_last_choice()
    {
        Give("plank", 9);
        Ask(limit: 10, loaded: 3);
        Choose("plank", tab: null);
        Click("Max");
        // There are 3 + 9 = 12 planks, and 3 loaded elsewhere leave 9. That is below the limit of
        // 10, so 9 is the most; what is loaded counts against the stock and not against the limit.
        Assert.Contains("9/9", TextsInSight());
        Press(Key.Escape);
        Play(0.5);
        Assert.Equal(["given up"], heard);
        Ask(limit: 4, loaded: 0);
        Choose("plank", tab: null);
        // Now the limit of 4 is below the 12 in stock, and the count is back at 1 instead of the 9
        // from before.
        Assert.Contains("1/4", TextsInSight());

        void Ask(int limit, int loaded)
        {
            UIStorage.GetItem(pick, null, () => heard.Add("given up"), item => item.Name == "plank" ? limit : 0, null, (_, _) => loaded);
            Play(0.5);
        }
    }

    [Fact]
    public void Nothing_can_be_taken_of_goods_that_are_promised_elsewhere_and_spent()
    {
        pick.Data = ItemDatabase.Instance["plank"];
        // 30 are promised but only 3 are there; the difference of -27 must end as a count of 0.
        UIStorage.GetItem(pick, null, null, null, null, (_, _) => 30);
        Play(0.5);
        Click("Take");
        Assert.Equal(0, pick.Count);
    }

    [Fact]
    public void A_kind_can_be_chosen_of_which_there_is_none()
    {
        // The list given here replaces the player's stock, so a pie with a count of 0 can still be
        // chosen.
        UIStorage.GetItemData(pick, () => heard.Add("taken"), null, [new(ItemDatabase.Instance["pie"], 0)]);
        Play(0.5);
        Choose("pie", tab: null);
        Click("Take");
        Assert.Equal("pie", pick.Name);
    }

    [Fact]
    public void A_full_storage_offers_more_room_and_gems_buy_what_is_missing()
    {
        Barn.RequestUpgrade();
        Play(0.5);
        Assert.Contains("Make room for 125 things", TextsInSight());
        Click("dialog-yes");
        Play(0.5);
        Assert.Equal(125, Barn.Size.Value);

        // Without planks the price can't be paid, which brings up the offer to buy the missing
        // ones.
        Items.RemoveItem(ItemDatabase.Instance["plank"]!, Count("plank"), null, DisplayType.Hidden);
        UIStorage.ExtendStorage(Barn, null);
        Play(0.5);
        Assert.Contains("Not enough", TextsInSight());
        Click("Buy");
        Assert.Equal(150, Barn.Size.Value);
    }

    [Fact]
    public void Nobody_buys_planks_with_the_gems_that_more_room_costs_too()
    {
        Barn.Size.UpgradeItems.Clear();
        // The only step costs 4 planks and 20 gems. With 20 gems in hand, any gem spent on planks
        // would leave too few for the rest, so nothing may be bought and all stays as it was.
        Barn.Size.UpgradeItems.Add(new() { UpgradeItems = [new() { id = ItemDatabase.Instance["plank"]!.ID, Count = 4 }, new() { id = Item.GemID, Count = 20 }] });
        Items.RemoveItem(ItemDatabase.Instance["plank"]!, Count("plank"), null, DisplayType.Hidden);
        UIStorage.ExtendStorage(Barn, null);
        Play(0.5);
        Click("Buy");
        Play(1);
        Assert.DoesNotContain("Not enough", TextsInSight());
        Assert.Equal((0, 20, 100), (Count("plank"), Count("gem"), Barn.Size.Value));
    }

    [Fact]
    public void A_price_that_names_planks_twice_takes_all_of_them()
    {
        var plank = ItemDatabase.Instance["plank"]!.ID;
        Barn.Size.UpgradeItems.Clear();
        // Together the rows ask for 10 planks. Each row alone would seem covered by the 7 in
        // stock, so the rows have to be added up: 3 are bought and none is left.
        Barn.Size.UpgradeItems.Add(new() { UpgradeItems = [new() { id = plank, Count = 5 }, new() { id = plank, Count = 5 }] });
        Items.RemoveItem(plank, Count("plank"), null, DisplayType.Hidden);
        Give("plank", 7);
        UIStorage.ExtendStorage(Barn, null);
        Play(0.5);
        Click("Buy");
        Assert.Equal((0, 125), (Count("plank"), Barn.Size.Value));
    }

    /// <summary>
    /// Without a tab the one in sight stays selected. The item must have an icon there, or the
    /// search for the first one throws.
    /// </summary>
    void Choose(string item, int? tab)
    {
        if (tab is { } index)
            Click(UIProbe.PixelOf(Window.SceneObject.GetAllInChildren<TabItem>()[index].SceneObject));
        Play(0.5);
        Click(UIProbe.PixelOf(Window.SceneObject.GetAllInChildren<ItemPrefab>().First(icon => icon.Entry?.Name == item).SceneObject));
        Play(0.2);
    }

    static List<string> Icons() => Window.SceneObject.GetAllInChildren<ItemPrefab>().ConvertAll(icon => icon.Entry!.Name);

    /// <summary>
    /// The bar reads like "107/125"; only the part before the slash is the amount.
    /// </summary>
    static string Amount() => UIProbe.Texts(Window.SceneObject.Find("Fill/Bar"))[0].Split('/')[0];

    /// <summary>
    /// Adds without a check for room and without display, so tests can overfill a storage and no
    /// flying icons get in the way.
    /// </summary>
    static void Give(string item, int count) => Items.AddItem(ItemDatabase.Instance[item]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Hidden);
}
