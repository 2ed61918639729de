/*
 * Checks that Camera turns points into pixels and back consistently, in both projections, and that
 * the screen's right and up agree with the world as seen from a camera looking down at the ground.
 */
namespace Tervik.Engine.Tests;

public class CameraTests : FreshRun
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ray_through_the_pixel_of_a_point_hits_the_point(bool orthographic)
    {
        var camera = new SceneObject().Add<Camera>();
        camera.IsOrthographic = orthographic;
        (camera.Transform.LocalPosition, camera.Transform.LocalAngles) = (new(20, 17, 22), new(30, 225, 0));
        // The point lies at height 0, since HitGround can only give back a point on the ground.
        // The way back through ScreenToWorld needs the depth as well, which WorldToScreen leaves
        // in Z.
        var point = new Vector3(1.5f, 0, -2);

        var pixel = camera.WorldToScreen(point);
        var hit = camera.ScreenRay(new(pixel.X, pixel.Y)).HitGround()!.Value;
        var again = camera.ScreenToWorld(new(pixel.X, pixel.Y), pixel.Z);

        Assert.True(Vector3.Distance(point, hit) < 0.01f, $"{hit}");
        Assert.True(Vector3.Distance(point, again) < 0.01f, $"{again}");
    }

    [Fact]
    public void Further_right_and_up_on_the_ground_is_further_right_and_up_on_the_screen()
    {
        var camera = new SceneObject().Add<Camera>();
        (camera.Transform.LocalPosition, camera.Transform.LocalAngles) = (new(20, 17, 20), new(30, 225, 0));
        var middle = camera.WorldToScreen(Vector3.Zero);
        Assert.True(camera.WorldToScreen(new(-1, 0, 1)).X > middle.X);
        Assert.True(camera.WorldToScreen(new(-1, 0, -1)).Y > middle.Y);
    }
}
