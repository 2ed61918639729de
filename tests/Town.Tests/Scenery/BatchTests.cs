/*
 * Twelve children of a BatchShower must appear in steps of five, a quarter of a second apart: 5,
 * 10, then 12, with OnFinish only after the last.
 */
namespace Tervik.Town.Tests.Scenery;

public class BatchTests : FreshRun
{
    [Fact]
    public void Things_pop_up_five_at_a_time()
    {
        // Built while off, so the component first wakes with its children in place.
        var group = new SceneObject("Group") { IsOn = false };
        var things = Enumerable.Range(0, 12).Select(i => new SceneObject($"{i}", group.Transform)).ToList();
        var shower = group.Add<BatchShower>();
        var isFinished = false;
        shower.OnFinish += _ => isFinished = true;
        group.IsOn = true;
        Assert.Equal(0, Shown());
        shower.Show();
        Assert.Equal(5, Shown());
        Play(0.25);
        Assert.Equal(10, Shown());
        Assert.False(isFinished);
        Play(0.25);
        Assert.Equal(12, Shown());
        Assert.True(isFinished);

        int Shown() => things.Count(thing => thing.IsOn);
    }
}
