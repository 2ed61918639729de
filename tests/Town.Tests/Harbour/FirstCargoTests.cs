/*
 * Plays the lessons of the harbour and the railway and checks which spoken lines are on screen at
 * which moment. Begin enters the town with lessons on and removes all lessons but those whose
 * savegame key starts with the given word, and Hears then searches the visible texts by their
 * beginning.
 */
namespace Tervik.Town.Tests.Harbour;

public class FirstCargoTests : TownRun
{
    [Fact]
    public void The_harbour_master_explains_his_crates_when_the_first_gifts_are_taken()
    {
        Begin("cargo", level: 10);
        var port = (EntityPort)PlayerEntities.Current.GetEntity("harbour")!;
        port.TryRepair(forced: true);
        port.Job.SpeedUp();
        port.Build();
        Play(20);
        Assert.False(Hears("Each crate"));
        port.TakeRewards();
        Play(7);
        Assert.True(Hears("Each crate"));
    }

    [Fact]
    public void The_driver_tells_what_to_do_before_and_after_the_first_trip()
    {
        Begin("freight", level: 13);
        Play(25);
        Assert.True(Hears("All aboard"));
        Click("Next");
        Play(3);
        // The arrow at the station goes with the next tap.
        Click(Screen.Size / 2);
        Play(1);
        // He says it once, however long the player takes.
        Restart();
        Begin();
        Begin("freight", level: 13);
        Play(25);
        Assert.False(Hears("All aboard"));
        var station = (EntityExportParts)PlayerEntities.Current.GetEntity("railway")!;
        foreach (var order in station.Requests)
        {
            // The goods for each task are handed over first, so that the order can be completed.
            foreach (var wanted in order.Tasks)
                PlayerItems.Current.AddItem(wanted, null, ProcessMethod.NoCheck, DisplayType.Hidden);
            station.TryCompleteRequest(order);
            Play(0.5);
        }
        PlayerItems.Current.AddItem(Item.CoinID, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(60);
        Assert.False(Hears("On time"));
        // The line must come between 60 and 145 s after the coin is added.
        Play(85);
        Assert.True(Hears("On time"));
    }

    static bool Hears(string beginning) => TextsInSight().Exists(text => text.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>Comes to a town in which only one lesson is left.</summary>
    void Begin(string lesson, int level)
    {
        // Both handlers are attached before Enter, so they already apply while the player loads.
        WindowBase.CanOpenGlobal += window => window is UITutorialInterface;
        Player.OnAfterLoaded += (player, _) => player.level = level;
        Enter(withLessons: true);
        // ToList takes a copy, so stopping and destroying lessons cannot disturb the loop.
        foreach (var other in Tutorial.Existing.Where(other => !other.SavegameKey.StartsWith(lesson, StringComparison.Ordinal)).ToList())
        {
            other.Stop();
            other.SceneObject.DestroyNow();
        }
    }
}
