/*
 * Drives quests from their beginning to their reward in a running town, with four small quests of
 * its own added to the shipped ones. A test begins a quest with Begin, BeginAlone or Resume, which
 * put the running order into a shared static field; Asked and Goal then read the active step from
 * that field. Helpers such as Give, Work and Serve do what the quest wants, mostly by calling the
 * game's objects and not by tapping. After ComeBack the game has been loaded anew, so Resume has
 * to fetch the order again before Asked or Goal are used.
 */
using System.Text;

namespace Tervik.Town.Tests.Quests;

/// <summary>Every kind of thing that people ask for: it counts, is remembered when the game is closed in its midst, and ends the quest.</summary>
public class ErrandTests : TownRun
{
    /// <summary>A quest whose first step has a reward of its own.</summary>
    const string TwoBaskets = """
        [
          {
            "type": "QuestData", "id": 549, "reward": ["1 coin"],
            "order": { "acts": [
              { "stages": [{ "type": "Collect", "item": "1 carrot" }, { "type": "QuestActionPutReward", "collectMode": "autoComplete" }] },
              { "stages": [{ "type": "Collect", "questKind": "bring", "item": "3 nail" }, { "type": "QuestActionPutReward" }] }
            ] }
          },
          { "addTo": "QuestDatabase", "folders": [{ "name": "Baskets", "entries": ["two-baskets", "bricks"] }] }
        ]
        """;

    /// <summary>Something to be made, and then something else.</summary>
    const string BakeFirst = """
        [
          {
            "type": "QuestData", "id": 547,
            "order": { "acts": [
              { "stages": [{ "type": "UseRecipe", "item": "bread", "count": 1 }] },
              { "stages": [{ "type": "Collect", "item": "3 nail" }, { "type": "QuestActionPutReward" }] }
            ] }
          },
          { "addTo": "QuestDatabase", "folders": [{ "name": "Baking", "entries": ["bake-first", "choice"] }] }
        ]
        """;

    /// <summary>
    /// One carrot earns two bricks without anybody pressing a button, which lets a test see what
    /// happens to such a reward when the barn is full.
    /// </summary>
    const string Bricks = """
        {
          "type": "QuestData", "id": 548, "reward": ["2 brick"],
          "order": { "acts": [{ "stages": [{ "type": "Collect", "item": "1 carrot" }, { "type": "QuestActionPutReward", "collectMode": "autoComplete" }] }] }
        }
        """;

    /// <summary>
    /// Either the carrot or the nails will do. The test gives the nails, the second of the two, so
    /// a quest that looked at the first alone would fail.
    /// </summary>
    const string Choice = """
        {
          "type": "QuestData", "id": 546,
          "order": { "acts": [{ "stages": [
            { "type": "Parallel", "anyIsFine": true, "stages": [{ "type": "Collect", "item": "1 carrot" }, { "type": "Collect", "item": "3 nail" }] },
            { "type": "QuestActionPutReward", "collectMode": "autoComplete" }
          ] }] }
        }
        """;

    /// <summary>
    /// One step towards the quest of that name. A deed runs once before the game is closed and up
    /// to 20 times after it, so it must be repeatable and has to look up its objects afresh, as
    /// those from before the load are gone. The keys are also the cases of the theory: a new entry
    /// is a new test.
    /// </summary>
    static readonly Dictionary<string, Action<ErrandTests>> deeds = new()
    {
        ["clean-sweep"] = _ => QuestLogicClearGarbage_Objective.Clickable[0].Destroy(isClearing: false, removeViewObject: true),
        ["hen-party"] = _ => Work(PlayerEntities.Current.GetEntities(EntityDatabase.Instance["laying-hen"])[0]),
        ["busy-ovens"] = _ => Work(Bakery),
        ["rent-day"] = _ => Give("coin", 60),
        ["new-horizons"] = _ => Goal<QuestLogicBuyArea>().Target!.Unlocked = true,
        ["room-for-more"] = _ => Enlarge(),
        ["open-door"] = _ => Serve(),
        ["lucky-clover"] = _ => CollectWithLuck(),
        ["word-gets-round"] = _ => Deliver(),
        ["old-trunks"] = _ => ClearTrunk(),
        ["one-by-one"] = _ => Serve(),
        ["odds-and-ends"] = _ => Give(Goal<QuestLogicGetDrop>().Obj!.Target.Name, 2),
    };

