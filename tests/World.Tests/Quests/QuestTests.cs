/*
 * Plays quests from their offer to their reward, with saves and loads in between. A test gives
 * Open the lines of quests and their JSON files, moves things along with Give, and reads Running,
 * Progress, Told and the coins. A quest made by the helper Quest gathers 3 of an item, tells that
 * it is done and pays 10 coins, so the coins show how many were paid. Reopen needs the same lines
 * and files again, because Open builds its content from its arguments.
 */
namespace Tervik.World.Tests.Quests;

public class QuestTests : Hamlet
{
    /// <summary>
    /// With useQuestPending false a quest begins by itself; otherwise it waits for
    /// QuestPendingBegin.
    /// </summary>
    const string Line = """{ "quests": ["first", "second"], "useQuestPending": false }""";

    /// <summary>
    /// The first and the third both ask for carrots, so one gift of carrots moves both if they run
    /// together.
    /// </summary>
    static readonly (string, string)[] quests = [Known("first", "second", "third"), Quest("first", 1, "carrot"), Quest("second", 2, "wheat"), Quest("third", 3, "carrot")];

    /// <summary>
    /// The query is evaluated anew at each use, so it shows the quests of the moment, also after
    /// Reopen.
    /// </summary>
    static IEnumerable<string> Running => QuestManager.Current.activeQuests.Select(order => order.OwnerQuest!.Name);

    /// <summary>
    /// Takes the quest that is first in the list and fails when none is running.
    /// </summary>
    static QuestActions Step => QuestManager.Current.activeQuests[0].Active!;

    static string Progress => string.Join(", ", Step.GetObjectives().Select(goal => $"{goal.Text} {goal.Progress}/{goal.MaxProgress}"));

    [Fact]
    public void Quests_follow_each_other_and_pay()
    {
        Open(Line, quests);
        Assert.Equal(["first"], Running);
        Give(Carrot, 2);
        Assert.Equal(0, Count(Coin));
        // The third carrot reaches the default Count of 3. Within this one call the step
        // completes, the Tell stage speaks, the coins are paid and the second quest begins.
        Give(Carrot, 1);
        Assert.Equal(["first done"], Told);
        Assert.Equal(10, Count(Coin));
        Assert.Equal(["second"], Running);
        Give(Wheat, 3);
        Assert.Equal(20, Count(Coin));
        Assert.Empty(Running);
    }

    [Fact]
    public void A_quest_goes_on_where_it_was_saved_and_what_is_done_stays_done()
    {
        Open(Line, quests);
        Give(Carrot, 3);
        Give(Wheat, 2);
        Reopen(Line, quests);
        Assert.Equal(["second"], Running);
        Assert.Equal("wheat 2/3", Progress);
        // Still 10: the first quest is neither played nor paid again after the load.
        Assert.Equal(10, Count(Coin));
    }

    [Fact]
    public void A_quest_that_waits_for_its_turn_after_a_load_keeps_its_progress_through_every_save()
    {
        // When places are short the later line gets one, so "second" will run and "first" will
        // wait.
        const string Greedy = """{ "key": "b", "quests": ["first"], "useQuestPending": false }, { "key": "a", "quests": ["second"], "useQuestPending": false }""";
        Open(Greedy, quests);
        Give(Carrot, 2);
        // With the new limit only one of them may begin.
        MostQuests = 1;
        // One round is not enough: from the second on, the save is written by a game in which the
        // first quest never ran, and its progress has to survive that too.
        for (var saves = 0; saves < 3; saves++)
        {
            Reopen(Greedy, quests);
            Assert.Equal(["second"], Running);
        }
        MostQuests = 3;
        Reopen(Greedy, quests);
        // Back at a limit of 3 both run again, and the 2 carrots from before the first save are
        // still counted.
        Assert.Contains("carrot 2/3", QuestManager.Current.activeQuests.Select(order => order.Active!.GetObjectives()[0]).Select(goal => $"{goal.Text} {goal.Progress}/{goal.MaxProgress}"));
    }

