/*
 * Follows jobs through a workshop's queue: adding, running, finishing, speeding up, buying slots,
 * saving and loading. A job's timer counts down to its own end and includes the jobs ahead of it.
 * Time passes through Play or through Clock.Advance, the latter also between a save and Reopen for
 * time spent away. Reopen brings up a new town, so the queue is looked up again with Find
 * afterwards.
 */
namespace Tervik.World.Tests.Production;

public class JobTests : Workshops
{
    [Fact]
    public void Jobs_run_one_after_another_also_while_the_game_is_closed()
    {
        var mill = Start("mill");
        mill.AddJob(The("flour"));
        mill.AddJob(The("bread"));
        // The bread takes 30 but shows 90, because it starts when the 60 of the flour are over.
        Assert.Equal((60, 90), (mill.GetCurrentJob()!.Timer, mill.GetJobs().Last().Timer));
        Assert.Equal(EntityState.PRODUCE, mill.Entity.CurrentEntityState);
        Clock.Advance(61);
        Play(1.1);
        Assert.Equal("2 flour", Waiting(mill));

        Reopen();
        mill = Find("mill");
        // 90 - 61 - 1.1 leaves 27.9, seen as 28. The job of 10 added next therefore ends at 38.
        Assert.Equal((28, "2 flour", EntityState.PRODUCE), (mill.GetCurrentJob()!.Timer, Waiting(mill), mill.Entity.CurrentEntityState));
        mill.AddJob(10);
        Assert.Equal(38, mill.GetJobs().Last().Timer);

        // Saving before the clock moves makes the 60 seconds count as time away, enough for the
        // last job at 38.
        Player.Current.Save(forced: true);
        Clock.Advance(60);
        Reopen();
        mill = Find("mill");
        Assert.Equal(("2 flour, 1 bread", EntityState.NONE), (Waiting(mill), mill.Entity.CurrentEntityState));
    }

    [Fact]
    public void Everybody_learns_of_each_job_in_turn()
    {
        var told = new List<string>();
        var mill = Start("mill");
        Frames(3);
        mill.OnProduceEnqueue += (_, job) => told.Add($"queued {job.AsItem!.Name}");
        mill.OnProduceBegin += (_, job) => told.Add($"began {job.AsItem!.Name}");
        ComponentJobQueueData.OnGlobalProduceFinish += (_, job) => told.Add($"finished {job.AsItem!.Name}");
        mill.OnDropUpdate += queue => told.Add(Waiting(queue));
        mill.AddJob(The("flour"));
        mill.AddJob(The("bread"));
        Clock.Advance(100);
        Play(1);
        // The clock jumps past both ends, 60 and 90, yet the order holds: a job finishes, its
        // goods appear, and then the next one begins.
        Assert.Equal(["queued flour", "began flour", "queued bread", "finished flour", "2 flour", "began bread", "finished bread", "2 flour, 1 bread"], told);
    }

    [Fact]
    public void Work_that_follows_by_itself_begins_once()
    {
        var begun = 0;
        var mill = Start("mill");
        mill.OnProduceFinish += (_, _) => mill.AddJob(The("bread"));
        mill.AddJob(The("flour"));
        Frames(3);
        // Counting starts once the flour is under way, so the one beginning counted is that of the
        // bread, which was added from inside OnProduceFinish.
        mill.OnProduceBegin += (_, _) => begun++;
        Play(61);
        Assert.Equal(1, begun);
    }

    [Fact]
    public void A_full_queue_takes_no_more()
    {
        var mill = Start("mill");
        mill.AddJob(60);
        mill.AddJob(60);
        // One slot holds one waiting job besides the running one, so the third is refused with
        // null and a log entry.
        Assert.Null(mill.AddJob(60));
        Assert.Contains(Logged, entry => entry.Text == "Jobs queue for ComponentJobQueue is full!");
        Assert.Null(mill.AddJob(The("cake")));
        // The missing recipe is reported although the queue is full as well.
        Assert.Equal(["Failed to add task: receipe for item \"cake\" not found for entity mill"], TakeErrors());
    }

    [Fact]
    public void A_field_without_slots_keeps_only_its_newest_crop()
    {
        var field = Start("field");
        field.AddJob(10, 5, 9);
        Play(11);
        field.AddJob(The("wheat"));
        Play(11);
        // What the first job left is gone: without slots the new crop replaces it instead of
        // joining it.
        Assert.Equal("1 wheat", Waiting(field));
    }

    [Fact]
    public void Gems_finish_a_job_and_bring_the_others_forward()
    {
        var mill = Start("mill");
        mill.AddJob(The("flour"));
        mill.AddJob(The("bread"));
        Assert.True(mill.SpeedUp());
        // ceiling(60 / 10) = 6 of the 20 gems are spent, and the bread moves up from 90 to 30.
        Assert.Equal(("2 flour", 30, 14), (Waiting(mill), mill.GetCurrentJob()!.Timer, Items.Gems.Count));
        Assert.True(mill.SpeedUpSeconds(12));
        Assert.Equal(18, mill.GetCurrentJob()!.Timer);
        mill.AddJob(600);
        Assert.True(mill.SpeedUpSeconds(100));
        // The bread had 18 seconds left; the other 82 of the 100 are lost, not passed on to the
        // next job.
        Assert.Equal(600, mill.GetCurrentJob()!.Timer);
        Assert.False(mill.SpeedUp());
        // 600 seconds would cost 60 gems, so with 14 nothing changes. The two calls of
        // SpeedUpSeconds took no gems.
        Assert.Equal((600, 14), (mill.GetCurrentJob()!.Timer, Items.Gems.Count));
    }

