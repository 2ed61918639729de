/*
 * Checks the manager that stands over the windows of a town: the back key, queued opening, the
 * search by class, hidden parts of the interface, layout changes and conversion between coordinate
 * spaces. Each test starts in the town that the base class has loaded, drives it with keys, clicks
 * and counted frames, and compares what the manager then reports. Events are written into `told`
 * as text, so one comparison covers both which calls came and in what order. xUnit makes a new
 * instance for each test, so `told` starts empty.
 */
namespace Tervik.SDK.Tests.GUI;

public class GUIManagerTests : WindowRun
{
    readonly List<string> told = [];

    [Fact]
    public void The_back_key_closes_what_may_close_and_tells_whether_anything_was_open()
    {
        GUIManager.OnReturn += wasAnyWindowOpened => told.Add($"{wasAnyWindowOpened}");
        Bank.Open();
        Shop.Open();
        Press(Key.Escape);
        // Bank is set to ManualCloseOnly, so the first press closes Shop alone and still reports
        // True. Once Bank is closed by hand, the second press finds nothing open and reports
        // False.
        Assert.Equal([Bank], WindowBase.Opened);
        Bank.Close();
        Press(Key.Escape);
        Assert.Equal(["True", "False"], told);
    }

    [Fact]
    public void While_the_player_types_the_back_key_only_ends_the_typing()
    {
        Shop.Open();
        Frames(1);
        Click("Field");
        Assert.NotNull(UIEvents.Focus);
        Press(Key.Escape);
        Assert.Equal((null, true), (UIEvents.Focus, Shop.IsOpened));
        Press(Key.Escape);
        Assert.False(Shop.IsOpened);
    }

    [Fact]
    public void A_window_that_fails_to_prepare_does_not_keep_others_from_opening()
    {
        // The flag is static because Enter builds a new Note, which a test can't reach before its
        // Initialize has run. It is taken back at once, or the next town would get a broken Note
        // too.
        Note.IsBroken = true;
        Enter();
        Note.IsBroken = false;
        Assert.Single(TakeErrors());
        Assert.True(Shop.Open());
        Assert.False(Bank.IsActive);
    }

    [Fact]
    public void A_class_without_a_window_costs_one_line_in_the_log()
    {
        Assert.Null(GUIManager.OpenWindow<Lottery>());
        Assert.Equal(["GUI Element of type Lottery not found!"], TakeErrors());
    }

    [Fact]
    public void A_queued_window_waits_until_the_others_are_closed()
    {
        Shop.Open();
        Assert.Same(Bank, GUIManager.OpenWindowQueued<Bank>([new QueueConditionWindows()], Delay.Priority.Normal));
        // Shop stays open through these frames, which shows that the condition holds Bank back.
        // The same number of frames is enough once Shop is closed.
        Frames(5);
        Assert.False(Bank.IsOpened);
        Shop.Close();
        Frames(5);
        Assert.True(Bank.IsOpened);
    }

    [Fact]
    public void A_window_that_was_queued_twice_opens_once()
    {
        for (var i = 0; i < 2; i++)
            GUIManager.OpenWindowQueued<Bank>([new QueueConditionWindows()], Delay.Priority.Normal);
        Frames(5);
        Assert.True(Bank.IsOpened);
        // A second request left over in the queue would open Bank again after this, and the five
        // frames give it time to do so.
        Bank.Close();
        Frames(5);
        Assert.False(Bank.IsOpened);
    }

    [Fact]
    public void Windows_are_found_by_their_class_and_by_its_base()
    {
        Assert.False(GUIManager.IsWindowOpened<WindowBase>());
        Note.Open();
        Bank.Open();
        Assert.True(GUIManager.IsWindowOpened<WindowBase>());
        // Shop is closed and Bank is open. With true one open window among the classes is enough,
        // with false it isn't.
        Assert.Equal((true, false), (GUIManager.IsWindowOpened(true, typeof(Shop), typeof(Bank)), GUIManager.IsWindowOpened(false, typeof(Shop), typeof(Bank))));
        // The order of the classes decides here: Shop is closed, so Note is returned although Bank
        // was opened later. When only the base class is given, both open windows fit and Bank, the
        // later one, is returned.
        Assert.Same(Note, GUIManager.GetOpened(typeof(Shop), typeof(Note), typeof(Bank)));
        Assert.Same(Bank, GUIManager.GetOpened(typeof(WindowBase)));
        Assert.Equal(3, GUIManager.GetWindows(typeof(WindowBase)).Count);
        GUIManager.CloseWindow<Note>();
        Assert.Null(GUIManager.GetOpened<Note>());
    }

