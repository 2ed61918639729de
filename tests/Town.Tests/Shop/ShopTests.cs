/*
 * Plays through the shop: what cards tell, how they are dragged into the town, news, tabs and
 * hints. Each test starts in the town with a listener that records the name of every placed
 * building. Helpers open the shop at a given item and find its card again by path, which works
 * only while the category of that item is shown.
 */
namespace Tervik.Town.Tests.Shop;

public class ShopTests : TownRun
{
    readonly List<string> placed = [];

    public ShopTests()
    {
        Enter();
        EntityBuilder.OnGlobalPlaced += site => placed.Add(site.EntityData.Name);
    }

    [Fact]
    public void A_card_tells_the_price_how_many_there_are_and_what_stands_against_more()
    {
        Show("cottage");
        Assert.Superset(new HashSet<string>(["Cottage", "1/2", "120"]), Texts("cottage").ToHashSet());
        Assert.Contains("From level 3 on", Texts("blue-house"));
        Assert.Contains("You have them all", Texts("old-windmill"));
        // Sorts by position, because the order of the children needn't be the order in which the
        // cards are seen.
        Assert.Equal(["villa", "town-hall", "blue-house", "old-windmill"], Shop.SceneObject.GetAllInChildren<ShopItem>().OrderByDescending(card => card.Transform.Position.Y).Select(card => card.entity!.Name));
    }

    [Fact]
    public void A_card_pops_out_beyond_a_third_of_the_window_and_the_shop_comes_back_once()
    {
        Show("garden-bench");
        // The number is a share of the screen's width: 0.3 stays below a third and the card goes
        // back, 0.4 is beyond it and the card becomes a building.
        Drag("garden-bench", 0.3f);
        Assert.Empty(placed);
        Assert.True(Shop.IsOpened);
        Drag("garden-bench", 0.4f);
        Assert.Equal(["garden-bench"], placed);
        Play(1);
        Assert.True(Shop.IsOpened);
        Press(Key.Escape);
        Play(0.5);
        // The shop has already come back once and was closed by hand; the news that the same
        // building is finished must not open it again.
        ShopItem.EntityBuilder_OnGlobalBuilt(PlayerEntities.Current.GetEntity(Find("garden-bench"))!, isAccepted: true);
        Assert.False(Shop.IsOpened);
    }

