/*
 * Covers the sale of land from the player's side: the signs and their prices, the purchase, the
 * clearing that later pieces need, and the camera that leads to the right place. Signs lists the
 * active signs at the moment it is read, and FindGround finds a pixel where a click hits bare land
 * for sale. Prices and clearing depend on what was bought before, so the order of purchases within
 * a test matters.
 */
namespace Tervik.Town.Tests.Land;

public class LandTests : TownRun
{
    [Fact]
    public void The_player_buys_land_with_two_taps_and_keeps_it()
    {
        Enter();
        var (area, pixel) = FindGround();
        // Both are taken before the purchase: the coins to check the price of 150, the signs to
        // check that the same ones then show 200.
        var (coins, signs) = (Count("coin"), Signs);
        Click(pixel);
        Play(1);
        Assert.Contains("Land for sale", TextsInSight());
        Click("Close");
        Play(1);
        Click(pixel);
        Play(1);
        Click("dialog-yes");
        Play(3);
        Assert.True(area.Unlocked);
        Assert.Equal(coins - 150, Count("coin"));
        Assert.Contains("200", signs.SelectMany(sign => UIProbe.Texts(sign)));
        // A sign can be active while its board is hidden, so the boards are filtered once more.
        var boards = Signs.ConvertAll(sign => sign.Find("Board")!).FindAll(board => board.IsActive);
        // One that only just came into sight may still pop up.
        Assert.InRange(boards.Max(board => board.Transform.Scale.X) / boards.Min(board => board.Transform.Scale.X), 1, 1.2f);
        // Only the nearest are for sale at once.
        Assert.InRange(boards.Count, 1, 3);
        Assert.False(area.SceneObject.Find("Sign")!.IsActive);

        ComeBack();
        Assert.True(AreaManager.GetUnlocked(area.Index));
    }

    [Fact]
    public void A_tap_on_a_price_sign_offers_its_own_land()
    {
        Enter();
        var asked = new List<Area>();
        AreaManager.OnAreaSelected += asked.Add;
        foreach (var sign in Signs)
        {
            var area = sign.GetInParents<Area>()!;
            // Brings the sign into view first, so that its board has a pixel to click.
            GameCamera.Instance.Show(sign.Transform.Position, 0, false);
            Play(3);
            Click(UIProbe.PixelOf(sign.Find("Board")!));
            Play(1);
            Assert.Same(area, asked[^1]);
            Click("Close");
            Play(1);
        }
        // One offer for each sign, so no click was lost or counted twice.
        Assert.Equal(Signs.Count, asked.Count);
    }

    [Fact]
    public void No_sign_stands_inside_something()
    {
        Enter();
        // Unlike Signs, this also takes signs that are not active.
        var signs = AreaManager.Instance.Areas.Select(area => area.SceneObject.Find("Sign")).OfType<SceneObject>().ToList();
        Assert.NotEmpty(signs);
        // The names of the areas are compared with an empty list, so a failure tells which signs
        // are blocked.
        Assert.Empty(signs.FindAll(sign => Map.Instance[sign.Transform.Position]!.GetObject() != null).Select(sign => sign.GetInParents<Area>()!.SceneObject.Name));
    }

    [Fact]
    public void Land_far_away_leads_to_the_land_that_comes_first()
    {
        Enter();
        AreaManager.SelectArea(AreaManager.GetArea(13)!);
        Play(2);
        // Nothing next to it can be bought either.
        Assert.InRange(GameCamera.PointCamera().X, -5, 5);
        AreaManager.SelectArea(AreaManager.GetArea(14)!);
        Play(2);
        Assert.Equal("neighboursfirst".Localize(), UIProbe.Texts(SoaringText.instance!.SceneObject).Single());
        // The camera is led to area 6 instead of area 14, with a floating text and no window.
        Assert.InRange(Vector3.Distance(GameCamera.PointCamera(), AreaManager.GetArea(6)!.Center), 0, 3);
        Assert.Null(WindowBase.Opened.FirstOrDefault());
    }

    [Fact]
    public void Who_has_bought_much_land_needs_a_higher_level_for_more()
    {
        Enter();
        // Setting the property opens the land without coins or clearing, which leaves the player's
        // level as it was.
        foreach (var index in new[] { 1, 2, 6 })
            AreaManager.GetArea(index)!.Unlocked = true;
        var next = AreaManager.GetArea(7)!;
        AreaManager.SelectArea(next);
        Play(0.5);
        Assert.Equal(Language.Get("level_needed", "3"), UIProbe.Texts(SoaringText.instance!.SceneObject).Single());
        Assert.Equal(["Level 3"], Signs.SelectMany(sign => UIProbe.Texts(sign)).Distinct());
        Assert.Null(WindowBase.Opened.FirstOrDefault());
        Player.Current.level = 3;
        // Read without any play in between, so the signs must follow the new level at once.
        Assert.Equal(["300"], Signs.SelectMany(sign => UIProbe.Texts(sign)).Distinct());
        AreaManager.SelectArea(next);
        Play(1);
        Assert.Contains("300", TextsInSight());
    }

