/*
 * Tests how the camera tells taps, strokes and long presses apart. The constructor turns the
 * camera's events into words in one list, so a test compares both which events came and in what
 * order. An event that should not come, such as a refused tap, makes the comparison fail as well.
 */
namespace Tervik.SDK.Tests.Cameras;

public class ClickTests : CameraRun
{
    readonly List<string> told = [];

    public ClickTests()
    {
        GameCamera.OnClick += allowed => told.Add(allowed ? "tap" : "tap refused");
        GameCamera.OnScrollBegin += () => told.Add("scroll");
        GameCamera.OnScrollEnd += () => told.Add("rest");
        GameCamera.OnClickCharged += () => told.Add("long press");
    }

    [Fact]
    public void A_press_that_hardly_moves_is_a_tap()
    {
        Press(Middle);
        Move(Middle + new Vector2(3, 3));
        Release();
        Assert.Equal(["tap"], told);
        AssertNear(Vector3.Zero, GameCamera.PointCamera(), 0);
    }

    [Fact]
    public void A_quick_stroke_between_two_slow_frames_is_no_tap()
    {
        Press(Middle, 0.1f);
        // The whole stroke and its release fall into one frame, so the camera sees no frame with
        // the finger down at the new place. It must judge by the distance of 200 pixels.
        Input.FeedMove(Middle + new Vector2(200, 0));
        Release(0.1f);
        Frames(20);
        Assert.Equal(["scroll", "rest"], told);
    }

    [Fact]
    public void Two_taps_in_a_row_are_two_taps_however_slow_the_frames()
    {
        Input.FeedMove(Middle);
        // Both taps are fed before any frame runs; the input has to keep them in order instead of
        // merging them into one.
        for (var i = 0; i < 2; i++)
        {
            Input.FeedPress();
            Input.FeedRelease();
        }
        Frames(5);
        Assert.Equal(["tap", "tap"], told);
    }

    [Fact]
    public void A_long_press_is_no_tap_and_a_short_one_on_the_same_thing_is()
    {
        // Answering true lets the press charge. Held for 1.2 s it becomes a long press, and its
        // release adds no tap; 0.1 s is too short for that.
        GameCamera.OnClickBeginCharge += () => true;
        Press(Middle);
        Frames(60, 0.02f);
        Release();
        Press(Middle);
        Frames(5, 0.02f);
        Release();
        Assert.Equal(["long press", "tap"], told);
    }

    [Fact]
    public void A_listener_that_fails_does_not_take_the_camera_from_the_player()
    {
        GameCamera.OnPreClick += _ => throw new InvalidOperationException("oops");
        Press(Middle);
        Release();
        Assert.Equal(["tap"], told);
        // The exception is reported once, and the tap still reaches the other listeners.
        Assert.Contains("oops", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void What_is_dragged_out_of_the_interface_grabs_nothing_on_the_map_when_a_show_ends()
    {
        GameCamera.OnClickBeginCharge += () => true;
        var icon = SceneObject.NewRect("Icon", SceneObject.NewRect("Canvas").Add<Canvas>().Transform);
        icon.Add<Image>();
        icon.Add<Tool>();
        var pixel = UIProbe.PixelOf(icon);
        Press(pixel);
        Move(pixel + new Vector2(300, 0));
        // The show starts and ends while the finger is still down. When the camera is free again,
        // that old press must not turn into a scroll, a tap or a long press on the map.
        Camera.Show(new Vector3(4, 0, -5), 0, false);
        Frames(150, 0.02f);
        Release();
        Assert.Empty(told);
    }

    /// <summary>
    /// Implementing the interface is what makes the icon draggable; the handlers need not do
    /// anything.
    /// </summary>
    sealed class Tool : Component, IDragHandler
    {
        public void OnBeginDrag(PointerEvent pointer) { }
        public void OnDrag(PointerEvent pointer) { }
        public void OnEndDrag(PointerEvent pointer) { }
    }
}
