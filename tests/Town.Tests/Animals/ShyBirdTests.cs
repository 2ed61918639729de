/*
 * Taps one world unit beside a bird and checks that it rises above height 3 and later returns to
 * its exact starting position.
 */
namespace Tervik.Town.Tests.Animals;

public class ShyBirdTests : TownRun
{
    [Fact]
    public void Birds_fly_from_a_tap_beside_them_and_come_back()
    {
        Enter();
        var bird = Scenes.Find<ShyBird>()!.Transform;
        var home = bird.Position;
        var pixel = GameCamera.Camera.WorldToScreen(home + Vector3.UnitX);
        Click(new Vector2(pixel.X, pixel.Y));
        Play(2);
        Assert.True(bird.Position.Y > 3);
        Play(35);
        Assert.Equal(home, bird.Position);
    }
}