    [Fact]
    public void The_windows_of_the_next_town_take_the_place_of_those_that_are_gone()
    {
        // The property asks the manager anew on each use, so the old window has to be kept here
        // before the next town replaces it.
        var old = Shop;
        old.Open();
        Enter();
        Assert.NotSame(old, Shop);
        Assert.False(GUIManager.AnyWindowsOpened(ignoreSecondary: false));
        Assert.True(Shop.Open());
    }

    [Fact]
    public void Parts_of_the_interface_hide_for_a_window_and_whoever_shows_them_wins()
    {
        GUIManager.OnUIVisibilityChanged += (part, isVisible) => told.Add($"{part} {isVisible}");
        Bank.Open();
        Frames(1);
        Assert.Equal((true, false), (GUIManager.IsUIHidden("Main"), GUIManager.IsUIHidden("Bubbles")));
        // Shown and reset within one frame, Main ends as it began and `told` gets no entry,
        // because only the state that a frame ends with is reported.
        GUIManager.UIShow(this, ["Main"]);
        GUIManager.UIReset(this);
        Frames(1);
        // Held over a frame, the same call beats the hiding by Bank and gives "Main True". Bank
        // then closes before the reset, so Main stays visible and no third entry follows.
        GUIManager.UIShow(this, ["Main"]);
        Frames(1);
        Bank.Close();
        GUIManager.UIReset(this);
        GUIManager.UIHideAll(this, ["anything", "as many as there are"]);
        Frames(1);
        Assert.Equal(["Main False", "Main True"], told);
        Assert.False(GUIManager.IsAnyUIHidden());
    }

    [Fact]
    public void Parts_are_told_of_also_after_the_manager_was_hidden_in_the_middle_of_a_frame()
    {
        GUIManager.OnUIVisibilityChanged += (part, isVisible) => told.Add($"{part} {isVisible}");
        GUIManager.UIHide(null, ["Main"]);
        // The manager is a component of the canvas object, so this switches it off and on while
        // the report about Main is still pending. That report must neither get lost nor block the
        // one about Bubbles.
        GUIManager.Canvas!.SceneObject.IsOn = false;
        GUIManager.Canvas.SceneObject.IsOn = true;
        GUIManager.UIHide(this, ["Bubbles"]);
        Frames(1);
        Assert.Equal(["Main False", "Bubbles False"], told);
    }

    [Fact]
    public void Layouts_follow_once_when_the_size_of_the_game_has_settled()
    {
        GUIManager.OnDimentionChangeGlobal += () => told.Add($"{GUIManager.IsLandscape}");
        // The width goes 1200, 1000, 800, 600, 400 at a height of 720, one frame each, so the
        // shape turns from wide to tall on the way. No event may come between the steps, and the
        // single one afterwards already sees the final shape.
        for (var width = 1200; width >= 400; width -= 200)
        {
            Screen.SetSize(new(width, 720));
            Frames(1);
        }
        Assert.Empty(told);
        Frames(3);
        Assert.Equal(["False"], told);
    }

    [Fact]
    public void A_place_looks_the_same_in_all_terms()
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Transform.Position = new(0, 10, -50);
        var corner = Shop.Transform.ToWorld(new(200, 150, 0));
        var pixel = GUIManager.PositionConvert(corner, CoordSpace.UISpace, CoordSpace.ScreenSpace);
        // Shop is 400 by 300, so (200, 150) from its middle is a corner. At one pixel per unit
        // that puts the middle of the window at (640, 360).
        Assert.Equal((840, 510), (MathF.Round(pixel.X), MathF.Round(pixel.Y)));
        foreach (var space in Enum.GetValues<CoordSpace>())
        {
            var there = GUIManager.PositionConvert(corner, CoordSpace.UISpace, space);
            var back = GUIManager.PositionConvert(there, space, CoordSpace.ScreenSpace);
            Assert.True(Vector2.Distance(new(840, 510), new(back.X, back.Y)) < 0.1f, $"{space}: {back}");
        }
        Assert.Equal(new(200, 150, 0), GUIManager.PositionConvert(corner, CoordSpace.UISpace, CoordSpace.UISpaceLocal), (a, b) => Vector3.Distance(a, b) < 0.1f);

        var tree = new SceneObject("Tree");
        var followed = new GUIManager.MultispacePosition(tree.Transform);
        // The tree is moved off the origin first, so that a position which fell back to zero
        // couldn't pass for the remembered one.
        tree.Transform.Position = new(3, 0, 0);
        var last = followed.GetPosition(CoordSpace.ScreenSpace);
        tree.DestroyNow();
        Assert.Equal(last, followed.GetPosition(CoordSpace.ScreenSpace));
    }
}
