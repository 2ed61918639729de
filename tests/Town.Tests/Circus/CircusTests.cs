/*
 * Plays through the days of the circus: its boxes ask for goods, full boxes pay coins and win
 * prizes, the last one starts the show, and a day later there are new boxes. The constructor
 * brings each test to level 8 with the boxes ready and adds the bare circus to the content. Some
 * tests click a box as a player would, others call CompleteTask directly. ComeBack leaves the game
 * and returns, while Clock.Advance only moves the time. The properties look things up anew at each
 * use, so they also hold after a ComeBack.
 */
using System.Text;

namespace Tervik.Town.Tests.Circus;

public class CircusTests : TownRun
{
    /// <summary>A circus for which nobody has written what it needs.</summary>
    const string Bare = """
        [
            { "type": "EntityData", "id": 9000, "components": [{ "type": "MapObject" }], "behaviour": { "type": "EntityCircus" } },
            { "addTo": "EntityDatabase", "folders": [{ "name": "Performers", "entries": ["bare"] }] }
        ]
        """;

    public CircusTests() : base(("zz/bare.json", Encoding.UTF8.GetBytes(Bare)))
    {
        Enter();
        // No feast comes in between.
        WindowBase.CanOpenGlobal += window => window is not (UILevelUpInterface or QuestsInterface);
        // Below level 8 the circus asks for nothing yet. The boxes come in the two seconds after
        // the level is raised, and the tests count on finding them.
        Assert.Empty(Circus.Tasks);
        Player.Current.level = 8;
        Play(2);
    }

    static EntityCircus Circus => PlayerEntities.Current.GetEntity<EntityCircus>()!;

    static EntityCircusNPC Performer => PlayerEntities.Current.GetEntity<EntityCircusNPC>()!;

    static UnitAppearance Lion => Circus.GetViewComponentsInChildren<UnitAppearance>()!.Single();

    [Fact]
    public void When_all_boxes_are_full_there_is_a_show_and_the_next_day_the_circus_needs_other_things()
    {
        // The boxes are clicked through their pixels on the screen, so the camera has to look at
        // the circus first.
        GameCamera.Instance.Show(Circus.ViewObjectWorldPosition, 0, true);
        Play(1);
        Assert.Equal(5, Circus.Tasks.Length);
        var (gems, stroll) = (Count("gem"), Performer.walkPath);
        foreach (var task in Circus.Tasks)
        {
            Assert.False(Lion.SceneObject.IsOn);
            GiveAll(task);
            // Counted after the goods were handed out, so that a rise can only come from filling
            // the box.
            var coins = Count("coin");
            Click(PixelOf(Circus.GetViewComponent<EntityCircusView>()!.GetBox(Array.IndexOf(Circus.Tasks, task))!.Transform.Position + new Vector3(0, 0.3f, 0)));
            Play(0.5);
            Assert.True(task.IsComplete);
            Assert.True(Count("coin") > coins);
        }
        Assert.True(Lion.SceneObject.IsOn);
        Assert.True(Count("gem") > gems);
        Assert.NotEqual(stroll, Performer.walkPath);
        var old = Circus.Tasks;
        Thing("circus").OnTap();
        Assert.Contains("The show is on! The circus needs new things tomorrow", TextsInSight());
        Assert.Equal("circus", Assert.Single(Circus.PushMessage()!).Key);
        // A minute later it is still the same day and the show goes on; 86400 seconds later five
        // empty boxes have taken its place.
        ComeBack(after: 60);
        Assert.True(Circus.IsAllComplete);
        ComeBack(after: 86400);
        Assert.Equal((5, 0), (Circus.Tasks.Length, Circus.TasksComplete));
    }