    public static TheoryData<string> Errands => [.. deeds.Keys];

    /// <summary>
    /// Belongs to the load in which Resume fetched it. Being static, it also outlives a test, so a
    /// test has to begin its own quest before it reads this.
    /// </summary>
    static QuestActionsOrder? order;

    /// <summary>
    /// The extra quests go to the base class as pairs of file name and bytes, before the town is
    /// entered. Level 8 is set by hand, and the windows that follow within two seconds are closed
    /// so that they don't get in the way of a test.
    /// </summary>
    public ErrandTests() : base(("two-baskets.json", Encoding.UTF8.GetBytes(TwoBaskets)), ("bricks.json", Encoding.UTF8.GetBytes(Bricks)), ("bake-first.json", Encoding.UTF8.GetBytes(BakeFirst)), ("choice.json", Encoding.UTF8.GetBytes(Choice)))
    {
        Enter();
        Player.Current.level = 8;
        Play(2);
        GUIManager.CloseAllWindows(forced: true);
    }

    [Theory]
    [MemberData(nameof(Errands))]
    public void Whatever_is_asked_for_counts_and_is_remembered(string errand)
    {
        Begin(errand);
        Assert.Equal(0, Asked.Progress);
        deeds[errand](this);
        Play(0.2);
        var done = Asked.Progress;
        // The lower bound rules out a deed that counted for nothing; the upper one allows a quest
        // that a single deed fulfils.
        Assert.InRange(done, 0.1, Asked.MaxProgress);

        ComeBack();
        // Other quests may go on first.
        Resume(errand);
        Assert.Equal(done, Asked.Progress);
        for (var i = 0; i < 20 && !Asked.IsComplete; i++)
        {
            deeds[errand](this);
            Play(1.2);
        }
        Assert.True(Asked.IsComplete);
        Play(3);
        // Three seconds later the quest may have moved on to a different degree, so any one of the
        // three signs of an end is enough.
        Assert.True(Asked.Owner.IsComplete || order!.IsComplete || QuestManager.Current.IsComplete(QuestDatabase.Instance[errand]));
    }

    [Fact]
    public void What_the_player_does_before_he_has_the_level_for_a_goal_does_not_count()
    {
        ((QuestLogicClearGarbage)QuestDatabase.Instance["clean-sweep"]!.Order!.Acts[0].logic[0]).FirstObjectvie.Level = 9;
        // The constructor left the player at level 8, one short of the 9 that the goal now asks
        // for. The same deed is done on both sides of that border, and the one before it must not
        // be credited later.
        Begin("clean-sweep");
        deeds["clean-sweep"](this);
        Player.Current.level = 9;
        Play(1);
        Assert.Equal(0, Asked.Progress);
        deeds["clean-sweep"](this);
        Assert.Equal(1, Asked.Progress);
    }

    [Fact]
    public void What_was_done_before_its_turn_ends_a_quest_with_its_reward()
    {
        Begin("room-for-more");
        // The goal is one that the player may reach on his own, and then it can't be done again.
        var goal = Goal<QuestLogicExtendStorage>();
        Enlarge();
        Assert.True(goal.IsMet());
        Play(3);
        // Either the reward is still waiting to be taken or the order has ended already. If
        // neither holds, null is appended in its place and the order isn't found.
        Assert.Contains(order, QuestManager.Current.GetRewardsPending().Append(order!.IsComplete ? order : null));
    }

