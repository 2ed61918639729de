/*
 * Checks the life of land: buying, clearing, opening, saving and loading, and what stands or is
 * tapped on it. Territory gives six areas in two rows of three, with land 0 open and 100 coins to
 * spend. In AreaTests the first purchase opens at once and the second takes 100 seconds, after
 * which another TryUnlock opens it. Listen writes the events of Area to heard, so tests can
 * compare their order, and Saved shows the save data as text. ClearingSideBySideTests has a
 * clearing time on both purchases.
 */
namespace Tervik.World.Tests.Land;

public class AreaTests : Territory
{
    readonly List<string> heard = [];

    public AreaTests() => Listen();

    [Fact]
    public void Land_lies_where_designers_put_it_and_knows_its_neighbours()
    {
        Assert.Equal(["1 3", "0 2 4", "1 5", "0 4", "1 3 5", "2 4"],
            AreaManager.Instance.AllAreas.Select(area => string.Join(' ', area.Neighbours.Select(other => other.Index))));
        Assert.All(AreaManager.Instance.AllAreas, area => Assert.Equal(64, area.Nodes.Count));
        // Land 0 ends and land 1 begins at x -4; -1 stands for a place on no land.
        Assert.Equal((0, 1, -1), (AreaManager.AreaGet(new Vector3(-4.5f, 0, -0.5f)), AreaManager.AreaGet(new Vector3(-3.5f, 0, -0.5f)), AreaManager.AreaGet(new Vector3(99, 0, 0))));
        Assert.Same(Land(1), Area.GetDefaultArea(House));
    }

    [Fact]
    public void Bought_land_opens_with_a_reward_and_leads_to_more()
    {
        Assert.True(Land(1).EnabledForOpen);
        Assert.False(Land(2).EnabledForOpen || Land(4).EnabledForOpen || Land(0).TryUnlock());
        Assert.True(Land(1).TryUnlock());
        Assert.Equal((90, 1), (Items.Coins.Count, Items.Gems.Count));
        Assert.Equal(["unlocked 1", "opened 1"], heard.Where(text => text[^1] == '1'));
        // Both now border on open land, but land 2 also needs level 3.
        Assert.True(Land(4).EnabledForOpen && !Land(2).EnabledForOpen);
        Player.Current.level = 3;
        Assert.True(Land(2).EnabledForOpen);
    }

    [Fact]
    public void Who_can_not_pay_gets_nothing()
    {
        Items.RemoveItem(Coin, 95, null, DisplayType.Hidden);
        Land(1).TryUnlock();
        Assert.False(Land(1).Unlocked);
        Assert.Equal(5, Items.Coins.Count);
    }

    [Fact]
    public void Clearing_takes_its_time_and_ends_with_a_tap()
    {
        BuyTwo();
        Assert.False(Land(4).TryUnlock());
        Play(98);
        Assert.DoesNotContain("cleared 4", heard);
        // 98 + 4 seconds pass the 100 of the clearing. Its end is announced, but the land stays
        // closed until TryUnlock is called again, which adds 3 gems to the 1 from land 1.
        Play(4);
        Assert.Equal("cleared 4", heard[^1]);
        Assert.False(Land(4).Unlocked);
        Assert.True(Land(4).TryUnlock() && Land(4).Unlocked);
        Assert.Equal(4, Items.Gems.Count);
        Assert.Equal("opened 4", heard[^1]);
        Assert.Empty(AreaManager.Instance.AreasInProgress);
    }

