namespace Tervik.SDK.Tests.GUI;

public class FloatingGUITests : CanvasRun
{
    readonly Transform a, b;

    public FloatingGUITests()
    {
        Assets.Open(ContentFiles.Shipped);
        Canvas.SceneObject.Add<GUIManager>();
        new SceneObject("camera") { Transform = { LocalAngles = new(30, 225, 0), Position = new(20) } }.Add<Camera>();
        a = Put<Image>("a", new(100, 100, 100, 40)).Transform;
        b = Put<Image>("b", new(500, 100, 100, 40)).Transform;
        Frames(3);
    }

    /// <summary>The names of what is pointed at, in sight.</summary>
    static string Seen => string.Join(' ', Scenes.FindAll<FloatingElement>().Select(element => element.Target!.Name));

    /// <summary>Where a pointer stands, from the lower left corner of the canvas.</summary>
    static Vector2 PlaceOf(object owner)
    {
        var place = FloatingGUI.Get(owner)!.Transform.LocalPosition;
        return new(place.X + 640, place.Y + 360);
    }

    [Fact]
    public void Only_the_latest_pointer_is_seen_until_it_goes()
    {
        FloatingGUI.ArrowShow("first", a, default, 0);
        FloatingGUI.ArrowShow("second", b, default, 0);
        Assert.Equal("b", Seen);
        FloatingGUI.Hide("second");
        Assert.Equal("a", Seen);
        FloatingGUI.FrameShow("first", b, default, default, 0, true, false);
        Assert.Equal(("b", b), (Seen, FloatingGUI.GetTarget("first")));
        FloatingGUI.ArrowShow("first", (Transform?)null, default, 0);
        Assert.Equal(("", false), (Seen, FloatingGUI.DoesExists("first")));
    }

    [Fact]
    public void A_pointer_is_out_of_sight_while_the_page_of_its_target_is()
    {
        var page = SceneObject.NewRect("page", a);
        b.SetParent(page.Transform);
        FloatingGUI.ArrowShow("owner", b, default, 0);
        var arrow = FloatingGUI.Get("owner")!.SceneObject;
        Frames(5);
        Assert.NotNull(UIProbe.Find("Picture", arrow));
        page.IsOn = false;
        Frames(1);
        Assert.Null(UIProbe.Find("Picture", arrow));
        page.IsOn = true;
        Frames(1);
        Assert.NotNull(UIProbe.Find("Picture", arrow));
    }

    [Fact]
    public void A_hand_gives_way_only_to_another_hand()
    {
        FloatingGUI.HandBegin("hand", a, default, default);
        FloatingGUI.ArrowShow("arrow", b, default, 0);
        Assert.Equal("a", Seen);
        FloatingGUI.Hide("hand");
        Assert.Equal("b", Seen);
    }

    [Fact]
    public void Of_several_pointers_at_one_thing_the_first_is_seen()
    {
        FloatingGUI.ArrowShow("first", a, default, 0);
        FloatingGUI.ArrowShow("second", a, default, 0);
        FloatingGUI.SetActive();
        Assert.Equal("a", Seen);
        Assert.True(FloatingGUI.Get("first")!.IsActive);
        FloatingGUI.SetVisible("first", false);
        Assert.True(FloatingGUI.Get("second")!.IsActive);
    }

    [Fact]
    public void An_owner_can_hide_pointers_before_it_has_any()
    {
        FloatingGUI.SetVisible("tutor", false);
        FloatingGUI.ArrowShow("tutor", a, default, 0);
        Assert.Equal("", Seen);
        FloatingGUI.ClearVisible("tutor");
        Assert.Equal("", Seen);
        FloatingGUI.ArrowShow("tutor", a, default, 0);
        Assert.Equal("a", Seen);
    }

    [Fact]
    public void A_pointer_keeps_to_its_target_and_goes_with_it()
    {
        FloatingGUI.ArrowShow("arrow", a, new(0, 1, 0), 0);
        Assert.Equal(new(150, 120 + 34), PlaceOf("arrow"));
        ((RectTransform)a).AnchoredPosition += new Vector2(50, 0);
        Frames(1);
        Assert.Equal(new(200, 120 + 34), PlaceOf("arrow"));

        FloatingGUI.ArrowShow("waiting", b, default, 0);
        FloatingGUI.Hide("waiting");
        FloatingGUI.ArrowShow("waiting", b, default, 0);
        b.SceneObject.DestroyNow();
        Frames(1);
        Assert.Equal(("a", false), (Seen, FloatingGUI.DoesExists("waiting")));
    }