    [Fact]
    public void Any_new_land_will_do()
    {
        Begin("new-horizons");
        var goal = Goal<QuestLogicBuyArea>();
        // Leaves out the land that the goal names, since the point is that another one counts too.
        var other = AreaManager.Instance.Areas.Last(area => area.EnabledForOpen && area != goal.Target);
        Give("coin", 10000);
        // The first call pays and starts the clearing, and the second one, after the clock has
        // passed the time for it, opens the land.
        other.DoUnlock();
        Clock.Advance(other.UnlockTime);
        Play(1);
        other.DoUnlock();
        Assert.True(goal.IsMet());
    }

    [Theory]
    [InlineData("quits")]
    [InlineData("visits")]
    public void Land_counts_that_was_cleared_while_the_player_was_away(string how)
    {
        Give("coin", 10000);
        // The first land takes no time.
        AreaManager.Instance.Areas.First(area => area.EnabledForOpen).DoUnlock();
        BeginAlone("new-horizons");
        // A new level that is still being shown would wake the quests early.
        Play(10);
        GUIManager.CloseAllWindows(forced: true);
        var other = AreaManager.Instance.Areas.Last(area => area.EnabledForOpen && area != Goal<QuestLogicBuyArea>().Target);
        other.DoUnlock();
        Assert.True(other.IsClearing);
        // The number still means the same land after a load, while the area object belongs to the
        // town that was left.
        var index = other.Index;
        // One second more than the clearing needs, so it ends while the player is away.
        Leave(how, other.UnlockTimeCashed + 1);
        Assert.True(AreaManager.GetUnlocked(index));
        // Asks the manager anew, because the order held since the beginning may be from before the
        // load.
        Assert.True(QuestManager.Current.GetActive(QuestDatabase.Instance["new-horizons"])!.Active!.IsComplete());
    }

    [Fact]
    public void Whoever_spends_what_was_asked_for_while_the_reward_is_shown_gets_it_later()
    {
        Begin("winter-store");
        var goal = Goal<QuestLogicCollect>().Item;
        Give(goal.Name, goal.Count);
        // Waits up to 50 * 0.2 = 10 s for the window that offers the reward; the goods must vanish
        // while it is open.
        for (var i = 0; i < 50 && !GUIManager.IsWindowOpened<QuestsInterface>(); i++)
            Play(0.2);
        Assert.True(GUIManager.IsWindowOpened<QuestsInterface>());
        PlayerItems.Current.RemoveItem(new Item(goal), null, DisplayType.Hidden);
        var claimed = new List<QuestData>();
        // Notes claims of this quest alone, so that others which end meanwhile don't disturb the
        // count.
        QuestManager.OnQuestClaimed += (quest, _) => claimed.AddRange(quest == order!.OwnerQuest ? [quest!] : []);
        GUIManager.CloseAllWindows(forced: true);
        Play(8);
        Assert.Empty(claimed);
        Give(goal.Name, goal.Count);
        for (var i = 0; i < 20 && claimed.Count == 0; i++)
        {
            Play(1);
            GUIManager.CloseAllWindows(forced: true);
        }
        // Comparing the whole list also catches a reward that is paid twice.
        Assert.Equal([order!.OwnerQuest!], claimed);
    }

    [Fact]
    public void What_is_to_be_brought_is_taken_for_its_own_reward_only()
    {
        Begin("two-baskets");
        Give("nail", 3);
        Give("carrot", 1);
        Play(8);
        // The carrot ends the first step by itself. The nails for the second are in the barn by
        // then, yet they must stay there until that step's own reward is claimed.
        Assert.Same(order!.Acts[1], order.Active);
        Assert.Equal(3, Count("nail"));
        Assert.True(QuestManager.Current.GetReward(order, null));
        Assert.Equal(0, Count("nail"));
    }

