/*
 * Checks how GameCamera leads the player to a thing and back. ShowObject moves the camera and zoom
 * to a target on behalf of a guide; a tap on the target or ExShow.ClickTarget ends that, and the
 * zoom returns to what it was. The constructor places a well and a barn on opposite sides of the
 * map's centre. Most tests note the zoom first, let frames pass for the movement and then compare.
 */
namespace Tervik.World.Tests.Guiding;

public class GuideTests : Grid.MapRun
{
    readonly object guide = new();
    readonly Grid.Block well, barn;

    public GuideTests() => (well, barn) = (Build(new(1, 1, 1), new(8.5f, 0, 0.5f)), Build(new(4, 2, 4), new(-9, 0, 0)));

    [Fact]
    public void The_camera_goes_to_the_thing_and_comes_back_to_its_zoom_with_a_tap()
    {
        var zoom = Eye.zoom;
        Eye.ShowObject(guide, well.SceneObject);
        Frames(30);
        Assert.InRange(Vector3.Distance(GameCamera.PointCamera(), well.Transform.Position), 0, 1);
        Assert.Equal(Eye.GetZoomValue(GameCamera.ZoomLevel.Close), Eye.zoom, 0.01f);
        Click(PixelOf(well.Transform.Position));
        Frames(30);
        Assert.Equal(zoom, Eye.zoom, 0.01f);
    }

    [Fact]
    public void The_thing_can_be_tapped_where_nothing_else_can()
    {
        GameCamera.Block(this, GameCamera.Restrictions.Clicks);
        Eye.ShowObject(guide, well.SceneObject);
        Frames(30);
        Click(PixelOf(well.Transform.Position));
        Assert.Equal(1, well.Taps);
        GameCamera.Unblock(this);
        Click(PixelOf(well.Transform.Position));
        GameCamera.Block(this, GameCamera.Restrictions.Clicks);
        Frames(10);
        Click(PixelOf(well.Transform.Position));
        // One tap came through the guide despite the block and one while clicks were allowed; the
        // last, with the guide over and clicks blocked again, adds nothing.
        Assert.Equal(2, well.Taps);
    }

    [Fact]
    public void One_guide_after_the_other_still_leads_back_to_the_first_zoom()
    {
        var zoom = Eye.zoom;
        barn.SceneObject.Add<BoxCollider>().Size = new(4, 2, 4);
        Eye.ShowObject(guide, well.SceneObject);
        Frames(30);
        Eye.ShowObject(new object(), barn.SceneObject);
        Frames(30);
        Assert.Equal(0.28f, Eye.zoom, 0.01f);
        // The second guide takes over and the first loses its permissions, yet the way back leads
        // to the zoom from before both.
        Assert.False(GameCamera.GotPermissions(guide));
        ExShow.ClickTarget();
        Frames(30);
        Assert.Equal(zoom, Eye.zoom, 0.01f);
    }

    [Fact]
    public void Who_is_led_on_at_once_is_not_sent_back_on_the_way()
    {
        var zoom = Eye.zoom;
        Eye.ShowObject(guide, well.SceneObject);
        Frames(30);
        ExShow.ClickTarget();
        // No frame has passed since the tap, so this lead begins before the way back has run; it
        // must win and still remember the first zoom.
        Eye.ShowObject(guide, well.SceneObject);
        Frames(30);
        Assert.Equal(Eye.GetZoomValue(GameCamera.ZoomLevel.Close), Eye.zoom, 0.01f);
        ExShow.ClickTarget();
        Frames(30);
        Assert.Equal(zoom, Eye.zoom, 0.01f);
    }

    [Fact]
    public void A_guide_that_leaves_the_edges_of_the_screen_alone_brightens_them_again()
    {
        var edges = SceneObject.NewRect("Edges").Add<GUIVignette>().Image!;
        Eye.ShowObject(guide, well.SceneObject);
        Frames(15);
        Assert.Equal(1, edges.Color.A);
        Eye.ShowObject(barn.Transform, guide, false, default, true);
        Frames(15);
        Assert.False(edges.IsEnabled);
    }

    [Fact]
    public void To_what_the_player_does_not_have_nobody_is_led()
    {
        var zoom = Eye.zoom;
        Eye.ShowObject(guide, EntityDatabase.Instance["cow"]);
        Frames(20);
        // The cow is in the database but not among the player's things. The zoom must not move at
        // all, hence no tolerance.
        Assert.Equal(zoom, Eye.zoom);
    }

    static GameCamera Eye => GameCamera.Instance;
}
