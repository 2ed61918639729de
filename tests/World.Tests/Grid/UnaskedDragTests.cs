/*
 * Checks how a drag ends when the map doesn't always show its confirmation. Begin creates a house,
 * waits until it has a view and starts a drag whose callbacks write to ended, while asked notes
 * that the question was shown. The tests release, cancel or accept the drag and compare those
 * fields.
 */
namespace Tervik.World.Tests.Grid;

/// <summary>The player is asked about a place only after a hasty drag.</summary>
public class UnaskedDragTests() : MapRun(""", "alwaysShowDragConfirm": false""")
{
    string? asked, ended;

    /// <summary>
    /// One frame between start and release is hasty and brings the question; after five the drag is
    /// confirmed without it.
    /// </summary>
    [Theory]
    [InlineData(1, "asked", null)]
    [InlineData(5, null, "confirmed")]
    public void A_drag_that_took_its_time_is_over_at_the_release(int frames, string? expectedQuestion, string? expectedEnd)
    {
        Map.OnConfirmUIRequested += isShown => asked = isShown ? "asked" : asked;
        Press(Vector2.Zero);
        Begin();
        Frames(frames);
        Release();
        Assert.Equal((expectedQuestion, expectedEnd), (asked, ended));
    }

    [Fact]
    public void Who_changes_his_mind_after_turning_the_house_gets_his_money_back()
    {
        Press(Vector2.Zero);
        var house = Begin();
        Frames(5);
        house.IsFlipped = true;
        Map.DragCancel(false);
        Assert.Equal("cancelled", ended);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_drag_that_a_confirmation_begins_goes_on(bool isHeld)
    {
        var (first, next) = (Build(Vector3.One, new(0.5f, 0, 0.5f)), Build(Vector3.One, new(5.5f, 0, 0.5f)));
        // False for first, so its drag ends without a question and its confirm callback starts the
        // drag of next.
        Map.OnDragEnd += (IMapObject thing, ref bool showConfirm) => showConfirm = thing != first;
        if (isHeld)
            Press(PixelOf(first.Transform.Position));
        Map.StartDrag(first, () => Map.StartDrag(next, () => ended = "confirmed", () => ended = "cancelled"), null);
        if (isHeld)
            Release();
        // Removing the thing whose drag is over must leave the new drag alone.
        first.SceneObject.DestroyNow();
        Frames(3);
        Assert.Same(next, Map.DraggedObject);
        Map.DragAccept(false);
        Assert.Equal("confirmed", ended);
    }

    MapObject Begin()
    {
        var entity = EntityBase.Create(EntityDatabase.Instance["house"], Vector3.Zero)!;
        Frames(3);
        var house = entity.GetViewComponent<MapObject>()!;
        house.StartDrag(() => ended = "confirmed", () => ended = "cancelled");
        return house;
    }
}