    [Fact]
    public void Land_being_cleared_tells_how_long_it_takes_and_is_opened_with_a_tap()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 500, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // The first land is opened at once, so it is bought only to make the next piece go through
        // clearing.
        FindGround().Area.TryUnlock();
        Play(3);
        var (area, pixel) = FindGround();
        area.TryUnlock();
        // The next land already costs more.
        Assert.Equal(["260"], Signs.SelectMany(sign => UIProbe.Texts(sign)).Distinct());
        Click(pixel);
        Play(1);
        Assert.Contains("Being cleared", TextsInSight());
        Assert.Single(Bubbles.GetBubbles<Bubble>(area.Transform, true));
        Press(Key.Escape);
        Play(40);
        // After 40 s the land is cleared but not yet open: one icon waits over it, and the tap
        // below opens it.
        Assert.Same(IconManager.Get(Icons.area), Assert.Single(Bubbles.GetBubbles<BubbleIcon>(area.Transform, true)).GetSprite());
        Click(pixel);
        Play(1);
        Assert.True(area.Unlocked);
        Play(1);
        Assert.Empty(Bubbles.GetBubbles<Bubble>(area.Transform, false));
    }

    [Fact]
    public void The_clock_over_land_answers_though_a_ruin_stands_behind_it()
    {
        Enter();
        var area = AreaManager.FindArea(Thing("forgotten-temple").Transform.Position)!;
        // Sets the end of the clearing 100 s ahead by hand, which puts this particular area into
        // that state without a purchase.
        area.UnlockFinishTime = Clocks.time + 100;
        area.ApplyUnlockStatus();
        GameCamera.Instance.Show(area.Center, 0, false);
        Play(3);
        Click(PixelOf(Assert.Single(Bubbles.GetBubbles<BubbleIcon>(area.Transform, true)).Transform.Position));
        Play(1);
        Assert.Contains("Being cleared", TextsInSight());
    }

    [Fact]
    public void Land_that_was_cleared_meanwhile_is_what_the_player_sees_first()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 500, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        var (first, second) = (AreaManager.GetArea(2)!, AreaManager.GetArea(6)!);
        first.TryUnlock();
        second.TryUnlock();
        Assert.True(second.IsClearing);
        // Saved before the clock moves on, so that the clearing of area 6 ends while the game is
        // closed.
        Player.Current.Save(forced: true);
        Clock.Advance(1000);
        ComeBack();
        Play(2);
        // Fetched again, since ComeBack has loaded the town anew.
        second = AreaManager.GetArea(6)!;
        // The rewards of both are just enough for it.
        Assert.Equal((true, 2), (second.Unlocked, Player.Current.level));
        Assert.InRange(Vector3.Distance(GameCamera.PointCamera(), second.Center), 0, 3);
    }

    [Fact]
    public void Land_has_its_sign_from_the_second_in_which_it_is_cleared()
    {
        Enter();
        var area = AreaManager.GetArea(6)!;
        // The end equals the present time, and this limit must already count as cleared.
        area.UnlockFinishTime = Clocks.time;
        area.ApplyUnlockStatus();
        Assert.Same(IconManager.Get(Icons.area), Assert.Single(Bubbles.GetBubbles<BubbleIcon>(area.Transform, true)).GetSprite());
    }

    [Fact]
    public void No_price_looks_out_from_under_a_button()
    {
        Screen.SetSize(new(800, 600));
        Enter();
        var button = UIProbe.PixelOf(UIProbe.Find("Shop")!);
        var board = Signs.Select(sign => sign.Find("Board")!).First(board => board.IsActive);
        // 30 pixels beside the middle of the shop button still count as under it, while the middle
        // of the 800 by 600 screen is free.
        MoveUnder(button + new Vector2(30, 0));
        Assert.False(board.IsActive);
        MoveUnder(new(400, 300));
        Assert.True(board.IsActive);

        void MoveUnder(Vector2 pixel)
        {
            var sign = board.Transform.Parent!;
            // Shifts the sign by the distance on the ground between the wanted pixel and the
            // board's present one, so it works from wherever the sign stands.
            sign.Position += GameCamera.PointScreen2World(pixel) - GameCamera.PointScreen2World(UIProbe.PixelOf(board));
            Frames(2);
        }
    }

    /// <summary>The signs at all land that can be bought.</summary>
    static List<SceneObject> Signs =>
        [.. AreaManager.Instance.AllAreas.Select(area => area.SceneObject.Find("Sign")).OfType<SceneObject>().Where(sign => sign.IsActive)];

    /// <summary>Bare ground in sight on land that can be bought.</summary>
    static (Area Area, Vector2 Pixel) FindGround()
    {
        // Takes the first empty node whose pixel lies well inside the screen and where the map
        // finds no object in front. Bought land is no longer offered, so a second call after a
        // purchase gives another area.
        foreach (var area in AreaManager.Instance.AllAreas.Where(area => area.EnabledForOpen))
            foreach (var node in area.Nodes.Where(node => node.Count == 0))
                if (Camera.Main!.WorldToScreen(node.WorldPosition) is { X: > 200 and < 1050, Y: > 115 and < 620 } pixel && Map.Instance.GetScreenPointObject(Camera.Main.ScreenRay(new(pixel.X, pixel.Y)), 0) == null)
                    return (area, new(pixel.X, pixel.Y));
        throw new InvalidOperationException("No land is for sale in sight.");
    }
}
