/*
 * Feeds presses, moves and releases to a canvas and checks which components hear of them. The
 * tests lay out rectangles with Put, given relative to their parent, and hang handlers on them,
 * mostly through Listen, which writes the object's name into a shared list. The input helpers then
 * run, and the list is compared at the end, so its order and length tell who was reached, how
 * often and that nobody else was. The nested component classes turn drag and hover callbacks into
 * something a test can count, or replace the result of a raycast.
 */
namespace Tervik.Engine.Tests.UI;

public class PointerTests : CanvasRun
{
    /// <summary>
    /// Handlers append here in the order they are called. xUnit makes a new instance of the class
    /// for each test, so it starts empty every time.
    /// </summary>
    readonly List<string> told = [];

    [Fact]
    public void A_click_reaches_the_topmost_element_and_rises_to_the_nearest_that_handles_it()
    {
        var panel = Listen(Put<Image>("panel", new(0, 0, 400, 400)));
        var button = Listen(Put<Image>("button", new(100, 100, 100, 100), panel));
        // On the canvas the icon spans 110 to 160, so the click at 130 falls on it. It has no
        // listener, and the click has to rise to the button.
        Put<Image>("icon", new(10, 10, 50, 50), button);
        Put<Text>("label", new(0, 0, 100, 100), button).Value = "Texts let the pointer through";

        Click(new(130, 130));
        Click(new(300, 300));
        // Nothing lies at 500, 500, so three clicks leave two entries.
        Click(new(500, 500));
        Assert.Equal(["button", "panel"], told);
    }

    [Fact]
    public void What_is_drawn_above_is_hit_first_whatever_the_tree_says()
    {
        var low = Listen(Put<Image>("low", new(0, 0, 100, 100)));
        // Same place and same parent as "low", but added later and therefore drawn above it.
        Listen(Put<Image>("high", new(0, 0, 100, 100)));
        Click(new(50, 50));
        // A canvas of its own lifts "low" out of the sibling order: sorting 1 puts it above
        // "high", and -1 below again.
        var raised = low.SceneObject.Add<Canvas>();
        (raised.OverridesSorting, raised.SortingOrder) = (true, 1);
        Click(new(50, 50));
        raised.SortingOrder = -1;
        Click(new(50, 50));
        low.ToFront();
        raised.Destroy();
        // Destroy is given a frame to take effect. Without the nested canvas the sibling order
        // counts again, and ToFront has put "low" last.
        Frames(1);
        Click(new(50, 50));
        Assert.Equal(["high", "low", "high", "low"], told);
    }

    [Fact]
    public void Masks_groups_and_switched_off_parents_let_the_pointer_through()
    {
        Listen(Put<Image>("back", new(0, 0, 400, 400)));
        var view = Put<Mask>("view", new(0, 0, 100, 100)).Transform;
        Listen(Put<Image>("row", new(0, 0, 300, 100), view));
        Click(new(50, 50));
        // The row is 300 wide but the mask ends at 100, so a click at 150 is inside the row's
        // rectangle and still belongs to "back".
        Click(new(150, 50));

        var group = view.SceneObject.Add<CanvasGroup>();
        group.CatchesPointer = false;
        Click(new(50, 50));
        (group.CatchesPointer, view.SceneObject.IsOn) = (true, false);
        // The group catches the pointer again by now, so only the switched-off object can explain
        // that "back" is hit.
        Click(new(50, 50));
        Assert.Equal(["row", "back", "back", "back"], told);
    }

