/*
 * Tries out how entities behave on the map: tapping, dragging, turning, saving and the check of
 * designers' placements. Build creates an entity and waits until tests can use its object on the
 * map, while Inn is the house that the town brings along. The data of an entity and its object on
 * the map each hold position and turn, so many tests compare the two or look at what Saved makes
 * of them. The house measures 2 by 2 by 3 cells, and turned 3 by 2 by 2.
 */
namespace Tervik.World.Tests.MapObjects;

public class MapObjectTests : Grid.MapRun
{
    [Fact]
    public void A_tap_selects_the_entity_unless_somebody_objects()
    {
        var (asked, told) = (0, 0);
        var house = Build("house", new(0, 0, 0.5f));
        // Both handlers are asked at each tap, whatever the other answers, hence four calls. In
        // the first tap both say false (1 > 1, 2 > 3), in the second both say true (3 > 1, 4 > 3),
        // and OnSelectSecond follows just one of the taps.
        house.OnSelectFirst += isOwn => ++asked > 1;
        house.OnSelectFirst += isOwn => ++asked > 3;
        house.OnSelectSecond += isOwn => told += isOwn ? 1 : 0;
        for (var i = 0; i < 2; i++)
        {
            Click(PixelOf(house.Entity.ViewObjectPosition));
            Frames(20);
        }
        Assert.Equal((4, 1), (asked, told));
        Assert.InRange(Vector3.Distance(GameCamera.PointCamera(), house.Entity.ViewObjectPosition), 0, 2);
    }

    [Fact]
    public void The_highest_vote_decides_whether_it_can_be_tapped_and_among_equals_the_newest_voter()
    {
        var house = Build("house", default);
        var (a, b, c) = (new object(), new object(), new object());
        // Without votes it is yes. a turns it to no, b has the same rank but is newer, c outranks
        // both, and without c the word is b's again.
        Assert.Equal("yes no yes no yes", string.Join(' ', Ask(
            () => { },
            () => house.IsClickableSet(a, false, 0),
            () => house.IsClickableSet(b, true, 0),
            () => house.IsClickableSet(c, false, 5),
            () => house.IsClickableReset(c))));
        // Who votes again keeps his place, and who comes back stands last.
        Assert.Equal("yes no yes", string.Join(' ', Ask(
            () => house.IsClickableSet(a, false, 0),
            () => { house.IsClickableReset(a); house.IsClickableSet(a, false, 0); },
            () => { house.IsClickableReset(a); house.IsClickableReset(b); })));

        // Select is lazy, so the votes are cast one by one while Join walks through them, and each
        // answer is read before the next vote.
        IEnumerable<string> Ask(params Action[] votes) => votes.Select(vote =>
        {
            vote();
            Assert.Equal(house.IsClickable, house.mapObject!.IsClickable);
            return house.IsClickable ? "yes" : "no";
        });
    }

    [Fact]
    public void Only_what_differs_from_the_designers_town_is_saved()
    {
        // Null means that nothing differs, and so nothing is saved.
        Assert.Null(Inn.Serialize());
        Inn.Entity.ViewObjectPosition += new Vector3(2, 0, 0);
        Assert.Equal("""{"px":12,"pz":7.5}""", Saved(Inn));
        Inn.IsFlipped = true;
        Inn.MapSize = new(3, 2, 2);
        Assert.Equal("""{"x":3,"y":2,"z":2,"px":12,"pz":7.5,"f":true}""", Saved(Inn));
        // Inn looks the entity up again, so the lines below speak of the house in the new town.
        Reopen();
        Assert.Equal(("""{"x":3,"y":2,"z":2,"px":12,"pz":7.5,"f":true}""", true), (Saved(Inn), Inn.mapObject!.IsFlipped));
        // Each value goes back to what the designers chose, after which the entry has to vanish
        // altogether.
        Inn.MapSize = Inn.Size;
        Inn.Entity.ViewObjectPosition -= new Vector3(2, 0, 0);
        Inn.IsFlipped = false;
        Assert.Null(Inn.Serialize());
    }

    [Fact]
    public void What_is_saved_in_the_middle_of_a_drag_is_how_it_was_before()
    {
        // Sets the data and the object alike, as if the house had been put there for good before
        // the drag.
        Inn.Entity.ViewObjectPosition = Inn.mapObject!.Transform.Position = new(0, 0, 0.5f);
        Map.StartDrag(Inn.mapObject);
        // Over the designers' place, and turned.
        Inn.mapObject.Transform.Position = new(10, 0, 7.5f);
        Inn.IsFlipped = true;
        // The designers' place would count as no difference at all, and the house would jump back
        // there. What counts is the place and turn from before the drag.
        Assert.Equal("""{"px":0,"pz":0.5}""", Saved(Inn));
        Reopen();
        Assert.Equal((new(0, 0, 0.5f), false), (Inn.Entity.ViewObjectPosition, Inn.IsFlipped));
    }