    [Theory]
    [InlineData("stays")]
    [InlineData("quits")]
    [InlineData("visits")]
    public void Odds_and_ends_are_handed_in_once_and_with_their_reward_whatever_follows(string then)
    {
        BeginAlone("odds-and-ends");
        var asked = Goal<QuestLogicGetDrop>().Obj!.Target;
        var (name, count) = (asked.Name, asked.Count);
        // Twice what is asked for, so that a second handing-in would be possible and would show in
        // the count.
        Give(name, 2 * count);
        Play(2);
        var (coins, held) = (Count("coin"), Count(name));
        // A whole click takes longer than the quest waits for the next window.
        UIProbe.Find("Take")!.Get<Button>()!.Clicked.Raise();
        // A single frame, so that the other window opens while the quest is still between the
        // click and its end.
        Frames(1, 1 / 60f);
        UIFriendsInterface.Show();
        Frames(60, 1 / 60f);
        // Makes sure that the player really leaves in the middle; a quest that had ended already
        // would prove nothing.
        Assert.True(QuestManager.Current.IsPlaying(order!.OwnerQuest));
        Leave(then, 0);
        Assert.True(QuestManager.Current.IsComplete(QuestDatabase.Instance["odds-and-ends"]));
        // The goods are paid for by the piece on top of a fixed sum: a count of 4 would bring 180
        // + 15 * 4 = 240 coins. Just one count is gone from the barn.
        Assert.Equal((coins + 180 + 15 * count, held - count), (Count("coin"), Count(name)));
    }

    [Fact]
    public void A_reward_that_comes_by_itself_does_so_as_soon_as_there_is_room()
    {
        var full = PlayerItems.Current.GetStorage("barn").Size.Value;
        // As much flour as the barn can hold, whatever else lies in it, leaves no room for bricks.
        Give("flour", full);
        Begin("bricks");
        var bricks = Count("brick");
        Give("carrot", 1);
        Play(5);
        Assert.Equal(bricks, Count("brick"));
        PlayerItems.Current.RemoveItem(new Item(ItemDatabase.Instance["flour"], full), null, DisplayType.Hidden);
        Play(5);
        Assert.Equal(bricks + 2, Count("brick"));
    }

    [Fact]
    public void One_of_several_things_is_enough_where_the_player_has_the_choice()
    {
        Begin("choice");
        Play(2);
        Assert.False(order!.IsComplete);
        Give("nail", 3);
        Play(2);
        Assert.True(order.IsComplete);
    }

    [Fact]
    public void A_deed_counts_though_its_reward_was_taken()
    {
        Begin("hall-of-fame");
        var deed = AchievementManager.Current.Achivements[0];
        Assert.True(deed.SubmitProgress(deed.maxProgress));
        AchievementManager.Current.Notification(Player.Current);
        deed.GetReward();
        // Taking the reward has left no achievement marked as done, so after the load the quest
        // can't go by that mark.
        Assert.DoesNotContain(AchievementManager.Current.Achivements, other => other.done);
        ComeBack();
        Resume("hall-of-fame");
        for (var i = 0; i < 20 && !order!.IsComplete; i++)
        {
            Play(1);
            GUIManager.CloseAllWindows(forced: true);
        }
        Assert.True(order!.IsComplete);
    }

    [Fact]
    public void Guests_who_come_one_by_one_go_home_and_nobody_else_does()
    {
        // Gives the townspeople time to arrive, since the list taken next is what the later ones
        // are compared with.
        Play(40);
        var folk = Folk();
        Begin("one-by-one");
        foreach (var guest in new[] { "librarian", "trumpeter" })
        {
            // The order matters too: the guest stands last, and the one served before him must be
            // gone.
            Assert.Equal([.. folk, guest], Folk());
            Serve();
            Play(2);
        }
        Assert.Equal(folk, Folk());

        static string[] Folk() => [.. EntityCitizen.Citizens.Select(citizen => citizen.EntityData.Name)];
    }

    [Fact]
    public void Guests_are_named_in_their_goal_and_look_like_themselves_in_the_street_and_in_portraits()
    {
        Begin("one-by-one");
        Assert.Equal("Serve: Librarian, Trumpeter", Asked.Text);
        foreach (var name in new[] { "librarian", "trumpeter" })
        {
            var guest = PlayerEntities.Current.GetEntity(name)!;
            UITutorialInterface.Show("Hello!", null, TutorialPosition.TopLeft, false, guest.EntityData, false);
            var portrait = GUIManager.GetWindow<UITutorialInterface>()!.SceneObject.GetInChildren<MobPrefabPool>()!.CurrentPrefab!;
            Assert.Equal((name, name), (LookOf(guest.ViewGameObject!), LookOf(portrait)));
            // The next guest is in town only after this one has been served, so the loop can't
            // look both up beforehand.
            Serve();
            Play(2);
        }

        static string LookOf(SceneObject figure) => figure.Get<ModelRenderer>()!.Model!.Id;
    }

