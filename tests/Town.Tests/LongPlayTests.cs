namespace Tervik.Town.Tests;

public class LongPlayTests : TownRun
{
    [Fact]
    public void A_meadow_in_which_nothing_new_happens_makes_no_garbage()
    {
        Enter();
        Frames(3000);
        var untidy = Enumerable.Range(0, 300).Count(_ => Garbage() > 0);
        Assert.InRange(untidy, 0, 3);

        static long Garbage()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step(1 / 60f);
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void Windows_that_were_opened_and_closed_many_times_leave_nothing_behind()
    {
        Enter();
        LookAround(5);
        var (memory, things) = (GC.GetTotalMemory(forceFullCollection: true), Things);
        LookAround(30);
        Assert.Equal(things, Things);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, 100_000);
    }

    static int Things => Scenes.Active.Roots.Sum(root => root.GetAllInChildren<Component>(withInactive: true).Count);

    void LookAround(int times)
    {
        for (var i = 0; i < times; i++)
            foreach (var window in new[] { "Market", "Almanac", "Settings" })
            {
                Open(window);
                Press(Key.Escape);
                Play(0.6);
            }
    }
}