    [Fact]
    public void An_arrow_stands_at_the_edge_of_a_thing_in_the_world()
    {
        var house = new House();
        FloatingGUI.ArrowShow("up", house, new(0, 1, 0), 0);
        FloatingGUI.ArrowShow("down", house, new(0, -1, 0), 180);
        Assert.Equal(PixelOf(new(0, 2, 0)), PlaceOf("up"), Near);
        Assert.Equal(PixelOf(new(0, -1, 0)), PlaceOf("down"), Near);
    }

    [Fact]
    public void A_frame_lies_around_what_is_seen_of_a_thing()
    {
        FloatingGUI.FrameShow("ui", a, default, new(20, 0, 0, 10), 0, false, false);
        Assert.Equal((new(140, 125), new(120, 50)), (PlaceOf("ui"), FrameSize("ui")));

        var house = new House().GetGameObject()!;
        var box = house.Add<BoxCollider>();
        (box.Size, house.Transform.LocalScale) = (new(2, 1, 2), new(2));
        FloatingGUI.FrameShow("world", house.Transform, default, default, 0, false, false);
        var width = (PixelOf(new(-2, 0, 2)) - PixelOf(new(2, 0, -2))).Length();
        Assert.Equal(width, FrameSize("world").X, 0.1f);
        Assert.Equal(PixelOf(default), PlaceOf("world"), Near);
    }

    [Fact]
    public void A_hand_presses_moves_to_the_next_thing_and_begins_again()
    {
        FloatingGUI.HandBegin("hand", a, default, default);
        FloatingGUI.HandAppend("hand", b, default, default);
        var picture = FloatingGUI.Get("hand")!.SceneObject.GetInChildren<Image>()!;
        var way = new List<string>();
        for (var i = 0; i < 400; i++)
        {
            Frames(1, 0.01f);
            var place = PlaceOf("hand").X switch { 150 => "at a", 550 => "at b", _ => "between" };
            var now = $"{place}, {(picture.Sprite == Assets.Get<Sprite>("hand-pressed") ? "pressed" : "open")}";
            if (way.LastOrDefault() != now)
                way.Add(now);
        }
        Assert.Equal(["at a, open", "at a, pressed", "between, pressed", "at b, pressed", "at b, open", "at a, open", "at a, pressed"], way[..7]);
    }

    [Fact]
    public void A_hand_whose_last_thing_goes_while_it_is_there_stays_with_the_others()
    {
        FloatingGUI.HandBegin("hand", a, default, default);
        FloatingGUI.HandAppend("hand", b, default, default);
        while (PlaceOf("hand").X < 550)
            Frames(1, 0.01f);
        b.SceneObject.DestroyNow();
        Frames(1, 0.01f);
        Assert.Equal(150, PlaceOf("hand").X);
    }

    [Fact]
    public void A_pointer_comes_and_goes_with_the_window_of_its_target()
    {
        var row = SceneObject.NewRect("row", a);
        var button = SceneObject.NewRect("button", row.Transform).Transform;
        FloatingGUI.ArrowShow("tutor", button, default, 0);
        Assert.Equal("button", Seen);
        a.SceneObject.IsOn = false;
        Assert.Equal("", Seen);
        a.SceneObject.IsOn = true;
        Assert.Equal("button", Seen);

        a.SceneObject.DestroyNow();
        FloatingGUI.ArrowShow("tutor", b, default, 0);
        Assert.Equal("b", Seen);
    }

    [Fact]
    public void A_pointer_stays_in_front_of_a_window_that_opens_anew_above_others()
    {
        var windows = SceneObject.NewRect("windows", Canvas.Transform).Transform;
        a.SetParent(windows);
        b.SetParent(windows);
        a.SceneObject.Add<CanvasGroup>();
        var card = SceneObject.NewRect("card", a).Transform;
        FloatingGUI.ArrowShow("tutor", SceneObject.NewRect("button", card).Transform, default, 0);
        a.SceneObject.IsOn = false;
        Assert.Equal("", Seen);
        a.ToFront();
        a.SceneObject.IsOn = true;
        Assert.Equal("button", Seen);
        Assert.True(FloatingGUI.Get("tutor")!.Transform.IsUnder(a));
    }

    static bool Near(Vector2 x, Vector2 y) => Vector2.Distance(x, y) < 0.1f;

    static Vector2 PixelOf(Vector3 point) => Camera.Main!.WorldToScreen(point) is var pixel ? new(pixel.X, pixel.Y) : default;

    static Vector2 FrameSize(object owner) => FloatingGUI.Get(owner)!.SceneObject.Find("Frame")!.Rect!.Size;

    sealed class House : IObjectGetter, ISizeDefine
    {
        readonly SceneObject view = new("house");

        public event Action OnGameObjectChanged { add { } remove { } }
        public Vector3 Size => new(3, 2, 3);
        public SceneObject GetGameObject() => view;
    }
}