    [Fact]
    public void Taps_and_gems_shorten_the_clearing()
    {
        BuyTwo();
        var end = Land(4).UnlockFinishTime;
        Assert.Equal(end - 30, Land(4).SpeedUpTapTap());
        // Taking 30 seconds off announces the beginning a second time, with the new end.
        Assert.Equal(2, heard.Count(text => text == "begun 4"));
        var banks = 0;
        Payment.OnBankWindowRequested = _ => banks++;
        Land(4).SpeedUp();
        // The one gem isn't enough, so the bank is asked for and the clearing goes on.
        Assert.Equal((1, true), (banks, Land(4).IsClearing));
        Items.AddItem(Gem, 50, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Land(4).SpeedUp();
        Assert.Equal((false, "cleared 4"), (Land(4).IsClearing, heard[^1]));
        // Land 4 is cleared but not opened yet, so it still counts as in progress.
        Assert.Single(AreaManager.Instance.AreasInProgress);
        Play(3);
        Assert.Single(heard, "cleared 4");
    }

    /// <summary>
    /// The second text turns "t":123 into "t":null,"lost":123. Without a finish time the land
    /// counts as cleared.
    /// </summary>
    [Theory]
    [InlineData("\"t\":")]
    [InlineData("\"t\":null,\"lost\":")]
    public void Land_that_was_cleared_while_the_game_was_closed_is_opened_for_good_and_its_reward_comes_once(string time)
    {
        BuyTwo();
        Assert.Contains("\"t\":", Saved());
        var gems = Items.Gems.Count;
        Reopen(after: 500, saved => saved.Replace("\"t\":", time, StringComparison.Ordinal));
        Assert.Equal((true, gems + 3, 0), (Land(4).Unlocked, Items.Gems.Count, AreaManager.Instance.AreasInProgress.Count));
        // No time is left in the save, so the next load doesn't hand out the reward again.
        Assert.Equal("""{"o":[{"i":1},{"i":4}]}""", Saved());
        Reopen(after: 500);
        Assert.Equal(gems + 3, Items.Gems.Count);
    }

    /// <summary>
    /// Land 0 is open whatever the save says. Unknown indices and entries without a usable index
    /// are passed over, a finish time long past opens the land, and of two entries for land 4 the
    /// one without a time wins.
    /// </summary>
    [Theory]
    [InlineData("""{"o":[{"i":1}]}""", "0 1")]
    [InlineData("""{"o":[{"i":77},7,{},{"i":4,"t":1,"tc":5}]}""", "0 4")]
    [InlineData("""{"o":[{"i":4},{"i":4,"t":99999999999999}]}""", "0 4")]
    [InlineData("""{"o":"what"}""", "0")]
    [InlineData("{}", "0")]
    public void Whatever_was_saved_the_town_opens(string saved, string open)
    {
        AreaSavedata.Current.Deserialize((JsonObject)JSONHelper.Parse(saved)!);
        Assert.Equal(open, Names([.. AreaManager.Instance.AreasUnlocked.OrderBy(area => area.Index)]));
        Assert.DoesNotContain(AreaManager.Instance.AreasInProgress, area => area.Unlocked);
        Assert.All(TakeErrors(), error => Assert.StartsWith("An entry of a saved list can't be read", error));
    }

    [Fact]
    public void A_clock_that_was_set_back_never_makes_the_clearing_longer()
    {
        BuyTwo();
        Reopen(after: -100_000);
        // What is left stays within the 100 seconds of a full clearing, although the clock went
        // back by 100,000.
        Assert.InRange(Land(4).UnlockFinishTime - Clocks.time, 1, 100);
        Assert.Contains(Logged, entry => entry.Text.Contains("clock", StringComparison.Ordinal));
    }

    [Fact]
    public void An_untouched_town_saves_nothing() => Assert.Null(AreaSavedata.Current.Serialize());

    [Fact]
    public void What_stands_on_land_can_be_used_when_it_is_open()
    {
        var house = PlayerEntities.Current.GetEntityByID(House)!.GetData<ComponentMapObjectData>()!;
        Assert.False(house.IsClickable);
        Assert.False(new NodeCheckerArea().IsAvailable(house.mapObject!, Land(1).Nodes[0]));
        Assert.All(Enumerable.Range(0, 100), _ => Assert.DoesNotContain(Map.Instance[AreaManager.GetVisiblePoint(Land(1))], Land(1).Nodes.Where(node => node.Count > 0)));
        Land(1).TryUnlock();
        Assert.True(house.IsClickable);
        Assert.True(new NodeCheckerArea().IsAvailable(house.mapObject!, Land(1).Nodes[0]));
        Assert.False(new NodeCheckerArea().IsAvailable(house.mapObject!, Land(3).Nodes[0]));
    }

    /// <summary>
    /// Land 1 spans x from -4 to 4 and z from -8 to 0. (-8, -4) is on land 0, which is open, (8, 4)
    /// on land 5, which has no open neighbour, and (50, 4) on no land.
    /// </summary>
    [Theory]
    [InlineData(3, -1, "1")]
    [InlineData(-8, -4, "")]
    [InlineData(-8, 4, "")]
    [InlineData(8, 4, "")]
    [InlineData(50, 4, "")]
    [InlineData(0, -4, "1")]
    public void A_tap_on_the_bare_ground_of_closed_land_offers_it(float x, float z, string offered)
    {
        var chosen = new List<Area>();
        AreaManager.OnAreaSelected += chosen.Add;
        GameCamera.Instance.Show(new Vector3(x, 0, z), 0, false);
        Play(3);
        // Worked out after the camera has moved, because the pixel of a place depends on where the
        // camera stands.
        var pixel = Camera.Main!.WorldToScreen(new(x, 0, z));
        Click(new Vector2(pixel.X, pixel.Y));
        Play(1);
        Assert.Equal(offered, Names([.. chosen]));
    }

    [Fact]
    public void Land_that_this_version_does_not_have_still_belongs_to_the_player()
    {
        AreaSavedata.Current.Deserialize((JsonObject)JSONHelper.Parse("""{"o":[{"i":77},{"i":78},{"i":4}]}""")!);
        // 77 and 78 have no area here, but are written back after the known land.
        Assert.Equal("""{"o":[{"i":4},{"i":77},{"i":78}]}""", Saved());
    }

    [Fact]
    public void Land_in_the_place_of_what_the_player_had_belongs_to_the_player()
    {
        // Set before loading, so that the entry for 77 goes to land 4. It opens although the saved
        // time is far ahead, and is saved under its own index.
        Land(4).OwnerIndex = 77;
        AreaSavedata.Current.Deserialize((JsonObject)JSONHelper.Parse("""{"o":[{"i":77,"t":99999999999999,"tc":5}]}""")!);
        Assert.Equal("""{"o":[{"i":4}]}""", Saved());
    }

    /// <summary>
    /// A rule brings a controller and the "customController" entry; the empty one leaves both out.
    /// Areas are 8 wide, so x 8 puts them side by side and x 7 makes them overlap by one cell.
    /// </summary>
    [Theory]
    [InlineData("", 8, "land needs a \"customController\" that knows its prices")]
    [InlineData("""{ "type": "AreaInfoByOrder" }""", 8, "land needs an \"orderedInfo\" with its prices")]
    [InlineData("""{ "type": "AreaInfoByOrder", "orderedInfo": [{ "unlockTime": 5 }] }""", 8, "land needs a \"price\"")]
    [InlineData("""{ "type": "AreaInfoBySize" }""", 8, "land needs an \"areaPrice\"")]
    [InlineData("""{ "type": "AreaInfoBySize", "areaPrice": [{}] }""", 7, "\"Old\" and \"New\" overlap")]
    public void Designers_hear_of_land_that_can_not_be_sold(string rule, int x, string mistake)
    {
        TestContent.Open(
            ("town", $$"""
                {
                  "type": "Template", "components": [{{(rule == "" ? "" : rule + ",")}}
                    { "type": "AreaManager"{{(rule == "" ? "" : ", \"customController\": \".\"")}} }],
                  "children": [{ "name": "Old", "components": [{ "type": "Area", "index": 0 }] }, { "name": "New", "position": [{{x}}, 0, 0], "components": [{ "type": "Area", "index": 1 }] }]
                }
                """));
        // The mistake becomes part of a regular expression, so signs with a meaning there would
        // have to be escaped.
        Assert.Matches($@"^content/town\.json\(\d+\): {mistake}$", Assert.Single(Assets.LoadAll()).ToString());
    }

    /// <summary>
    /// Leaves land 1 open and land 4 being cleared. Land 1 has to come first, as it is the
    /// neighbour that makes land 4 available.
    /// </summary>
    void BuyTwo()
    {
        Land(1).TryUnlock();
        Land(4).TryUnlock();
        Assert.True(Land(4).IsClearing);
    }

    void Listen()
    {
        Area.OnTimerBegin += area => heard.Add($"begun {area.Index}");
        Area.OnTimerEnd += area => heard.Add($"cleared {area.Index}");
        Area.OnZoneUnlock += area => heard.Add($"opened {area.Index}");
        Area.OnGlobalUnlocked += (area, isOpen) => heard.Add($"{(isOpen ? "unlocked" : "locked")} {area.Index}");
    }

    /// <summary>
    /// Needs land that was bought or loaded, since Serialize gives null for an untouched town.
    /// </summary>
    static string Saved() => AreaSavedata.Current.Serialize()!.ToJsonString();
}

/// <summary>
/// Price, reward and time follow the order of purchase: 1 gem for the first area and 3 for the
/// second, with both being cleared side by side.
/// </summary>
public class ClearingSideBySideTests : Territory
{
    public ClearingSideBySideTests() : base("""
        "type": "AreaInfoByOrder", "orderedInfo": [
          { "price": [{ "item": "coin", "count": 10 }], "rewards": [{ "item": "gem", "count": 1 }], "unlockTime": 100 },
          { "price": [{ "item": "coin", "count": 20 }], "rewards": [{ "item": "gem", "count": 3 }], "unlockTime": 100 }
        ]
        """) { }

    [Theory]
    [InlineData(0)]
    [InlineData(200)]
    public void Each_land_gives_what_was_promised_when_it_was_bought(double closedFor)
    {
        // Land 4 can be bought while its neighbour is still being cleared.
        Assert.True(Land(1).TryUnlock() && Land(4).TryUnlock());
        Reopen(closedFor);
        Play(101);
        // With no time closed, this opens both after the 101 seconds. After 200 seconds closed
        // they are open from loading on, and the result doesn't matter. Either way it is 1 + 3 = 4
        // gems.
        _ = Land(1).TryUnlock() && Land(4).TryUnlock();
        Assert.Equal((true, true, 4), (Land(1).Unlocked, Land(4).Unlocked, Items.Gems.Count));
    }
}