    [Fact]
    public void The_next_slot_can_be_bought_as_long_as_there_is_one()
    {
        var mill = Start("mill");
        // The next slot has a price; -1 marks one further on, and below it marks slot 4, which
        // lies beyond the maximum of 3.
        Assert.Equal((10, -1), (mill.SlotPrice(2), mill.SlotPrice(3)));
        Assert.True(mill.SlotPurchase());
        Assert.Equal((20, -1), (mill.SlotPrice(3), mill.SlotPrice(4)));
        // The first purchase left 20 - 10 = 10 gems, too few for a price of 20.
        Assert.False(mill.SlotPurchase());
        Assert.Equal((2, 10), ((int)mill.GetQueueSlots(), Items.Gems.Count));
        Assert.Equal("""{"s":2}""", JSONHelper.ToText(mill.Serialize()));
        Reopen();
        Assert.Equal(2, Find("mill").GetQueueSlots());
    }

    /// <summary>
    /// Slots are held between the basic 1 and the maximum 3, and the basic number leaves nothing to
    /// save, hence null. Counts are cut to whole numbers, and a missing or negative one becomes 1.
    /// </summary>
    [Theory]
    [InlineData("""{ "s": 9 }""", """{"s":3}""")]
    [InlineData("""{ "s": 0 }""", "null")]
    [InlineData("""{ "dr": [{ "i": 5, "c": 2.5 }, { "i": 6 }, { "i": 4, "c": -3 }] }""", """{"dr":[{"i":5,"c":2},{"i":6,"c":1},{"i":4,"c":1}]}""")]
    public void Odd_numbers_in_a_saved_queue_are_mended(string saved, string mended)
    {
        var mill = Start("mill");
        mill.Deserialize((JsonObject)JSONHelper.Parse(saved)!);
        Assert.Equal(mended, JSONHelper.ToText(mill.Serialize()));
    }

    /// <summary>Otherwise the player would wait for days.</summary>
    [Fact]
    public void A_job_takes_no_longer_than_it_should_after_the_clock_was_set_back()
    {
        var mill = Start("mill");
        mill.AddJob(The("flour"));
        mill.AddJob(The("bread"));
        Player.Current.Save(forced: true);
        // The save now lies a day ahead of the clock. Those 86400 seconds must not be added to the
        // timers.
        Clock.Advance(-86400);
        Reopen();
        Assert.Equal([60, 90], Find("mill").GetJobs().Select(job => job.Timer));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hour_that_comes_twice_lets_nobody_wait_longer(bool isClosedMeanwhile)
    {
        (Clock.Zone, Clock.Utc) = (TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin"), new(2030, 10, 27, 0, 59, 30, DateTimeKind.Utc));
        Frames(1);
        // Local clocks go back an hour 30 seconds from here, within the 39 that pass. 60 - 39 = 21
        // seconds may remain; reckoned in local time it would be an hour more.
        Start("mill").AddJob(The("flour"));
        if (isClosedMeanwhile)
        {
            Player.Current.Save(forced: true);
            Clock.Advance(39);
            Reopen();
        }
        else
            Play(39);
        Assert.InRange(Find("mill").GetCurrentJob()!.Timer, 15, 21);
    }

    [Fact]
    public void Every_job_brings_a_whole_gift()
    {
        var bakery = Start("bakery");
        for (var i = 0; i < 2; i++)
        {
            bakery.AddJob(The("bread"));
            Play(61);
            // 61 seconds end the job and still lie inside the 20 seconds of the bonus.
            Assert.Equal("1 bread, 3 cake", Waiting(bakery));
            // The queue is emptied before the second round, where 3 cakes must come again:
            // claiming the first gift may not use up the configured one.
            while (bakery.GotDrop())
                Assert.True(bakery.ClaimDrop(one: false, ProcessMethod.Reject));
        }
        Assert.Equal(6, Items.ItemCount("cake"));
    }

    [Fact]
    public void A_gift_is_on_offer_only_for_a_while()
    {
        var bakery = Start("bakery");
        var ended = 0;
        bakery.OnBonusEnd = () => ended++;
        bakery.AddJob(The("bread"));
        // 60 for the job and 20 for the bonus make 80, so at 82 the cakes are gone while the bread
        // remains.
        Play(82);
        Assert.Equal(("1 bread", false, 1), (Waiting(bakery), bakery.BonusActive, ended));
    }

    static ComponentJobQueueData Find(string workshop) => Town.GetEntity(workshop)!.GetData<ComponentJobQueueData>()!;
}