    [Fact]
    public void Goods_named_twice_are_paid_for_twice_and_missing_ones_are_offered_once()
    {
        var (task, wheat) = (Circus.Tasks[0], ItemDatabase.Instance["wheat"]!);
        // Two lines of 10 need 20 wheat and the player has 12. Each line alone could be paid, so
        // this only works out if the lines are added up: 8 are missing, one purchase brings them,
        // and none are left.
        task.Tasks = [new(wheat, 10), new(wheat, 10)];
        PlayerItems.Current.RemoveItem(wheat, Count("wheat"), null, DisplayType.Hidden);
        PlayerItems.Current.AddItem(new Item(wheat, 12), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Circus.CompleteTask(task, true, true);
        Play(0.5);
        Assert.False(task.IsComplete);
        Click("Buy");
        Play(0.5);
        Assert.Equal((true, 0), (task.IsComplete, Count("wheat")));
    }

    [Fact]
    public void A_box_is_filled_and_a_prize_won_only_once()
    {
        foreach (var task in Circus.Tasks.Take(3))
            Circus.CompleteTask(task, false, false);
        // Three of five boxes win the first of the two prizes, and the second needs more.
        Assert.Equal([true, false], Circus.Rewards.Select(reward => reward.IsComplete));
        var coins = Count("coin");
        Circus.CompleteTask(Circus.Tasks[0], false, true);
        Assert.Equal(coins, Count("coin"));
        ComeBack();
        Assert.Equal((3, 1), (Circus.TasksComplete, Circus.Rewards.Count(reward => reward.IsComplete)));
    }

    [Fact]
    public void New_boxes_of_a_new_day_are_not_taken_back_by_the_next_save()
    {
        FillAll();
        Clock.Advance(86400);
        // The tap after a day brings new boxes while the last save still knows the old, full ones.
        // The save that follows must keep the very same array, hence the check with Same.
        Assert.True(Circus.OnTap(true));
        var boxes = Circus.Tasks;
        Assert.Equal(0, Circus.TasksComplete);
        Player.Current.Save(forced: true);
        Assert.Same(boxes, Circus.Tasks);
        // But one day later.
        Clock.Advance(86400);
        Player.Current.Save(forced: true);
        // This time nobody taps and no box is full: the save alone notices that a day has passed.
        Assert.NotSame(boxes, Circus.Tasks);

        static void FillAll() => Array.ForEach(Circus.Tasks, task => Circus.CompleteTask(task, false, false));
    }

    [Fact]
    public void A_circus_without_boxes_says_so_and_does_no_harm()
    {
        var bare = (EntityCircus)EntityBase.Create(EntityDatabase.Instance["bare"], Vector3.Zero)!;
        Play(1);
        // With nothing to choose from, this reports an error instead of throwing. TakeErrors has
        // to fetch it.
        bare.Generate();
        Assert.Contains(TakeErrors(), error => error.Contains("bare has no boxes"));
        Assert.Equal("a circus needs \"rewardSettings\"", Assert.Single(bare.FindMistakes(bare.EntityData)));
        Assert.True(bare.OnTap(true));
        Assert.NotNull(bare.Serialize());
    }

    [Fact]
    public void A_saved_box_for_what_there_is_no_more_is_replaced_and_the_others_stay_full()
    {
        foreach (var task in Circus.Tasks.Skip(2))
            Circus.CompleteTask(task, false, false);
        // Box 0 asks for an item that the content doesn't know. Boxes 2 to 4 are full already, so
        // after loading they must still be full, while box 0 has to ask for something valid.
        Circus.Tasks[0].Tasks[0].id = 9999;
        ComeBack();
        Assert.All(TakeErrors(), error => Assert.Contains("Unknown item with ID 9999", error));
        Assert.Equal([false, false, true, true, true], Circus.Tasks.Select(task => task.IsComplete));
        Assert.All(Circus.Tasks, task => Assert.True(task.IsValid));
    }

    [Fact]
    public void The_juggler_asks_for_a_show_and_counts_the_boxes()
    {
        // New quests come after the feast.
        Player.OnLevelUpAnimationCall(Player.Current, 8);
        Play(2);
        Assert.Null(Asked());
        Click("Giver");
        Play(0.2);
        Assert.Equal("Fill the boxes of the circus 0/5", Asked());
        foreach (var task in Circus.Tasks)
        {
            Circus.CompleteTask(task, false, false);
            // After the last box the goal may already be gone from the list, so its text is
            // compared only while boxes are open.
            if (!Circus.IsAllComplete)
                Assert.Equal($"Fill the boxes of the circus {Circus.TasksComplete}/5", Asked());
        }
        Play(1);
        Assert.Null(Asked());

        static string? Asked() => QuestManager.Current.activeQuests.Where(quest => quest.OwnerQuest!.Name == "great-show").SelectMany(quest => quest.Active!.GetObjectives()).Select(goal => $"{goal.Text} {goal.Progress}/{goal.MaxProgress}").FirstOrDefault();
    }

    static void GiveAll(QuestInfo task)
    {
        foreach (var line in task.Tasks)
            PlayerItems.Current.AddItem(line, null, ProcessMethod.NoCheck, DisplayType.Hidden);
    }
}