    /// <summary>
    /// With 5 the pointer ends 6 units from the press and it stays a click. With 30 it ends at y
    /// 81, still over the button that reaches to 100, so it is the drag and not leaving the button
    /// that prevents the click.
    /// </summary>
    [Theory]
    [InlineData(5, "clicked")]
    [InlineData(30, "drag 3")]
    public void A_press_that_moves_far_enough_is_a_drag_and_no_click(float way, string expected)
    {
        var list = Put<Image>("list", new(0, 0, 400, 400)).Transform;
        var drag = list.SceneObject.Add<Drags>();
        var button = Put<Image>("button", new(0, 0, 400, 100), list).SceneObject.Add<Button>();
        button.Clicked.Raised += () => told.Add("clicked");
        // Reaches 3 in the long case: one for Began and two for Dragged, because the move that
        // begins the drag is also told as a drag.
        var drags = 0;
        drag.Began += pointer =>
        {
            drags++;
            Assert.Equal(new(50, 50), pointer.PressPosition);
            // The button has to give up its press before the drag is announced, not only on
            // release.
            Assert.False(button.IsPressed);
        };
        drag.Dragged += _ => drags++;
        drag.Ended += _ => told.Add($"drag {drags}");

        Press(new(50, 50));
        Assert.True(button.IsPressed);
        Move(new(50, 50 + way));
        Move(new(50, 50 + way + 1));
        Release();
        Assert.Equal([expected], told);
        Assert.False(button.IsPressed);
    }

    [Fact]
    public void A_click_needs_its_release_over_the_same_object()
    {
        Listen(Put<Image>("a", new(0, 0, 100, 100)));
        Listen(Put<Image>("b", new(100, 0, 100, 100)));
        Press(new(50, 50));
        // Pressed over "a" and released over "b": neither gets a click, though both listen.
        Move(new(150, 50));
        Release();
        Assert.Empty(told);
    }

    [Fact]
    public void Controls_rest_while_they_or_a_group_around_them_are_switched_off()
    {
        var panel = Put<CanvasGroup>("panel", new(0, 0, 400, 400));
        var button = Put<Image>("button", new(0, 0, 100, 100), panel.Transform).SceneObject.Add<Button>();
        button.Clicked.Raised += () => told.Add("click");
        // The two switches are tried one at a time: first the group is off and the button on, then
        // the other way round. Only with both on does a click count.
        panel.IsInteractable = false;
        Click(new(50, 50));
        (panel.IsInteractable, button.IsInteractable) = (true, false);
        Click(new(50, 50));
        Assert.Empty(told);
        button.IsInteractable = true;
        Click(new(50, 50));
        Assert.Single(told);
    }

    [Fact]
    public void The_second_click_of_a_double_click_presses_no_button_that_came_up_under_it()
    {
        var buy = Put<Image>("buy", new(0, 0, 100, 100)).SceneObject.Add<Button>();
        buy.Clicked.Raised += () => told.Add("buy");
        var open = Put<Image>("open", new(0, 0, 100, 100)).SceneObject.Add<Button>();
        // "open" covers "buy" and vanishes on the first click, so the second click of the pair
        // lands on "buy" without the player having meant it.
        open.Clicked.Raised += () => open.SceneObject.IsOn = false;
        Click(new(50, 50));
        Click(new(50, 50));
        Assert.Empty(told);
        // After a few frames "buy" is an ordinary button again. Two quick clicks on it both count,
        // so the protection must not swallow repeated clicks on a button that was there all along.
        Frames(3);
        Click(new(50, 50));
        Click(new(50, 50));
        Assert.Equal(["buy", "buy"], told);
    }

    [Fact]
    public void A_raycaster_of_ones_own_can_take_the_hits_away()
    {
        Listen(Put<Image>("button", new(0, 0, 100, 100)));
        var below = SceneObject.NewRect("Below").Add<Canvas>();
        below.SortingOrder = -1;
        // Lies on a canvas sorted below and also covers 50, 50, so it would hear the first click
        // if the guard merely removed its hits.
        Listen(Put<Image>("world", new(0, 0, 400, 400), below.Transform));
        var guard = Canvas.SceneObject.Add<Guard>();

        Click(new(50, 50));
        Assert.Empty(told);
        Assert.True(UIEvents.IsPointerOverUI);
        // The guard's own canvas has nothing here, so it adds no hit and the click passes to the
        // canvas below.
        Click(new(300, 300));
        guard.IsOpen = true;
        Click(new(50, 50));
        Assert.Equal(["world", "button"], told);
        Move(new(900, 50));
        Assert.False(UIEvents.IsPointerOverUI);
    }

