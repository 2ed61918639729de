namespace Tervik.Town.Tests.Scenery;

public class TownSoundTests : TownRun
{
    static IEnumerable<string> Heard => AudioObject.All.Where(one => one.IsPlaying).Select(one => one.Sound.Name);

    [Fact]
    public void The_town_has_music_and_birds_that_go_and_come_with_the_players_switches()
    {
        Enter();
        Play(2);
        Assert.Equivalent(new[] { "meadow", "breeze" }, Heard);
        SoundManager.ToggleMusic(false);
        Play(2);
        Assert.Equal(["breeze"], Heard);

        SoundManager.ToggleSound(false);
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
        Assert.DoesNotContain(sound, heard);
        Assert.NotNull(Scenes.Find<AttractedParticles>());
        Play(3);
        Assert.Contains(sound, heard);
        var shown = DropAnimator.GetIndicator(ItemDatabase.Instance[item]!.ID)!;
        Assert.Equal(shown is StorageIndicator ? PlayerItems.Current.GetStorage(ItemDatabase.Instance[item]!.ID).CurrentAmount : before + 5, shown.value);
        Assert.Null(Scenes.Find<AttractedParticles>());
    }

    [Fact]
    public void What_comes_without_a_show_is_counted_all_the_same()
    {
        Enter();
        PlayerItems.Current.AddItem(Item.CoinID, 7, null, ProcessMethod.NoCheck, DisplayType.Hidden);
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
        Assert.DoesNotContain("whoosh", Heard);
        work.ClearJobs();

        bakery.ViewObjectCreate();
        work.AddJob(ItemDatabase.Instance["bread"]);
        Assert.Contains("whoosh", Heard);
        Clock.Advance(400);
        Play(1.5);
        Assert.Contains("bell", Heard);
    }
}
