namespace Tervik.SDK.Tests.Tweens;

public class FloatLinearTweenerTests : FreshRun
{
    readonly List<float> shown = [];
    readonly List<bool> arrivals = [];
    readonly FloatLinearTweener tween;

    public FloatLinearTweenerTests()
    {
        tween = new SceneObject("shade").Add<FloatLinearTweener>();
        tween.Set(0, 0, 1, 2, 4, shown.Add, arrivals.Add);
    }

    [Fact]
    public void The_value_runs_to_its_end_and_back_each_way_at_its_own_speed()
    {
        tween.PlayForward();
        Frames(3, 0.125f);
        Assert.Equal([0.25f, 0.5f, 0.75f], shown);
        Frames(2, 0.125f);
        Assert.Equal((1, true), (shown[^1], tween.done));

        tween.PlayReverse();
        Frames(3, 0.125f);
        Assert.Equal([0.25f, 0.5f, 0.75f, 1, 0.5f, 0], shown);
        Assert.Equal([true, false], arrivals);
    }

    [Fact]
    public void Turning_round_on_the_way_goes_on_from_there()
    {
        tween.PlayForward();
        Frames(2, 0.125f);
        tween.PlayReverse();
        Frames(2, 0.125f);
        Assert.Equal([0.25f, 0.5f, 0], shown);
        Assert.Equal([false], arrivals);
    }

    [Fact]
    public void Jumping_to_an_end_stops_the_run_and_calls_nobody()
    {
        tween.PlayForward();
        Frames(1, 0.125f);
        tween.SetToFinished();
        Frames(3);
        Assert.Equal([0.25f, 1], shown);
        tween.ResetToBeginning();
        Assert.Equal((0, false), (shown[^1], tween.direction));
        Assert.Empty(arrivals);
    }

    [Fact]
    public void One_that_was_hidden_on_the_way_can_be_played_again()
    {
        tween.PlayForward();
        Frames(2, 0.125f);
        tween.SceneObject.IsOn = false;
        Assert.True(tween.done);
        tween.PlayForward();
        Assert.Empty(arrivals);

        tween.SceneObject.IsOn = true;
        tween.PlayForward();
        Frames(5, 0.125f);
        Assert.Equal([true], arrivals);
    }
}