    [Fact]
    public void A_card_that_is_pulled_aside_and_then_far_up_is_still_the_one_that_pops_out()
    {
        Screen.SetSize(new(540, 960));
        Player.Current.level = 8;
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["coin"], 2000), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Show("monument-bread");
        var way = UIProbe.PixelOf(Card("monument-bread"));
        Press(way);
        // 60 of 540 pixels is only a ninth of the width, too little to pop out. The card is then
        // led up in steps of 40, and the last move to 400 passes the third.
        Move(way += new Vector2(60, 0));
        while (way.Y > 60)
            Move(way += new Vector2(0, -40));
        Move(new(400, way.Y));
        Release();
        Assert.Equal(["monument-bread"], placed);
    }

    [Theory]
    [InlineData("cottage", 0, 100)]
    [InlineData("cottage", 20, 100)]
    [InlineData("blue-house", 0, -100)]
    public void A_drag_that_begins_sideways_scrolls_the_list_too(string name, float slant, float way)
    {
        Show(name);
        var (card, start) = (Card(name), UIProbe.PixelOf(Card(name)));
        Press(start);
        Move(start + new Vector2(30, slant));
        Move(start + new Vector2(30, way));
        // The list follows the whole way from the press, including the slant of the first move, to
        // within a pixel.
        Assert.Equal(start.Y + way, UIProbe.PixelOf(card).Y, 1f);
    }

    [Theory]
    [InlineData("old-windmill", false)]
    [InlineData("cottage", true)]
    public void What_can_t_be_bought_and_a_shop_in_a_lesson_only_scroll(string name, bool isRestricted)
    {
        Show(name);
        if (isRestricted)
            GameCamera.Block(this, GameCamera.Restrictions.UI);
        // Half of the width would be enough for a card that may be taken out.
        Drag(name, 0.5f);
        Assert.Empty(placed);
        Assert.True(Shop.IsOpened);
    }

    [Fact]
    public void News_are_counted_until_the_player_has_seen_their_tab()
    {
        Player.Current.level = 3;
        NewsReport.CreateReport(3);
        var all = Shop.GetCountOfNew();
        // With a single new thing the badge couldn't show that one tab was seen while others are
        // still waiting.
        Assert.True(all > 1);
        Show("cottage");
        Assert.Equal($"{all}", Badge);
        Click(UIProbe.PixelOf(Shop.GetCategoryObject(Shop.GetItemPath(Find("coop"))!)!.SceneObject));
        Play(0.5);
        Assert.True(int.Parse(Badge) < all);
        Assert.Equal("Animals", TextsInSight("Header")[0]);
        Press(Key.Escape);
        // The badge still holds the number drawn before closing. The count falls below it because
        // leaving the animals tab, here by closing the shop, marks its news as seen.
        Assert.True(Shop.GetCountOfNew() < int.Parse(Badge));
    }

    [Fact]
    public void The_shop_opens_where_it_was_left_or_where_it_is_asked_to()
    {
        Show("bakery");
        Press(Key.Escape);
        Play(0.5);
        ShopWindow.Show();
        Play(0.5);
        Assert.Equal("Workshops", TextsInSight("Header")[0]);
        var path = Shop.GetItemPath(Find("garden-bench"))!;
        Assert.False(Shop.IsCategorySelected(path));
        // A card exists only for the selected category, so a path alone isn't enough to get one.
        Assert.Null(Shop.GetItemObject(path));
        Show("garden-bench");
        Assert.Equal("garden-bench", Shop.GetItemObject(path)!.entity!.Name);
    }

    [Fact]
    public void The_hint_tells_what_is_made_and_the_next_tap_closes_it()
    {
        Show("bakery");
        Click("i");
        Play(0.5);
        Assert.Contains("Made here", TextsInSight());
        // A tap beside the hint, not on a button of its own.
        Click(new Vector2(900, 300));
        Play(1);
        Assert.DoesNotContain("Made here", TextsInSight());
    }

    [Fact]
    public void A_long_hint_beside_a_high_card_stays_in_the_window_and_closes_with_the_shop()
    {
        Show("bakery");
        Click("i");
        Play(0.5);
        var hint = Shop.SceneObject.Find("Left/Hint")!.Rect!;
        Assert.True(Canvas.ToScreen(hint, hint.Rect.Max).Y < Screen.Size.Y);
        // The hint is left open on purpose: the shop has to close it, or it would be there again
        // at the next opening.
        Press(Key.Escape);
        Play(0.5);
        Show("bakery");
        Assert.DoesNotContain("Made here", TextsInSight());
    }

    static ShopWindow Shop => ShopWindow.instance!;

    static string Badge => UIProbe.Texts(Shop.SceneObject.Find("Left/Panel/New"))[0];

    static EntityData Find(string name) => EntityDatabase.Instance[name]!;

    static SceneObject Card(string name) => Shop.GetItemObject(Shop.GetItemPath(Find(name))!)!.SceneObject;

    static List<string> Texts(string name) => UIProbe.Texts(Card(name));

    /// <summary>
    /// Plays long enough for the shop to open and scroll before cards are measured or clicked.
    /// </summary>
    void Show(string name)
    {
        ShopWindow.Show(Find(name));
        Play(1.5);
    }

    /// <summary>
    /// Moves level from the card to a share of the screen's width: at 540 pixels, 0.4 ends at 216.
    /// </summary>
    static void Drag(string name, float to)
    {
        var card = UIProbe.PixelOf(Card(name));
        Drag(card, new Vector2(to * Screen.Size.X, card.Y));
    }
}
