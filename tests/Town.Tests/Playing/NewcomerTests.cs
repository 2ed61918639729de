/*
 * Plays whole stretches of the game with a Newcomer of a fixed seed and then checks the diary, the
 * errors and the state of the town. Much of the checking happens on the way: PlayUntil and Oblige
 * throw at a dead end, and Leave throws if belongings are missing after a restart. Deeds are
 * compared as text, so rewording one in Newcomer means changing it here too. The players work on
 * static state such as Chance.Source and Player.Current, so each is disposed of before the next
 * begins.
 */
namespace Tervik.Town.Tests.Playing;

public class NewcomerTests
{
    [Fact]
    public void Somebody_who_sees_the_town_for_the_first_time_reaches_level_3()
    {
        using var player = new Newcomer(seed: 1);
        player.PlayTo(3);
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }

    [Fact]
    public void People_in_the_street_are_served_also_by_somebody_who_can_not_sit_still()
    {
        // Leaves after about one deed in ten instead of one in fifty, so that saving and loading
        // is tried at many moments. The last assertion makes sure that it really happened, at
        // least six times.
        using var player = new Newcomer(seed: 3, restless: 0.1);
        player.PlayTo(6);
        Assert.Empty(player.TakeErrors());
        var deeds = player.Diary.Pages.Values.SelectMany(page => page.Deeds).ToList();
        Assert.True(deeds.Count(deed => deed.StartsWith("serves")) > 5, $"{player.Diary}");
        Assert.True(player.Diary.Pages.Values.Sum(page => page.Restarts) > 5);
    }

    [Fact]
    public void Five_idle_errands_keep_nobody_from_getting_the_mine_going()
    {
        using var player = new Newcomer(seed: 1);
        string[] errands = ["harvest-pride", "bakers-secret", "village-feast", "hall-of-fame", "pride-of-the-town"];
        // Begun directly, without anybody having offered them, so that all five are open from the
        // start.
        Assert.All(errands, errand => QuestManager.Current.QuestBegin(QuestDatabase.Instance[errand]));
        Player.Current.level = 11;
        foreach (var (item, count) in new[] { ("coin", 2000), ("plank", 10), ("brick", 10) })
            PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], count), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        EntityBase.Create(EntityDatabase.Instance["smithy"], new(6, 0, 6), 0, PlayerEntities.Current);
        // From the first ore to tools for the next.
        player.PlayUntil(() => player.Diary.Pages.Values.SelectMany(page => page.Deeds).SkipWhile(deed => deed != "makes pickaxe").Contains("digs") || Player.Current.level > 12);
        // Tells the two ways out of PlayUntil apart: whoever passes level 12 without digging again
        // ends up at 13 and fails here.
        Assert.InRange(Player.Current.level, 11, 12);
        Assert.All(errands, errand => Assert.True(QuestManager.Current.IsPlaying(QuestDatabase.Instance[errand]), errand));
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }

    [Fact]
    public void Whoever_builds_digs_and_makes_what_they_ask_for_is_paid_by_all_below_the_mountain()
    {
        using var player = new Newcomer(seed: 1);
        // Read only after the player exists, because its constructor is what starts the game.
        var quests = Array.ConvertAll(QuestManager.Current.QuestGroups.Single(line => line.Key == "mountain").Quests, quest => quest.Name);
        // Runs one after the other in the same town; Oblige returns only once its quest is
        // complete.
        Array.ForEach(quests, player.Oblige);
        var deeds = player.Diary.Pages.Values.SelectMany(page => page.Deeds).ToHashSet();
        Assert.All(quests, quest => Assert.Contains($"answers \"{quest.Localize()}\"", deeds));
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }

    [Fact]
    public void The_same_seed_plays_the_same_game_twice()
    {
        // The diary alone could match by luck, so the state of chance and the number of frames are
        // compared as well. Anything static that the first run leaves behind and that changes the
        // second shows up here.
        Assert.Equal(Play(), Play());

        static (string, float, long) Play()
        {
            using var player = new Newcomer(seed: 1);
            player.PlayTo(2);
            return ($"{player.Diary}", Chance.Value, Time.Frame);
        }
    }

    [Fact]
    public void Somebody_trades_delivers_and_fills_the_circus_on_his_way_to_level_12()
    {
        using var player = new Newcomer(seed: 2);
        player.PlayTo(12);
        Assert.Empty(player.TakeErrors());
        var deeds = player.Diary.Pages.Values.SelectMany(page => page.Deeds).ToHashSet();
        // The first set is the required part: other deeds may occur, but none of these five may be
        // missing.
        Assert.Superset(new HashSet<string> { "sells", "gets coins from the trader", "sends an order", "unloads the wagon", "fills a box of the circus" }, deeds);
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