    [Theory]
    [InlineData(2)]
    [InlineData(8)]
    public void Whoever_is_to_tidy_up_is_led_to_what_he_can_clear(int level)
    {
        Player.Current.level = level;
        Give("axe", 1);
        Begin("clean-sweep");
        // Starts the view at a boulder, so that the goal has to choose by what the axe can clear
        // and not merely by what is in sight.
        GameCamera.Instance.Show(Thing("boulder").Transform.Position, 0, true);
        Play(1);
        Goal<QuestLogicClearGarbage>().Show();
        Play(1);
        // A target that isn't garbage gives a text that differs from the axe, so the comparison
        // fails instead of throwing.
        Assert.Equal("axe", FloatingGUI.GetTarget(order!.Active)!.GetInParents<EntityView>()?.Entity is EntityGarbage { ItemRequired: var tool } ? tool!.Name : "");
    }

    [Fact]
    public void Something_can_be_made_now_only_when_its_maker_stands_and_it_is_still_asked_for()
    {
        // Copied to a list first, because destroying a bakery changes the collection that is being
        // walked through.
        foreach (var old in PlayerEntities.Current.GetEntities(EntityDatabase.Instance["bakery"]).ToList())
            old.Destroy(isClearing: false, removeViewObject: true);
        Give("wheat", 10);
        var site = EntityBuilder.CreateStatic(EntityDatabase.Instance["bakery"]!, new(6, 0, 6), doSnap: false)!;
        Begin("bake-first");
        // The wheat is there, but the bakery is still a building site.
        Assert.False(IsReady());
        site.Build();
        Assert.True(IsReady());
        Work(Bakery);
        Assert.Same(order!.Acts[1], order.Active);
        ComeBack();
        Resume("bake-first");
        // Wheat and bakery are both at hand again, so only the finished step can be the reason
        // that nothing is ready.
        Give("wheat", 10);
        Assert.Same(order.Acts[1], order.Active);
        Assert.False(IsReady());

        // Looks through the steps of the whole order and not just the active one, so a finished
        // step that still offers its recipe is noticed.
        static bool IsReady() => order!.Acts.SelectMany(step => step.logic).Any(task => task.IsProgressReady);
    }

    /// <summary>The player is back in his town after some seconds, wherever he has spent them.</summary>
    void Leave(string how, double seconds)
    {
        // With "stays" neither branch applies and no time is added; the windows are closed and the
        // town plays on for four seconds.
        if (how == "quits")
        {
            ComeBack(seconds);
            return;
        }
        if (how == "visits")
        {
            UIFriendsInterface.Show();
            Play(0.6);
            Click("Friendly Neighbour");
            Play(4);
            // Without this check, a click that missed the neighbour would turn the visit into a
            // stay at home unnoticed.
            Assert.False(Player.Active.IsCurrent());
            Clock.Advance(seconds);
            Players.ReturnHome(check: true);
        }
        GUIManager.CloseAllWindows(forced: true);
        Play(4);
    }

    /// <summary>
    /// The first goal of the active step, read afresh at each use, so it moves on with the quest.
    /// It needs an order that still has an active step.
    /// </summary>
    static QuestActions.Objective Asked => order!.Active!.GetObjectives()[0];

    static T Goal<T>() where T : QuestLogic => order!.Active!.logic.OfType<T>().First();

    /// <summary>
    /// Puts up a bakery if the town has none, so the deeds that bake don't depend on what was
    /// built.
    /// </summary>
    static EntityBase Bakery => PlayerEntities.Current.GetEntity("bakery") ?? EntityBase.Create(EntityDatabase.Instance["bakery"], new(6, 0, 6), 0, PlayerEntities.Current)!;

