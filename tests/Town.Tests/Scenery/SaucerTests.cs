/*
 * An observatory's box and saucer must be on show while jobs run and rest when the last one is
 * done.
 */
namespace Tervik.Town.Tests.Scenery;

public class SaucerTests : TownRun
{
    [Fact]
    public void A_saucer_comes_while_there_is_work_and_each_job_has_its_own_show()
    {
        Enter();
        var observatory = (EntityBusiness)EntityBase.Create(EntityDatabase.Instance["observatory"], new(10, 0, 6))!;
        Play(1);
        var (jobs, view) = (observatory.jobs, observatory.ViewGameObject!);
        var (box, saucer) = (view.Find("Body/Box")!, view.Find("Body/Saucer")!.Get<Animator>()!);
        Assert.False(box.IsActive);
        jobs.AddJob(20, ItemDatabase.Instance["gem"]!.ID, 1);
        jobs.AddJob(20, ItemDatabase.Instance["gem"]!.ID, 1);
        // The two jobs of 20 seconds run one after the other: the checks at 8 and 30 seconds fall
        // into the first and the second, the one at 48 after both.
        Play(8);
        Assert.True(box.IsActive);
        Assert.NotEqual(NameHash.Of("off"), saucer.CurrentState().Hash);
        // The second job begins while the first show still ends.
        Play(22);
        Assert.True(box.IsActive);
        Play(18);
        Assert.False(box.IsActive);
        Assert.Equal(NameHash.Of("off"), saucer.CurrentState().Hash);
    }
}
