/*
 * Tests the movements that the game itself orders: shows, follows, jumps to a place and shakes.
 * The question is where the camera ends, whether the player gets it back, and whether those
 * waiting for it are told. The field counts these calls, so a missing and a doubled one both fail.
 */
namespace Tervik.SDK.Tests.Cameras;

public class ShowTests : CameraRun
{
    int reached;

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    public void A_show_glides_to_its_place_and_gives_the_camera_back(int rate)
    {
        GameCamera.OnCameraReach += () => reached++;
        Camera.Show(new Vector3(4, 0, -5), 0, false);
        Frames(rate / 10, 1f / rate);
        // The way is √(16 + 25), about 6.4 long. After 0.1 s the camera has to be between its
        // ends, neither still at the start nor already there.
        Assert.InRange(Vector3.Distance(new(4, 0, -5), GameCamera.PointCamera()), 0.5f, 6);
        Frames(rate, 1f / rate);
        AssertNear(new(4, 0, -5), GameCamera.PointCamera(), 0.05f);
        Assert.Equal(1, reached);
        Press(Middle);
        Move(Middle + new Vector2(200, 0));
        Frames(20, 0.02f);
        // A drag of 200 pixels must move the map again, which shows that the show has let go of
        // the player's controls.
        Assert.True(Vector3.Distance(new(4, 0, -5), GameCamera.PointCamera()) > 2);
    }

    [Fact]
    public void A_follow_stays_with_its_target_until_the_player_takes_the_map()
    {
        var cow = new SceneObject("Cow").Transform;
        cow.Position = new(3, 0, 3);
        Camera.Follow(cow, false);
        Frames(60, 0.02f);
        cow.Position = new(5, 0, 3);
        Frames(60, 0.02f);
        AssertNear(cow.Position, GameCamera.PointCamera(), 0.05f);
        // Subscribed after the follow has settled, so the count holds just the stop caused by the
        // press.
        GameCamera.OnStopFollow += () => reached++;
        Press(Middle);
        Release();
        // The cow walks off after the press. The camera stays where she was, because the follow is
        // over.
        cow.Position = Vector3.Zero;
        Frames(60, 0.02f);
        AssertNear(new(5, 0, 3), GameCamera.PointCamera(), 0.05f);
        Assert.Equal(1, reached);
    }

    [Fact]
    public void Who_waits_for_a_follow_is_told_even_when_the_camera_is_there_already()
    {
        Camera.Follow(new SceneObject("Cow").Transform, false);
        // The listener is added after Follow returns, and the camera has no way to go. The news
        // must therefore come in a later frame, not inside the call, where it would be missed.
        GameCamera.OnCameraReach += () => reached++;
        Frames(2, 0.02f);
        Assert.Equal(1, reached);
    }

    [Fact]
    public void A_new_show_tells_who_waited_for_the_old_one()
    {
        GameCamera.OnCameraReach += () => reached++;
        Camera.Show(new Vector3(4, 0, -5), 0, false);
        Frames(3, 0.02f);
        Camera.Show(Vector3.Zero, 0, false);
        // The second show tells those who waited for the first within the call itself, so that
        // nobody waits for an arrival that will not come.
        Assert.Equal(1, reached);
        Frames(100, 0.02f);
        // The camera has now arrived at the second place, but the listener of the first show is
        // not called again.
        Assert.Equal(1, reached);
    }

    [Fact]
    public void A_camera_that_was_hidden_during_a_show_obeys_the_player_again()
    {
        Camera.Show(new Vector3(9, 0, 9), 5, false);
        Frames(3, 0.02f);
        // Hiding the camera breaks off the show. Its restrictions must go too, or nothing would be
        // left to lift them.
        Camera.SceneObject.IsOn = false;
        Camera.SceneObject.IsOn = true;
        Camera.ScrollTo(new(1, 0, 2));
        Frames(1);
        AssertNear(new(1, 0, 2), GameCamera.PointViewport2World(new(0.5f)));
        Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions());
    }

    [Fact]
    public void Putting_the_camera_somewhere_keeps_its_zoom()
    {
        var zoom = Camera.zoom;
        // The place given is 60 units behind the ground point along the line of sight. That
        // changes the distance, but the zoom must not be derived from it.
        Camera.MoveTo(new Vector3(3, 0, 2) - 60 * GameCamera.Instance.Transform.Forward, false);
        Assert.Equal(zoom, Camera.zoom);
        Frames(1);
        AssertNear(new(3, 0, 2), GameCamera.PointViewport2World(new(0.5f)), 0.05f);
    }

    [Fact]
    public void A_shake_ends_where_it_began()
    {
        Camera.ShakeUniform(0.3f, 1);
        Frames(10, 0.02f);
        // After 0.2 s the view is off its place; at 1.2 s the shake is over and must leave no
        // offset behind.
        Assert.NotEqual(Vector3.Zero, GameCamera.PointViewport2World(new(0.5f)));
        Frames(50, 0.02f);
        AssertNear(Vector3.Zero, GameCamera.PointViewport2World(new(0.5f)), 0.001f);
    }

    [Fact]
    public void Borders_smaller_than_their_margin_hold_the_camera_in_their_middle()
    {
        Camera.mapBorders!.Size = new(10, 1, 10);
        // A margin of 8 on borders from -5 to 5 gives limits of 3 and -3, the lower above the
        // upper. The camera then keeps to their middle, 0.
        Camera.borderMod = new(8);
        Camera.ScrollTo(new(30, 2, 30));
        Frames(1);
        AssertNear(Vector3.Zero, GameCamera.PointCamera());
    }
}
