/*
 * Checks which thing a click hits when several lie under the pointer or none does. Tap listens to
 * Map.OnObjectClick, clicks the pixel of a ground position and returns what was reported;
 * TapFourTimes repeats that on one spot. Build puts a block on the cells of the map, while AddCat
 * makes one with a collider that is never put there. The camera of MapRun looks down at 30 degrees
 * towards falling x and z, so a tall thing hides ground with smaller x and z.
 */
namespace Tervik.World.Tests.Grid;

public class TapTests : MapRun
{
    [Fact]
    public void Taps_on_one_spot_go_through_what_hides_behind_each_other()
    {
        var tower = Build(new(1, 3, 1), new(0.5f, 0, 0.5f));
        var behind = Build(new(1, 0.5f, 1), new(-1.5f, 0, -1.5f));
        // The line of sight rises about 0.8 for each step in x and z. Two steps on, at the middle
        // of the tower, it is 1.6 high, below the tower's 3, so the tower comes first.
        Assert.Equal([tower, behind, tower, behind], TapFourTimes(new(-1.5f, 0, -1.5f)));
    }

    [Fact]
    public void On_another_spot_the_front_comes_first_again()
    {
        Build(new(1, 3, 1), new(0.5f, 0, 0.5f));
        Build(new(1, 0.5f, 1), new(-1.5f, 0, -1.5f));
        var other = Build(new(1, 3, 1), new(6.5f, 0, 0.5f));
        Build(new(1, 0.5f, 1), new(4.5f, 0, -1.5f));
        Tap(new(-1.5f, 0, -1.5f));
        Tap(new(-1.5f, 0, -1.5f));
        Assert.Same(other, Tap(new(4.5f, 0, -1.5f)));
    }

    [Fact]
    public void What_has_a_collider_takes_turns_with_what_stands_on_the_cell()
    {
        var house = Build(Vector3.One, new(0.5f, 0, 0.5f));
        var cat = AddCat(new(0.5f, 0, 0.5f));
        Assert.Equal([cat, house, cat, house], TapFourTimes(new(0.5f, 0, 0.5f)));
    }

    [Fact]
    public void A_house_is_tapped_where_it_is_seen()
    {
        var house = Build(new(2, 2, 2), Vector3.Zero);
        Assert.Same(house, Tap(new(-1.9f, 0, -1.9f)));
        // The wall is 2.5 steps away, where the line of sight is about 2.04 high and just clears
        // the roof at 2. From -1.9 it meets the wall at 0.7.
        Assert.Null(Tap(new(-3.5f, 0, -3.5f)));
        Assert.Null(Tap(new(1.5f, 0, -1.5f)));
    }

    [Fact]
    public void A_tower_is_tapped_wherever_it_is_seen()
    {
        var tower = Build(new(2, 5, 2), Vector3.Zero);
        // Moving the ground point back by the same amount in x and z keeps the line of sight over
        // one spot of the tower, only higher: in less than 6 steps it rises to 4.9 at most, under
        // the height of 5.
        foreach (var (x, z) in new[] { (0.9f, 0.9f), (0.9f, -0.9f), (0, 0), (-0.9f, 0.9f), (-0.9f, -0.9f) })
            for (var up = 0f; up < 6; up += 0.1f)
                Assert.True(Map.GetObject(new(x - up, 0, z - up), 0) == tower, $"{x}, {z}, {up}");
    }

    [Fact]
    public void What_can_not_be_clicked_is_passed_over()
    {
        var front = Build(new(1, 3, 1), new(0.5f, 0, 0.5f), block => block.IsClickable = false);
        Assert.Null(Tap(new(0.5f, 0, 0.5f)));
        Assert.Equal(0, front.Taps);
    }

    [Fact]
    public void A_tap_on_bare_ground_drops_the_selection()
    {
        var house = Build(Vector3.One, new(0.5f, 0, 0.5f));
        Tap(new(0.5f, 0, 0.5f));
        Assert.True(house.IsSelected);
        Assert.Equal(1, house.Taps);
        GameCamera.Block(this, GameCamera.Restrictions.Clicks);
        Tap(new(5.5f, 0, 0.5f));
        Assert.True(house.IsSelected);
        GameCamera.Unblock(this);
        Tap(new(5.5f, 0, 0.5f));
        Assert.False(house.IsSelected);
    }

    [Fact]
    public void Designers_can_say_what_a_tap_does()
    {
        var told = 0;
        var thing = AddCat(default);
        thing.SceneObject.Add<OnTapListener>();
        Map.OnClick += (target, _) => told += target == thing.Transform ? 1 : 0;
        Tap(default);
        Assert.Equal((1, 1), (told, thing.Taps));
    }

    static Block AddCat(Vector3 place)
    {
        var cat = new SceneObject("cat") { Layer = LayersManager.clickableLayer };
        cat.Add<BoxCollider>();
        cat.Transform.Position = place;
        return cat.Add<Block>();
    }

    static IMapObject?[] TapFourTimes(Vector3 place) => [.. Enumerable.Range(0, 4).Select(_ => Tap(place))];

    /// <summary>Returns what was tapped.</summary>
    static IMapObject? Tap(Vector3 place)
    {
        // Stays null when no thing reports a click.
        IMapObject? found = null;
        Map.MapObjectEventHandler listen = thing => found = thing;
        Map.OnObjectClick += listen;
        Click(PixelOf(place));
        Frames(1);
        Map.OnObjectClick -= listen;
        return found;
    }
}
