/*
 * Checks what the town lets the player hear, and the notices it schedules when he leaves. Sounds
 * are observed in three ways: Heard tells what plays at this moment, Listen gathers clips over a
 * stretch of played time, and handlers on OnAudioRequested2D catch requests as they are made. Each
 * test enters the town itself, and several set a level first so that buildings, animals or
 * products are available.
 */
namespace Tervik.Town.Tests.Scenery;

public class TownSoundTests : TownRun
{
    /// <summary>
    /// Evaluated anew at each use, so the same expression gives the state after each Play.
    /// </summary>
    static IEnumerable<string> Heard => AudioObject.All.Where(one => one.IsPlaying).Select(one => one.Sound.Name);

    [Fact]
    public void The_town_has_music_and_birds_that_go_and_come_with_the_players_switches()
    {
        Enter();
        Play(2);
        // The order in which the two sounds are listed doesn't matter here.
        Assert.Equivalent(new[] { "meadow", "breeze" }, Heard);
        SoundManager.ToggleMusic(false);
        Play(2);
        Assert.Equal(["breeze"], Heard);

        SoundManager.ToggleSound(false);
        // The switch for sounds has to be remembered over a return, as that for music was before.
        ComeBack();
        Play(2);
        Assert.Empty(Heard);
        SoundManager.ToggleSound(true);
        SoundManager.ToggleMusic(true);
        Play(2);
        Assert.Equivalent(new[] { "meadow", "breeze" }, Heard);
    }

    [Theory]
    [InlineData("coin", "coin")]
    [InlineData("gem", "gem")]
    [InlineData("wheat", "pop")]
    [InlineData("plank", "pop")]
    public void Every_gain_flies_to_its_counter_and_arrives_with_its_sound(string item, string sound)
    {
        Enter();
        var heard = new HashSet<string>();
        AudioController.OnAudioRequested2D += (id, _) => heard.Add(id);
        var before = Count(item);
        PlayerItems.Current.AddItem(ItemDatabase.Instance[item]!.ID, 5, Scenes.Active.Roots[^1], ProcessMethod.NoCheck, DisplayType.Normal);
        Play(0.2);
        // After 0.2 seconds the particles are still flying; the sound belongs to their arrival.
        Assert.DoesNotContain(sound, heard);
        Assert.NotNull(Scenes.Find<AttractedParticles>());
        Play(3);
        Assert.Contains(sound, heard);
        var shown = DropAnimator.GetIndicator(ItemDatabase.Instance[item]!.ID)!;
        // A storage indicator shows the fill of the whole storage, not the count of one item. For
        // coins and gems it is the old count plus the 5 gained.
        Assert.Equal(shown is StorageIndicator ? PlayerItems.Current.GetStorage(ItemDatabase.Instance[item]!.ID).CurrentAmount : before + 5, shown.value);
        Assert.Null(Scenes.Find<AttractedParticles>());
    }