    [Fact]
    public void A_canvas_in_the_world_is_hit_where_the_camera_sees_it()
    {
        var camera = new SceneObject("Eye").Add<Camera>();
        (camera.Transform.LocalPosition, camera.Transform.LocalAngles) = (new(20, 17, 20), new(30, 225, 0));
        var canvas = SceneObject.NewRect("Bubble").Add<Canvas>();
        (canvas.IsInWorld, canvas.Transform.LocalAngles, canvas.Transform.LocalScale) = (true, new(30, 225, 0), new(0.02f));
        // 50 units at a scale of 0.02 make a bubble one world unit wide. Its angles equal the
        // camera's, so it lies square to the view.
        canvas.Rect.Size = new(50);
        canvas.Transform.Position = new(3, 2, 1);
        Listen(Put<Image>("bubble", new(0, 0, 50, 50), canvas.Transform));
        var place = camera.WorldToScreen(canvas.Transform.Position);

        Click(new(place.X, place.Y));
        // 100 pixels to the side misses the bubble, which leaves a single entry.
        Click(new(place.X - 100, place.Y));
        Assert.Equal(["bubble"], told);
        Assert.Same(camera, Camera.Main);
    }

    [Fact]
    public void An_event_is_told_to_all_active_handlers_of_the_object_even_if_one_fails()
    {
        var image = Put<Image>("button", new(0, 0, 100, 100));
        // Added before the working listener, so the exception comes while that one is still
        // waiting for its turn.
        image.SceneObject.Add<ClickListener>().Clicked += _ => throw new InvalidOperationException("broken");
        var off = image.SceneObject.Add<ClickListener>();
        off.Clicked += _ => told.Add("off");
        off.IsEnabled = false;
        Listen(image);
        Click(new(50, 50));
        Assert.Equal(["button"], told);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Entering_and_leaving_is_told_once_each()
    {
        var image = Put<Image>("a", new(0, 0, 100, 100));
        image.SceneObject.Add<Hover>().Told = told;
        Put<Image>("part", new(0, 0, 50, 50), image.Transform);
        Move(new(25, 25));
        // Leaves the child "part" but not its parent "a". Moving between an object and its
        // children must tell neither "out" nor a second "in".
        Move(new(75, 75));
        Move(new(175, 75));
        Assert.Equal(["in", "out"], told);
    }

    /// <summary>
    /// Returns the transform so that the call can stand where a parent is expected. The name is
    /// read when the click comes, not when listening begins.
    /// </summary>
    Transform Listen(Graphic graphic)
    {
        graphic.SceneObject.Add<ClickListener>().Clicked += _ => told.Add(graphic.SceneObject.Name);
        return graphic.Transform;
    }

    /// <summary>
    /// While closed, swaps whatever its canvas was hit on for one hit on the canvas object itself,
    /// which has no click handler. The pointer still counts as over the UI, and nothing beneath is
    /// reached.
    /// </summary>
    sealed class Guard : Raycaster
    {
        public bool IsOpen;

        public override void Raycast(PointerEvent pointer, List<UIHit> hits)
        {
            base.Raycast(pointer, hits);
            // An empty list has to stay empty, or the guard would also block places where its
            // canvas shows nothing.
            if (IsOpen || hits.Count == 0)
                return;
            hits.Clear();
            hits.Add(new(SceneObject, this));
        }
    }

    sealed class Drags : Component, IDragHandler
    {
        public event Action<PointerEvent>? Began, Dragged, Ended;
        public void OnBeginDrag(PointerEvent pointer) => Began?.Invoke(pointer);
        public void OnDrag(PointerEvent pointer) => Dragged?.Invoke(pointer);
        public void OnEndDrag(PointerEvent pointer) => Ended?.Invoke(pointer);
    }

    sealed class Hover : Component, IHoverHandler
    {
        public List<string> Told = [];
        public void OnPointerEnter(PointerEvent pointer) => Told.Add("in");
        public void OnPointerExit(PointerEvent pointer) => Told.Add("out");
    }
}