    [Fact]
    public void A_running_quest_keeps_its_place_after_a_load_when_others_wait_for_one()
    {
        const string Lines = """{ "key": "a", "quests": ["first"], "useQuestPending": false }, { "key": "b", "quests": ["second"], "useQuestPending": false }""";
        (string, string)[] later = [quests[0], quests[1], Quest("second", 2, "wheat", "\"level\": 2,"), quests[3]];
        // With one place, "first" takes it, since "second" needs level 2.
        MostQuests = 1;
        Open(Lines, later);
        Give(Carrot, 2);
        // Brings level 2, so "second" could now begin, and as the later line it would be preferred
        // if the load handed out the place afresh.
        Give(Exp, 100);
        Reopen(Lines, later);
        Assert.Equal(["first"], Running);
        // 2 saved and 1 new carrot make 3; the quest ends and frees the place.
        Give(Carrot, 1);
        Assert.Equal(["second"], Running);
    }

    [Fact]
    public void A_quest_of_which_nothing_is_left_to_do_after_a_load_is_paid()
    {
        const string Single = """{ "quests": ["second"], "useQuestPending": false }""";
        Open(Single, quests);
        // Without the quest noticing.
        ((Gather)Step.logic[0]).Obj!.Gathered = 3;
        // 60 wheat is past the 50 at which Gather gives up. After the load the goal is both met
        // and hopeless, and being met has to win.
        Inventory.GetItemForced(Wheat).Count = 60;
        Reopen(Single, quests);
        Assert.Equal(["second done"], Told);
        Assert.Equal(10, Count(Coin));
    }

    [Fact]
    public void A_quest_that_became_impossible_while_the_game_was_closed_is_not_paid()
    {
        Open(Line, quests);
        // 60 carrots make ShouldAbandon true while 0 of 3 are gathered, so the load drops the
        // quest without pay and the next one begins.
        Inventory.GetItemForced(Carrot).Count = 60;
        Reopen(Line, quests);
        Assert.Equal(["second"], Running);
        Assert.Equal(0, Count(Coin));
    }

    [Fact]
    public void A_goal_stays_the_same_when_the_player_has_reached_another_level()
    {
        const string Single = """{ "quests": ["growing"], "useQuestPending": false }""";
        (string, string)[] growing = [Known("growing"), ("growing", """
            { "type": "QuestData", "id": 1, "order": { "acts": [{ "stages": [{ "type": "Gather", "objectives": [{ "item": "carrot" }, { "item": "wheat", "count": 9, "level": 2 }] }] }] } }
            """)];
        Open(Single, growing);
        // At level 1 the carrot goal applies. At level 2 the wheat goal would, but the load must
        // keep the goal that was already begun.
        Give(Carrot, 2);
        Give(Exp, 100);
        Reopen(Single, growing);
        Assert.Equal((2, "carrot 2/3"), (Player.Current.level, Progress));
    }

    [Fact]
    public void What_nobody_can_do_is_passed_over()
    {
        Open("", quests);
        // No line runs yet, so these carrots count for nobody; they merely fill the barn beyond
        // 50.
        Give(Carrot, 60);
        Reopen(Line, quests);
        Assert.Equal(["second"], Running);
        // A quest passed over counts as complete, which lets the line go on, but it pays nothing.
        Assert.True(QuestManager.Current.IsComplete(QuestDatabase.Instance["first"]));
        Assert.Equal(0, Count(Coin));
    }

    [Fact]
    public void A_quest_whose_steps_can_not_be_written_is_still_there_after_a_load()
    {
        // This line leaves useQuestPending out, so the quest has to be accepted once.
        const string Asking = """{ "quests": ["first"] }""";
        Open(Asking, quests);
        QuestManager.Current.QuestPendingBegin();
        ((Gather)Step.logic[0]).Obj = new Unwritable();
        Reopen(Asking, quests);
        Assert.Contains("Unknown error!", TakeErrors());
        // The failed write costs the steps but not the quest: it runs after the load without being
        // accepted again.
        Assert.Equal(["first"], Running);
    }