    [Fact]
    public void Turned_in_a_drag_it_is_judged_anew_and_goes_back_as_it_was()
    {
        var house = Build("house", new(0, 0, 0.5f));
        Build("shed", new(1.5f, 0, 0.5f));
        var isFree = new List<bool>();
        Map.OnDragCellProgress += (_, _, isAllowed) => isFree.Add(isAllowed);
        Map.StartDrag(house.mapObject);
        // Turned, the house is 3 cells wide and no longer 2, and so runs into the shed beside it.
        // The first answer comes from the start of the drag, the second from the turn.
        house.IsFlipped = true;
        Assert.Equal([true, false], isFree);
        var isConfirmed = false;
        // Notes the turn at the moment of the event: by then it has to be undone already.
        Map.OnDragFinalize += _ => isConfirmed = house.IsFlipped;
        Assert.True(Map.DragCancel(false));
        Assert.Equal((false, false, new Vector3(0, 0, 0.5f)), (isConfirmed, house.IsFlipped, house.Entity.ViewObjectPosition));
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);
    }

    [Fact]
    public void A_held_house_is_lifted_and_put_down_again()
    {
        var house = Build("house", new(0, 0, 0.5f));
        Press(PixelOf(default));
        // Held this long, the press becomes a drag and lifts the body, while the object itself
        // keeps its place on the map.
        Frames(14);
        var body = house.mapObject!.Transform.Children[0];
        Assert.InRange(body.LocalPosition.Y, 0.3f, 0.4f);
        Release();
        Map.DragAccept(false);
        Frames(5);
        // Back at zero, and the tweener that moved the body has been removed too.
        Assert.Equal((Vector3.Zero, null), (body.LocalPosition, house.mapObject.Get<FloatLinearTweener>()));
    }

    [Fact]
    public void What_walks_about_has_a_collider_and_no_cells()
    {
        var cow = Build("cow", new(3.5f, 0, 3.5f));
        // The cell stays free for others, so a tap has to find the cow by its collider.
        Assert.Null(Map[new Vector3(3.5f, 0, 3.5f)]!.GetObject());
        Assert.Equal(new(1, 1.2f, 1), cow.mapObject!.Get<BoxCollider>()!.Size);
        var isTapped = false;
        cow.OnSelectSecond += _ => isTapped = true;
        Click(PixelOf(new(3.5f, 0.5f, 3.5f)));
        Frames(1);
        Assert.True(isTapped);
    }

    [Fact]
    public void Definitions_know_how_large_their_entities_are()
    {
        Assert.Equal(new(2, 2, 3), EntityDatabase.Instance["house"]!.Size);
        // Turned, width and depth change places and the height stays.
        Assert.Equal(new(3, 2, 2), ComponentMapObject.GetBounds(EntityDatabase.Instance["house"], default, true)!.Value.Size);
    }

    /// <summary>
    /// The house covers x from -1 to 1 and z from -1 to 2. The shed at x = 3 would lie across two
    /// cells, so the message names 3.5. The cow may stand inside the house and off the grid, as it
    /// takes no cells.
    /// </summary>
    [Theory]
    [InlineData("shed", "0.5, 0, 3.5", null)]
    [InlineData("shed", "0.5, 0, 1.5", "\"shed\" stands in \"house\"")]
    [InlineData("mat", "0.5, 0, 1.5", "\"mat\" stands in \"house\"")]
    [InlineData("shed", "3, 0, 3.5", "\"shed\" has to cover whole cells, as it does at [3.5, 0, 3.5]")]
    [InlineData("cow", "0.2, 0, 0.3", null)]
    public void Designers_hear_what_can_not_stand_where_they_want_it(string name, string place, string? mistake)
    {
        var found = Load($$"""{ "number": 10, "entity": "house", "position": [0, 0, 0.5] }, { "number": 11, "entity": "{{name}}", "position": [{{place}}] }""");
        // SingleOrDefault also fails on two complaints, so one misplaced entity must not be
        // reported twice.
        Assert.Equal(mistake, found.SingleOrDefault()?.Message);
    }

    /// <summary>The house that designers placed.</summary>
    static ComponentMapObjectData Inn => PlayerEntities.Current.GetEntities()[0].GetData<ComponentMapObjectData>()!;

    static string Saved(ComponentMapObjectData data) => JSONHelper.ToText(data.Serialize());

    static ComponentMapObjectData Build(string name, Vector3 place)
    {
        var entity = EntityBase.Create(EntityDatabase.Instance[name], place)!;
        // Tests use the object on the map right after this, so it gets a few frames to appear.
        Frames(3);
        return entity.GetData<ComponentMapObjectData>()!;
    }
}
