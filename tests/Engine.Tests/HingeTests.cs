/*
 * Drives a hinge by its motor and lets it run out, in frames of 0.1 seconds.
 */
namespace Tervik.Engine.Tests;

public class HingeTests : FreshRun
{
    [Fact]
    public void A_wheel_is_driven_by_its_motor_and_then_runs_out()
    {
        var wheel = new SceneObject("wheel").Add<Hinge>();
        (wheel.MotorPower, wheel.MotorSpeed) = (1000, 300);
        Frames(2);
        // Power 1000 adds 100 per frame, and the angle follows the new speed: 100 × 0.1 + 200 ×
        // 0.1 = 30.
        Assert.Equal((200, 30), (wheel.Speed, MathF.Round(wheel.Transform.LocalAngles.Z, 3)));
        Frames(4);
        Assert.Equal(300, wheel.Speed);

        wheel.MotorSpeed = null;
        Frames(20);
        Assert.InRange(wheel.Speed, 100, 120);
    }
}
