/*
 * Gets apples from wild apple trees, by a sweep after a tap or straight through a tree's job
 * queue, and checks the stock and the state of the trees. The constructor looks the trees up once,
 * and the tests work on that list.
 */
namespace Tervik.Town.Tests.Fields;

public class AppleTests : SweepRun
{
    readonly List<EntityPlant> trees;

    public AppleTests() => trees = [.. All("wild-apple-tree").Cast<EntityPlant>()];

    [Fact]
    public void One_sweep_picks_the_apples_of_every_tree()
    {
        Play(121);
        Tap(trees[0]);
        Sweep(null, trees);
        Assert.Equal(6, Count("apple"));
        Assert.All(trees, tree => Assert.False(tree.GotDrop()));
    }

    [Fact]
    public void A_tree_bears_three_times_and_is_dug_up_then()
    {
        var tree = trees[0];
        for (var i = 0; i < 3; i++)
        {
            // Forced collecting fails here because each round starts without fruit. A round then
            // brings 3 apples, hence 3 × 3 = 9 after the loop.
            Assert.Equal(CollectResult.UnknownError, tree.Collect(forced: true));
            Play(121);
            Tap(tree);
            Sweep(null, tree);
        }
        Assert.Equal(9, Count("apple"));
        Assert.True(tree.IsDead);
        Tap(tree);
        Sweep(The("shovel"), tree);
        Play(5);
        Assert.True(tree.IsDestroyed);
        Assert.Equal(1, Count("shovel"));
    }

    [Fact]
    public void Apples_grow_again_whoever_has_picked_them()
    {
        var jobs = trees[0].GetData<ComponentJobQueueData>()!;
        jobs.DoCurrentJob();
        jobs.ClaimDropAll(onlyAll: true, null, DisplayType.Normal, ProcessMethod.NoCheck);
        Assert.True(jobs.GotJob());
    }
}
