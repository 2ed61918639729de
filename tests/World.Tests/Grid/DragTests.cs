/*
 * Checks dragging on the map, from the held press to accepting, cancelling or losing the object.
 * Some tests use the pointer through Hold, MoveTo and Release; the others call StartDrag and set
 * the place with Move, which needs no camera. A wall that tests may shift limits the free land,
 * and the list of told events shows when the map asks for confirmation, hides the question and
 * deselects.
 */
namespace Tervik.World.Tests.Grid;

public class DragTests : MapRun
{
    readonly List<string> told = [];
    readonly Wall wall = new();
    readonly Block house;

    public DragTests()
    {
        // The house keeps the wall in its rules, so a test can take land away later by setting
        // From, even in the middle of a drag.
        house = Build(new(2, 1, 2), Vector3.Zero, block => block.Rules = [wall]);
        Map.OnConfirmUIRequested += isShown => told.Add(isShown ? "ask" : "hide");
        Map.OnObjectDeselect += _ => told.Add("deselect");
    }

    [Fact]
    public void A_held_house_follows_the_finger_and_stays_where_it_is_let_go()
    {
        Hold(house);
        Assert.Same(house, Map.DraggedObject);
        var view = GameCamera.PointCamera();
        MoveTo(new(6, 0, 1));
        Release();
        Assert.Equal(["ask"], told);
        Assert.InRange(Vector3.Distance(house.Transform.Position, new(6, 0, 1)), 0, 4);
        // The finger moved the house, so the camera must not have moved with it.
        Assert.Equal(view, GameCamera.PointCamera());
        var place = house.Transform.Position;
        Assert.True(Map.DragAccept(false));
        Assert.Equal(["ask", "hide", "deselect"], told);
        // The house is two cells wide and its centre lies on a cell border; half a unit back is
        // the centre of a cell that it covers.
        Assert.Equal((place, house), (house.Transform.Position, Map[place - new Vector3(0.5f)]!.GetObject()));
        Assert.Null(Map.DraggedObject);
    }

    [Fact]
    public void A_press_on_the_house_takes_it_up_again_and_one_beside_it_moves_the_map()
    {
        Hold(house);
        Release();
        var before = house.Transform.Position;
        Press(PixelOf(new(8, 0, 0)));
        MoveTo(new(9, 0, 3));
        Release();
        Assert.Equal(before, house.Transform.Position);
        Frames(20);
        // The pixel is worked out anew, because the map has moved under the camera since the first
        // press.
        Press(PixelOf(house.Transform.Position));
        MoveTo(house.Transform.Position + new Vector3(4, 0, 0));
        Release();
        Assert.NotEqual(before, house.Transform.Position);
        Assert.True(Map.DragCancel(false));
        Assert.Equal(Vector3.Zero, house.Transform.Position);
    }

    [Fact]
    public void On_taken_land_the_house_goes_to_the_nearest_free_place()
    {
        Map.StartDrag(house);
        wall.From = 5;
        Move(new(5, 0, 0));
        Assert.True(Map.DragAccept(false));
        // At x 5 the house would cover the cells at 4.5 and 5.5, and the wall takes the latter. At
        // x 4 it covers 3.5 and 4.5, which are both free.
        Assert.Equal(new(4, 0, 0), house.Transform.Position);
    }

    [Fact]
    public void Without_room_the_house_returns_to_the_last_place_that_had_some()
    {
        Map.StartDrag(house);
        wall.From = 5;
        Move(new(3, 0, 0));
        Move(new(15, 0, 0));
        Assert.True(Map.DragAccept(false));
        // No free place is near enough to 15, so the last one that fitted during the drag, x 3, is
        // taken.
        Assert.Equal(new(3, 0, 0), house.Transform.Position);
    }

    [Fact]
    public void A_house_that_would_not_fit_there_as_it_stood_before_returns_to_where_it_began()
    {
        house.Size = new(4, 1, 2);
        Map.StartDrag(house);
        wall.From = 5;
        house.IsFlipped = true;
        // Only across does it fit between the wall and the last cell before it.
        Move(new(4, 0, 0));
        Move(new(15, 0, 0));
        Assert.True(Map.DragAccept(false));
        Assert.Equal((Vector3.Zero, false), (house.Transform.Position, house.IsFlipped));
    }