    [Fact]
    public void Two_players_of_a_quest_do_not_share_its_progress()
    {
        Open("""{ "quests": ["first"], "useQuestPending": false }, { "key": "again", "quests": ["first"], "useQuestPending": false }""", quests);
        // Two lines may run the same quest at once.
        Assert.Equal(2, Running.Count());
        Give(Carrot, 1);
        Assert.Equal("carrot 1/3", Progress);
        // The order in the database stays at 0, so a running quest works on its own copy. Shared
        // progress would also count one carrot twice.
        Assert.Equal(0, ((Gather)QuestDatabase.Instance["first"]!.Order!.Acts[0].logic[0]).Obj!.Gathered);
    }

    [Fact]
    public void The_player_accepts_a_quest_before_it_begins()
    {
        var waiting = new List<string>();
        Open("""{ "quests": ["first", "second"], "maxActive": 2 }""", quests);
        // Attached after Open, when "first" was already pending, so the list hears of "second"
        // alone.
        QuestManager.OnQuestPending += quest => waiting.Add(quest.Name);
        Assert.Empty(Running);
        Assert.Equal("first", QuestManager.Current.QuestPending!.Name);
        Assert.True(QuestManager.Current.QuestPendingBegin());
        Assert.Equal(["first"], Running);
        // Accepting the first quest puts the next one up for acceptance. It stays queued and does
        // not run, although maxActive would allow two.
        Assert.Equal(["second"], waiting);
        Assert.Equal(["second"], QuestManager.Current.questsQueued.Select(quest => quest.Name));
    }

    [Fact]
    public void A_quest_waits_for_its_level_and_for_those_before_it()
    {
        Open("""{ "quests": ["late", "after"], "useQuestPending": false, "maxActive": 2 }""",
            Known("late", "after"), Quest("late", 1, "carrot", "\"level\": 2,"), Quest("after", 2, "wheat", "\"requiredQuests\": [\"late\"],"));
        // Neither may begin: "late" needs level 2, and "after" needs "late", even though there is
        // room for both.
        Assert.Empty(Running);
        Give(Exp, 100);
        // The test makes the level-up call itself before it looks for the quest.
        Player.OnLevelUpAnimationCall(Player.Current, 2);
        Assert.Equal(["late"], Running);
        Give(Carrot, 3);
        Assert.Equal(["after"], Running);
    }

    [Fact]
    public void New_quests_of_a_line_come_at_intervals()
    {
        const string Slow = """{ "quests": ["first", "second"], "useQuestPending": false, "maxActive": 2, "timeout": 60 }""";
        Open(Slow, quests);
        // 58 seconds stay below the timeout of 60, and 4 more pass it, so the second quest joins
        // while the first still runs.
        Play(58);
        Assert.Equal(["first"], Running);
        Play(4);
        Assert.Equal(["first", "second"], Running);
        Reopen(Slow, quests);
        // Quests that were already running come back together, without waiting for the interval
        // again.
        Assert.Equal(2, Running.Count());
    }

    [Fact]
    public void All_lines_together_keep_to_the_limit_except_those_that_do_not_count()
    {
        const string Lines = """
            { "key": "a", "quests": ["first"], "useQuestPending": false }, { "key": "b", "quests": ["second"], "useQuestPending": false },
            { "key": "c", "quests": ["third"], "useQuestPending": false, "ignoreCommonMaxCount": true }
            """;
        MostQuests = 1;
        Open(Lines, quests);
        // The line that ignores the limit runs besides the one place, which goes to "second" as
        // the later of the other two; "first" waits.
        Assert.Equal(["third", "second"], Running);
    }

