namespace Tervik.SDK.Tests.Tweens;

public class StageTests : FreshRun
{
    readonly SceneObject cow;

    public StageTests() => cow = new("Cow");

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void An_object_runs_through_its_sizes_and_stays_mirrored(int side)
    {
        cow.Transform.LocalScale = new(2 * side, 2, 2);
        var tween = TweenScaleMulti.Begin(cow, 1, new(2), Vector3.One, new(1.2f, 0.8f, 1), Vector3.One)!;
        Frames(1, 0.1f);
        Assert.NotEqual(2, cow.Transform.LocalScale.Y);
        tween.Sample(0.5f, false);
        Assert.Equal(new(2.4f * side, 1.6f, 2), cow.Transform.LocalScale);
        Frames(12, 0.1f);
        Assert.Equal(new(2 * side, 2, 2), cow.Transform.LocalScale);
        Assert.False(tween.IsEnabled);
    }

    [Fact]
    public void A_pulse_that_is_stopped_ends_its_round()
    {
        TweenScaleSquash.Stop(cow);
        TweenScaleSquash.Begin(cow, 1, Vector3.One, Vector3.One, new(1.5f), Vector3.One);
        Frames(14, 0.25f);
        TweenScaleSquash.Stop(cow);
        Assert.NotEqual(Vector3.One, cow.Transform.LocalScale);
        Frames(4, 0.25f);
        Assert.Equal(Vector3.One, cow.Transform.LocalScale);
    }
}