    static void Begin(string errand)
    {
        // Of what he holds already he needn't find any.
        foreach (var item in new[] { "nail", "plank" })
            PlayerItems.Current.RemoveItem(new Item(ItemDatabase.Instance[item], Count(item)), null, DisplayType.Hidden);
        Resume(errand);
    }

    /// <summary>No other quest takes its place after a load.</summary>
    static void BeginAlone(string errand)
    {
        // The quest has to be running before the others are marked complete, so that none of them
        // can move into a free place.
        Begin(errand);
        foreach (var other in QuestDatabase.Instance.Where(quest => quest.Name != errand))
            QuestManager.Current.MarkComplete(other);
    }

    static void Resume(string errand)
    {
        // Also used for a quest that is running already, as after a load; its progress must
        // survive this, which the errand test checks. The order is null if the quest didn't become
        // active.
        QuestManager.Current.QuestBegin(QuestDatabase.Instance[errand]);
        order = QuestManager.Current.GetActive(QuestDatabase.Instance[errand]);
    }

    static void Give(string item, double count) =>
        PlayerItems.Current.AddItem(ItemDatabase.Instance[item]!.ID, count, null, ProcessMethod.NoCheck, DisplayType.Hidden);

    /// <summary>From the recipe to the goods in the barn.</summary>
    static void Work(EntityBase worker)
    {
        var queue = worker.GetData<ComponentJobQueueData>()!;
        // Takes whatever recipe comes first and finishes it at once, without its baking time.
        // Nothing is paid into the barn until the drop is claimed.
        queue.AddJob(queue.RecipeList[0]);
        queue.DoCurrentJob();
        queue.ClaimDropAll(false, null, DisplayType.Hidden, ProcessMethod.NoCheck);
    }

    static void CollectWithLuck()
    {
        // Stays in place for the rest of the test, so later draws by chance are lucky as well.
        Chance.Source = new Luck();
        var bakery = (EntityProducer)Bakery;
        var queue = bakery.GetData<ComponentJobQueueData>()!;
        queue.AddJob(queue.RecipeList[0]);
        queue.DoCurrentJob();
        Assert.True(bakery.TryCollect(null));
    }

    static void Enlarge()
    {
        var storage = PlayerItems.Current.GetStorage("barn");
        // The price is read at each call, because it may differ from one size to the next. Paying
        // it in first means that the upgrade can't fail for want of goods.
        foreach (var item in storage.UpgradePrice()!)
            Give(item.Name, item.Count);
        storage.TryUpgrade(null, null);
    }

    static void Serve()
    {
        var guest = PlayerEntities.Current.GetEntities<EntityCitizen>().Find(citizen => citizen.Quest is { State: QuestState.Active });
        // If nobody is waiting with a request, the first citizen is given one, so this can be
        // repeated as often as a quest needs.
        if (guest == null)
        {
            guest = PlayerEntities.Current.GetEntities<EntityCitizen>()[0];
            guest.GiveQuest(null);
        }
        Assert.True(guest.TryCompleteQuest());
    }

    static void Deliver()
    {
        var board = PlayerEntities.Current.GetEntities<EntityBoard>()[0];
        Player.Current.Tasks()!.QuestComplete(board.GetTasks()!.First(order => order is { State: QuestState.Active }), silent: false);
    }

    static void ClearTrunk()
    {
        // Skips trunks that are used up, so a repeated call clears another one; it throws when
        // none is left.
        var trunk = PlayerEntities.Current.GetEntities<EntityComplexCollectable>().First(trunk => trunk.Lives > 0);
        while (trunk.Lives > 0)
            trunk.CollectLivesChange();
    }

    sealed class Luck : Random
    {
        /// <summary>
        /// NextDouble and Next with an upper limit draw on this in a derived Random, so they give
        /// their lowest value: a test such as "below 0.05" succeeds, and a choice from a list takes
        /// the first entry.
        /// </summary>
        protected override double Sample() => 0;
    }
}