    [Fact]
    public void A_claimed_reward_is_given_once_and_experience_without_a_number_fills_the_level()
    {
        Open("""{ "quests": ["gift"], "useQuestPending": false }""", Known("gift"), ("gift", """
            {
              "type": "QuestData", "id": 1, "reward": [{ "item": "exp", "count": 0 }, { "item": "coin", "count": 10 }],
              "order": { "acts": [{ "stages": [{ "type": "Gather", "objectives": [{ "item": "carrot" }] }, { "type": "Claim" }, { "type": "Pause" }] }] }
            }
            """));
        var order = QuestManager.Current.activeQuests[0];
        var rewards = new List<Item>();
        // The reward can not be taken before the Claim stage has put it up.
        Assert.False(QuestManager.Current.GetReward(order, rewards));
        // 40 of the 100 experience for level 1 are there, so the reward without a number will come
        // to 60.
        Give(Exp, 40);
        Give(Carrot, 3);
        Assert.Equal([order], QuestManager.Current.GetRewardsPending());
        // The second call also returns true but adds nothing, as the 10 coins below show.
        Assert.True(QuestManager.Current.GetReward(order, rewards) && QuestManager.Current.GetReward(order, null));
        Assert.Equal((2, 10), (Player.Current.level, Count(Coin)));
        Assert.Equal([60.0, 10], rewards.Select(item => item.Count));
        // Ending the quest must not pay a reward that was already claimed.
        order.Stop();
        Assert.Equal(10, Count(Coin));
    }

    [Fact]
    public void An_abandoned_quest_pays_nothing_and_makes_room()
    {
        Open("""{ "quests": ["hopeless", "second"], "useQuestPending": false }""", Known("hopeless", "second"), Quest("second", 2, "wheat"), ("hopeless", """
            { "type": "QuestData", "id": 1, "reward": [{ "item": "coin", "count": 10 }], "order": { "acts": [{ "stages": [{ "type": "Wait" }, { "type": "Abandon" }] }] } }
            """));
        Assert.Equal(["hopeless"], Running);
        // Enough frames for the Wait stage to pass and the Abandon stage to be reached.
        Frames(12);
        Assert.Equal(["second"], Running);
        // The 10 coins of the abandoned quest are not paid, yet its line moves on.
        Assert.Equal(0, Count(Coin));
    }

    [Fact]
    public void A_quest_that_is_abandoned_as_it_begins_is_not_played()
    {
        Open("""{ "quests": ["stillborn", "second"], "useQuestPending": false }""", Known("stillborn", "second"), Quest("second", 2, "wheat"), ("stillborn", """
            { "type": "QuestData", "id": 1, "order": { "acts": [{ "stages": [{ "type": "Tell", "text": "once upon a time" }, { "type": "Stillborn" }] }] } }
            """));
        Assert.Equal(["second"], Running);
        // Stillborn is the second stage but gives up in OnQuestBegin, which comes before the first
        // stage is played, so the text is not told.
        Assert.Empty(Told);
    }

    [Fact]
    public void Several_objectives_can_run_side_by_side_and_one_can_be_skipped()
    {
        Open("""{ "quests": ["both"], "useQuestPending": false }""", Known("both"), ("both", """
            {
              "type": "QuestData", "id": 1,
              "order": { "acts": [{ "stages": [{ "type": "Parallel", "stages": [
                { "type": "Gather", "objectives": [{ "item": "carrot" }] }, { "type": "Gather", "objectives": [{ "item": "wheat" }, { "item": "wheat", "count": 9, "level": 5 }] }
              ] }] }] }
            }
            """));
        Give(Carrot, 3);
        // The finished half stays in the list, and the step goes on until the wheat is done too.
        // At level 1 the wheat goal is 3, not the 9 meant for level 5.
        Assert.Equal("carrot 3/3, wheat 0/3", Progress);
        // Skipping the last open objective completes the step and with it the quest.
        Step.GetObjectives()[1].Skip();
        Assert.Empty(Running);
        // Nobody counts any more.
        Give(Carrot, 1);
    }

    [Fact]
    public void What_was_skipped_stays_skipped_when_its_turn_comes_after_a_load()
    {
        const string Single = """{ "quests": ["two"], "useQuestPending": false }""";
        (string, string)[] two = [Known("two"), ("two", """
            {
              "type": "QuestData", "id": 1,
              "order": { "acts": [{ "stages": [{ "type": "Gather", "objectives": [{ "item": "carrot" }] }, { "type": "Gather", "objectives": [{ "item": "wheat" }] }] }] }
            }
            """)];
        Open(Single, two);
        // Index 1 belongs to the later stage, which has not begun; the carrots are still being
        // gathered.
        Step.GetObjectives()[1].Skip();
        Reopen(Single, two);
        // Completes the first stage. The skip was saved, so the wheat is not asked for and the
        // quest ends.
        Give(Carrot, 3);
        Assert.Empty(Running);
    }