    [Fact]
    public void A_drag_that_somebody_keeps_open_is_not_over()
    {
        Map.BeforeDragConfirm += Forbid;
        Map.StartDrag(house);
        Assert.False(Map.DragAccept(false));
        Map.DeselectCurrentMapObject(false);
        Assert.Same(house, Map.DraggedObject);
        // One question comes from the start and one from each refused end, so the player can still
        // answer.
        Assert.Equal(["ask", "ask", "ask"], told);
        // Forced, the drag ends in spite of the handler that forbids it.
        Assert.True(Map.DragAccept(true));
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);

        static void Forbid(IMapObject thing, ref bool isAllowed) => isAllowed = false;
    }

    [Fact]
    public void A_refused_return_leaves_the_drag_and_its_beginning_as_they_are()
    {
        Map.StartDrag(house);
        wall.From = 5;
        Move(new(3, 0, 0));
        Move(new(15, 0, 0));
        Map.BeforeDragCancel += ForbidReturn;
        Assert.False(Map.DragAccept(false));
        Assert.Equal((house, "ask"), (Map.DraggedObject, told.Last()));
        Map.BeforeDragCancel -= ForbidReturn;
        Map.DragCancel(false);
        // Back at the very start, not at x 3: the refused return must not have replaced the
        // remembered beginning.
        Assert.Equal(Vector3.Zero, house.Transform.Position);

        static void ForbidReturn(ref bool isAllowed, bool hasFailed) => isAllowed = hasFailed;
    }

    [Fact]
    public void When_the_house_vanishes_the_drag_ends()
    {
        var isCancelled = false;
        Map.StartDrag(house, null, () => isCancelled = true);
        Frames(1);
        house.SceneObject.DestroyNow();
        Frames(2);
        // Nobody ended the drag, so the map itself must notice the loss and run the cancel
        // callback.
        Assert.Equal((Map.MapControlMode.Normal, true), (Map.CurrentMode, isCancelled));
    }

    [Fact]
    public void What_is_queued_waits_for_the_end_of_the_drag()
    {
        Delay.Condition.Defaults.Add(new QueueConditionMap());
        Map.StartDrag(house);
        var hasRun = false;
        Delay.Queue.CallInQueue(() => hasRun = true, Delay.Priority.Normal);
        Frames(10);
        Assert.False(hasRun);
        Map.DragCancel(true);
        Frames(10);
        Assert.True(hasRun);
    }

    [Fact]
    public void A_callback_may_begin_the_next_drag()
    {
        var next = Build(Vector3.One, new(5.5f, 0, 0.5f));
        var isDone = false;
        Map.StartDrag(house, () => Map.StartDrag(next, () => isDone = true, null), null);
        Map.DragAccept(false);
        // The end of the first drag must not clear what its own callback has just begun.
        Assert.Same(next, Map.DraggedObject);
        Map.DragAccept(false);
        Assert.True(isDone);
    }

    static void Hold(IMapObject thing)
    {
        Press(PixelOf(thing.Transform.Position));
        // Long enough for the press to count as a charged tap, on which Block starts the drag.
        Frames(11);
    }

    static void MoveTo(Vector3 place)
    {
        HeadlessRun.Move(PixelOf(place));
        Frames(5, 0.05f);
    }

    /// <summary>Moves the dragged house without a finger.</summary>
    void Move(Vector3 place)
    {
        house.Transform.Position = place;
        // Lets the map judge the new place; without this call it would not remember it as one with
        // room.
        Map.DragProcess();
    }

    /// <summary>No cell from a certain x on is free.</summary>
    sealed class Wall : INodeChecker
    {
        /// <summary>
        /// The initial value lies beyond the map's edge, so the wall blocks nothing until a test
        /// lowers it.
        /// </summary>
        public float From { get; set; } = 100;

        public bool IsAvailable(IMapObject thing, Node node) => node.WorldPosition.X < From;
    }
}
