/*
 * Tests carrying, turning, storing and buying things on the map. The constructor enters the town
 * and keeps the barn, which Carry takes up with a long press, moves and lets go, leaving it
 * hanging until it is confirmed or cancelled. The barn field belongs to the town as first entered,
 * so tests that restart the game look the barn up again with Thing.
 */
namespace Tervik.Town.Tests.Placing;

public class PlacingTests : TownRun
{
    readonly MapObject barn;

    public PlacingTests()
    {
        Enter();
        barn = Thing("barn");
    }

    [Fact]
    public void A_held_barn_is_carried_to_another_place_and_stays_there_for_good()
    {
        Carry(new(12, 0, 15));
        // It hangs where it was taken, and doesn't jump.
        Assert.Equal(new(10, 0, 8.5f), barn.Transform.Position);
        // Lifted is the child, not the barn itself, so its position is already the place on the
        // ground. Confirming brings the child back down to 0.
        Assert.True(barn.Transform.Children[0].LocalPosition.Y > 0.2f);
        Assert.Contains("Put it here?", TextsInSight());
        var place = barn.Transform.Position;
        Click("Confirm");
        Play(1);
        Assert.Equal((place, 0), (barn.Transform.Position, barn.Transform.Children[0].LocalPosition.Y));
        Assert.DoesNotContain("Put it here?", TextsInSight());

        Player.Current.Save(forced: true);
        ComeBack();
        Assert.Equal(place, Thing("barn").Transform.Position);
    }

    [Fact]
    public void A_picture_over_the_barn_fills_up_until_it_can_be_carried()
    {
        Press(PixelOf(barn.Transform.Position));
        // Carry needs 1.3 seconds to take the barn up; at 0.6 the press is still under way.
        Play(0.6);
        Assert.NotNull(Bubbles.GetBubbles<BubbleFill>(barn.Transform, true).Single().GetSprite());
    }

    /// <summary>
    /// The empty string stands for the Escape key.
    /// </summary>
    [Theory]
    [InlineData("Cancel")]
    [InlineData("")]
    public void Who_changes_his_mind_has_the_barn_back_where_it_was(string button)
    {
        var before = barn.Transform.Position;
        Carry(new(3, 0, 18));
        // Makes sure that the barn had really moved, or its being back would mean nothing.
        Assert.NotEqual(before, barn.Transform.Position);
        if (button == "")
            Press(Key.Escape);
        else
            Click(button);
        Assert.Equal(before, barn.Transform.Position);
        Assert.Empty(WindowBase.Opened);
    }

    [Fact]
    public void Who_is_led_elsewhere_meanwhile_holds_nothing_any_more()
    {
        var before = barn.Transform.Position;
        Carry(new(3, 0, 18));
        // Showing another object must end the carrying as a cancel does, with the barn back and
        // the map in its normal mode.
        GameCamera.Instance.ShowObject(null, Thing("coop").SceneObject);
        Play(1);
        Assert.Equal((before, Map.MapControlMode.Normal), (barn.Transform.Position, Map.CurrentMode));
        Assert.DoesNotContain("Put it here?", TextsInSight());
    }

    [Fact]
    public void A_tap_on_its_bubble_turns_the_barn()
    {
        Carry(new(3, 0, 18));
        var bubble = Bubbles.GetBubbles<BubbleIcon>(barn.Transform, true).Single();
        Click(PixelOf(bubble.Transform.Position));
        Play(0.2);
        Assert.Equal(new(3, 2.3f, 2), barn.Size);
        Click("Confirm");
        // The turn must outlast the confirmation.
        Assert.True(barn.IsFlipped);
    }

    [Fact]
    public void A_bench_is_put_away_into_the_barn_and_taken_out_again()
    {
        var bench = Thing("garden-bench");
        bench.StartDrag(null, null);
        Play(0.5);
        Click(PixelOf(Bubbles.GetBubbles<BubbleIcon>(bench.Transform, true)[0].Transform.Position));
        Play(1);
        Assert.Null(PlayerEntities.Current.GetEntity("garden-bench"));
        TakeOut();
        // A bench taken out but not confirmed goes back into the barn.
        Click("Cancel");
        Play(1);
        Assert.Null(PlayerEntities.Current.GetEntity("garden-bench"));
        TakeOut();
        // Saved while the bench hangs unconfirmed. After the restart it must be in the barn again,
        // neither placed nor lost.
        Player.Current.Save(forced: true);
        StartAnew();
        Begin();
        Enter();
        Assert.Null(PlayerEntities.Current.GetEntity("garden-bench"));
        TakeOut();
        Click("Confirm");
        Play(1);
        Assert.NotNull(PlayerEntities.Current.GetEntity("garden-bench"));
        // With the bench out, the barn has nothing left to offer, so its bubble goes.
        Assert.Empty(Bubbles.GetBubbles<BubbleIcon>(Thing("barn").Transform, false));

        void TakeOut()
        {
            Click(PixelOf(Bubbles.GetBubbles<BubbleIcon>(Thing("barn").Transform, true).Single().Transform.Position));
            Play(0.5);
        }
    }

    [Fact]
    public void Neither_a_field_nor_a_road_nor_closed_land_takes_a_barn()
    {
        var isAllowed = true;
        Map.OnDragCellProgress += (_, _, allowed) => isAllowed = allowed;
        barn.StartDrag(null, null);
        // The first place is free, which shows that the check can also say yes. Field, road and
        // closed land follow in the order of the test's name.
        foreach (var (place, isFree) in new[] { (new Vector3(10, 0, 8.5f), true), (new(5, 0, -1.5f), false), (new(2, 0, -5.5f), false), (new(-2, 0, -13.5f), false) })
        {
            barn.Transform.Position = place;
            // Called by hand, because the barn is moved by code and not by a finger; it raises the
            // event that sets isAllowed.
            Map.Instance.DragProcess();
            // The place is on both sides so that a failure tells which one it was.
            Assert.Equal((place, isFree), (place, isAllowed));
        }
    }

    [Fact]
    public void Who_wants_a_new_building_where_there_is_no_room_is_told_so_each_time()
    {
        Buy("hay-bale", new(-2, 0, -13.5f));
        // The second round shows that the message disappears within two seconds and comes again at
        // the next try.
        for (var i = 0; i < 2; i++)
        {
            Play(2);
            Assert.DoesNotContain("There is no room here", TextsInSight());
            Click("Confirm");
            Play(0.3);
            Assert.Contains("There is no room here", TextsInSight());
        }
    }

    [Fact]
    public void Trees_in_the_woods_stay_where_they_are()
    {
        var tree = PlayerEntities.Current.GetEntities(EntityDatabase.Instance["spruce"])[0].GetViewComponent<MapObject>()!;
        // The camera jumps there at once, so that the press hits the tree.
        GameCamera.Instance.ShowInstant(tree.Transform.Position, false);
        Play(0.2);
        Press(PixelOf(tree.Transform.Position));
        // Longer than the 1.3 seconds that are enough for a barn.
        Play(1.5);
        Assert.Null(Map.DraggedObject);
    }

    /// <summary>Takes the barn up, moves the finger on the ground and lets go.</summary>
    void Carry(Vector3 way)
    {
        var start = barn.Transform.Position;
        Press(PixelOf(start));
        Play(1.3);
        // Checked before moving, so that a press that missed the barn fails here.
        Assert.Same(barn, Map.DraggedObject);
        // The way is an offset from the start and not a target; it is covered in fifths, as a
        // finger would.
        for (var i = 1; i <= 5; i++)
            Move(PixelOf(start + way * i / 5));
        Play(0.3);
        Release();
        Play(0.4);
    }
}