    [Fact]
    public void A_goal_follows_the_level_that_the_step_names()
    {
        Open("""{ "quests": ["fixed"], "useQuestPending": false }""", Known("fixed"), ("fixed", """
            {
              "type": "QuestData", "id": 1,
              "order": { "acts": [{ "levelFixed": 7, "stages": [{ "type": "Gather", "objectives": [{ "item": "wheat" }, { "item": "wheat", "count": 9, "level": 5 }, { "item": "wheat", "count": 20, "level": 10 }] }] }] }
            }
            """));
        // The player is at level 1, but levelFixed is 7: the goal for level 5 is the highest that
        // does not exceed it, so 9 are asked for and not 3 or 20.
        Assert.Equal("wheat 0/9", Progress);
    }

    [Fact]
    public void A_feature_opens_when_its_quests_are_done_and_begun()
    {
        Open(Line, quests);
        // Quests are named by id here: 1 has to be complete and 2 begun.
        var (condition, opened) = (new UnlockConditionQuests { QuestsComplete = [1], QuestsStarted = [2] }, 0);
        condition.OnUnlocked += () => opened++;
        Assert.False(condition.Init(Player.Current));
        // Ends the first quest and begins the second in one go, so both conditions come true, and
        // the event may be raised once and not twice.
        Give(Carrot, 3);
        Assert.Equal(1, opened);
        Assert.True(condition.IsUnlocked(false));
    }

    /// <summary>
    /// The price shrinks with the part still to do: 3 of 5 left at a price of 3 is 1.8, charged as
    /// 2. It stops at 1, also when nothing is left or the maximum is 0.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 3, 3)]
    [InlineData(2, 5, 3, 2)]
    [InlineData(5, 5, 3, 1)]
    [InlineData(0, 0, 3, 1)]
    public void What_is_left_of_an_objective_costs_its_part(double progress, double max, int price, int cost) =>
        Assert.Equal(cost, new QuestActions.Objective(null!, "", progress, max).ScalePrice(price));

    /// <summary>
    /// Takes the place of the empty QuestDatabase in Hamlet, because it has the same path.
    /// </summary>
    static (string, string) Known(params string[] names) =>
        ("QuestDatabase", $$"""{ "type": "QuestDatabase", "entries": [{{string.Join(", ", names.Select(name => $"\"{name}\""))}}] }""");

    /// <summary>
    /// What is passed as more stands before "reward" and has to end with a comma, as in "\"level\":
    /// 2,".
    /// </summary>
    static (string, string) Quest(string name, int id, string item, string more = "") => (name, $$"""
        {
          "type": "QuestData", "id": {{id}}, {{more}} "reward": [{ "item": "coin", "count": 10 }],
          "order": { "acts": [{ "name": "Gather", "stages": [{ "type": "Gather", "objectives": [{ "item": "{{item}}" }] }, { "type": "Tell", "text": "{{name}} done" }] }] }
        }
        """);

    sealed class Unwritable : Gather.Goal
    {
        /// <summary>
        /// Makes the save of a running quest fail in the middle of writing its steps.
        /// </summary>
        public override JsonObject? Serialize() => throw new InvalidOperationException("torn");
    }

    /// <summary>Finds out that it is impossible when its quest begins.</summary>
    sealed class Stillborn : QuestLogic
    {
        public override QuestActions.Objective? GetObjectivesInfo() => null;

        public override void Show() { }

        protected override void OnStart() { }

        /// <summary>
        /// Begin of the quest, not of this stage: it is called even while an earlier stage has yet
        /// to play.
        /// </summary>
        protected override void OnQuestBegin() => Abandon();
    }

    /// <summary>Puts the reward up and waits for nobody.</summary>
    sealed class Claim : TutorialAction
    {
        protected override void Begin()
        {
            // The reward is put up before Complete, so it is already pending when the next stage
            // begins. Root has to be a QuestActions, so this stage works inside a quest alone.
            QuestManager.Current.PutReward(((QuestActions)Root).Orders);
            Complete();
        }
    }
}
