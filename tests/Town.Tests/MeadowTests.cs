namespace Tervik.Town.Tests;

public class MeadowTests : TownRun
{
    [Theory]
    [InlineData("field", "wheat", 4)]
    [InlineData("cottage", "bread", 2)]
    [InlineData("blue-house", "coin", 25)]
    public void Goods_in_a_bubble_fly_to_the_counter_that_holds_them(string place, string item, int gain)
    {
        Enter();
        var before = Count(item);
        var house = Thing(place).Transform;
        Click(Flat(Camera.Main!.WorldToScreen(Assert.Single(Waiting()).Transform.Position)));
        Assert.Equal(before + gain, Count(item));
        Assert.Contains($"{before}", Counters);
        Play(3);
        Assert.Contains($"{before + gain}", Counters);
        Assert.Empty(Waiting());
        Play(70);
        Assert.Single(Waiting());

        List<BubbleIcon> Waiting() => Bubbles.GetBubbles<BubbleIcon>(house, true);
    }

    [Fact]
    public void Who_has_no_room_for_a_harvest_is_sent_to_the_market()
    {
        Enter();
        PlayerItems.Current.AddItem(ItemDatabase.Instance["corn"]!.ID, 88, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Thing("field").OnTap();
        Play(0.5);
        Assert.Equal(12, Count("wheat"));
        Assert.Contains("No room left", TextsInSight());
        Click("Market");
        Play(0.5);
        Assert.True(GUIManager.IsWindowOpened<MarketWindow>());
    }

    [Fact]
    public void A_new_player_is_shown_what_to_tap_and_a_known_one_is_not()
    {
        Enter();
        Play(1);
        Assert.Equal("field", Shown());
        Thing("field").OnTap();
        Play(0.2);
        Assert.Equal("Market", Shown());
        Open("Market");
        Assert.Equal("Sell", Shown());
        Click("Sell");
        Play(0.2);
        Assert.Null(Shown());

        Restart();
        Assets.Open(ContentFiles.Shipped);
        Beginning.Start();
        Enter();
        Play(1);
        Assert.Null(Shown());

        static string? Shown() => FloatingGUI.GetTarget(Scenes.Find<Tutorial>())?.Name;
    }

    [Fact]
    public void The_market_buys_goods_for_coins()
    {
        Enter();
        var (wheat, coins) = (Count("wheat"), Count("coin"));
        Open("Market");
        Assert.Contains("Wheat", TextsOf<MarketWindow>());
        Click("Sell");
        Assert.Equal(wheat - 1, Count("wheat"));
        Assert.True(Count("coin") > coins);
        Click("Close");
        Play(0.5);
        Assert.False(GUIManager.IsWindowOpened<MarketWindow>());
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(800, 480)]
    [InlineData(3440, 1440)]
    [InlineData(720, 1280)]
    public void Every_button_can_be_reached_at_any_size_of_the_window(int width, int height)
    {
        Screen.SetSize(new(width, height));
        Enter();
        var buttons = HUD.GetAllInChildren<Button>();
        Assert.True(buttons.Count >= 3);
        Assert.All(buttons, button =>
        {
            var corners = new Vector3[4];
            ((RectTransform)button.Transform).GetWorldCorners(corners);
            Assert.All(corners, corner => Assert.True(new Rect(0, 0, width, height).Contains(Flat(GUIManager.Camera!.WorldToScreen(corner))), button.ToString()));
            Assert.True(UIProbe.CanBeHit(button.SceneObject), button.ToString());
        });
    }

    static List<string> TextsOf<T>() where T : WindowBase => UIProbe.Texts(GUIManager.GetWindow<T>()!.SceneObject);

    static SceneObject HUD => Scenes.Active.Roots.First(thing => thing.Name == "Interface").Find("HUD")!;

    static List<string> Counters => UIProbe.Texts(HUD);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