    [Fact]
    public void What_comes_without_a_show_is_counted_all_the_same()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 7, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // No time is played in between: a hidden gift has to be on the counter at once.
        Assert.Equal(Count("coin"), DropAnimator.GetIndicator(Item.CoinID)!.value);
    }

    [Fact]
    public void A_building_is_heard_when_it_begins_and_when_it_is_done()
    {
        Enter();
        Player.Current.level = 5;
        var bakery = EntityBase.Create(EntityDatabase.Instance["bakery"], new(-8, 0, 3))!;
        var work = bakery.GetData<ComponentJobQueueData>()!;
        work.AddJob(ItemDatabase.Instance["bread"]);
        // The bakery has no view yet, so its work makes no sound. The job is then cleared so that
        // the next one begins afresh with a view.
        Assert.DoesNotContain("whoosh", Heard);
        work.ClearJobs();

        bakery.ViewObjectCreate();
        work.AddJob(ItemDatabase.Instance["bread"]);
        Assert.Contains("whoosh", Heard);
        // The clock jumps past the baking time without playing it; the following Play lets the
        // bakery notice and ring.
        Clock.Advance(400);
        Play(1.5);
        Assert.Contains("bell", Heard);
    }

    [Fact]
    public void Whatever_works_is_heard_and_the_tunes_take_turns()
    {
        Enter();
        // Windows are kept shut, so that none opens over the town while it is listened to.
        WindowBase.CanOpenGlobal += _ => false;
        Player.Current.level = 20;
        // A building under construction for 600 seconds, which outlasts the first listening.
        EntityBuilder.CreateDraggable(EntityDatabase.Instance["bakery"]!, takeMoney: true)!.BuildTimerStart(600, forced: true, takeMoney: true);
        Begin("dairy", "cheese");
        Begin("old-windmill", "flour");
        var port = (EntityPort)PlayerEntities.Current.GetEntity("harbour")!;
        // The harbour has to be repaired and built before its requests can be filled further down.
        port.TryRepair(forced: true);
        port.Job.SpeedUp();
        port.Build();
        var heard = Listen(20);

        // Now the harbour, the railway and the circus get what they ask for, which adds their
        // sounds to those of the workshops.
        port.TakeRewards();
        Array.ForEach(port.Requests, port.Fill);
        var station = (EntityExportParts)PlayerEntities.Current.GetEntity("railway")!;
        Array.ForEach(station.Requests, order => { Give(order.Tasks); station.TryCompleteRequest(order); });
        var circus = PlayerEntities.Current.GetEntity<EntityCircus>()!;
        Array.ForEach(circus.Tasks, task => { Give(task.Tasks); circus.CompleteTask(task, true, true); });
        heard.UnionWith(Listen(100));

        // The first set must be contained in heard; further clips do no harm.
        Assert.Superset(new HashSet<string> { "hammer", "churn", "creak", "car_engine", "ship_horn", "whistle", "steam", "applause", "meadow", "fair" }, heard);
    }

    [Fact]
    public void The_scene_on_new_land_obeys_the_players_switches_and_is_heard_above_the_music()
    {
        Enter();
        var scene = Assets.Get<Template>("new-land-scene").Copy().Get<Director>()!;
        scene.Play();
        Assert.Superset(new HashSet<string> { "water", "congrats" }, Listen(9));
        // The music is lowered while the scene plays, and is back at full volume as soon as it
        // stops.
        Assert.InRange(SoundManager.GetCurrentMusic()!.Volume, 0.1f, 0.6f);
        scene.Stop();
        Assert.Equal(1, SoundManager.GetCurrentMusic()!.Volume);

        SoundManager.ToggleSound(false);
        Play(2);
        scene.Play();
        Assert.DoesNotContain("water", Listen(9));
    }

    [Fact]
    public void Whoever_leaves_is_told_when_his_cake_is_ready()
    {
        Enter();
        var bakery = EntityBase.Create(EntityDatabase.Instance["bakery"], new(-8, 0, 3))!;
        bakery.GetData<ComponentJobQueueData>()!.AddJob(ItemDatabase.Instance["honey-cake"]);
        // Pausing the app stands for leaving it, and the notices must be scheduled by then.
        App.SetPaused(true);
        Assert.Contains("push_workshops".Localize(), Notifications.Scheduled.Select(notice => notice.Text));
    }

    [Fact]
    public void Whoever_leaves_is_told_when_his_mine_is_repaired()
    {
        Enter();
        ((EntityRepairable)PlayerEntities.Current.GetEntity("mine")!).TryRepair(forced: true);
        App.SetPaused(true);
        Assert.Contains("push_mine".Localize(), Notifications.Scheduled.Select(notice => notice.Text));
    }

    [Theory]
    [InlineData("laying-hen", "cluck")]
    [InlineData("dairy-cow", "moo")]
    [InlineData("sheep", "baa")]
    public void An_animal_says_hello_when_it_is_bought(string animal, string sound)
    {
        Enter();
        Player.Current.level = 14;
        var heard = new HashSet<string>();
        AudioController.OnAudioRequested2D += (id, _) => heard.Add(id);
        // With a build time of 0 the animal is there at once, yet its voice comes only after a
        // moment, so it is looked for both before and after the wait.
        EntityBuilder.CreateDraggable(EntityDatabase.Instance[animal]!, takeMoney: true)!.BuildTimerStart(0, forced: true, takeMoney: true);
        Assert.DoesNotContain(sound, heard);
        Play(0.6);
        Assert.Contains(sound, heard);
    }

    /// <summary>
    /// The view is created before the job is added, as a workshop without one is silent.
    /// </summary>
    static void Begin(string workshop, string product)
    {
        var place = EntityBase.Create(EntityDatabase.Instance[workshop], new(-8, 0, 3))!;
        place.ViewObjectCreate();
        place.GetData<ComponentJobQueueData>()!.AddJob(ItemDatabase.Instance[product]);
    }

    static void Give(IEnumerable<Item> items)
    {
        foreach (var item in items)
            PlayerItems.Current.AddItem(item, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }

    /// <summary>Every clip that plays in the meantime.</summary>
    HashSet<string> Listen(int seconds)
    {
        var heard = new HashSet<string>();
        for (var i = 0; i < 10 * seconds; i++)
        {
            Play(0.1);
            heard.UnionWith(AudioObject.All.Where(one => one.IsPlaying).Select(one => one.SubItem.Clip!.Id));
        }
        return heard;
    }
}
