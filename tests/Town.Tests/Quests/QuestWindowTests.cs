/*
 * Plays the town through its user interface and checks how quests are begun, shown, finished and
 * paid. The constructor enters the town, so each test starts from a running game. Many tests begin
 * a quest through QuestManager, put the asked goods into PlayerItems, let time pass with Play and
 * then read or click the window. Play stands between an action and its check because windows,
 * buttons and payments need time to follow. ComeBack stands for leaving and returning, and what
 * has to outlast it is saved first.
 */
namespace Tervik.Town.Tests.Quests;

public class QuestWindowTests : TownRun
{
    public QuestWindowTests() => Enter();

    /// <summary>
    /// Looked up again at each use, so a test that goes through ComeBack asks for the window of the
    /// present scene and not for one it kept from before.
    /// </summary>
    static QuestsInterface Window => GUIManager.GetWindow<QuestsInterface>()!;
    static List<UiActiveQuestButton> Buttons => Scenes.FindAll<UiActiveQuestButton>();

    [Fact]
    public void A_tap_on_a_quest_tells_what_is_left_to_do()
    {
        Assert.InRange(Buttons.Count, 2, 5);
        Click(UIProbe.PixelOf(ButtonOf("golden-field").SceneObject));
        Play(1);
        Assert.Contains("A golden field", TextsInSight());
        Assert.Contains("0 / 6", TextsInSight());
        Click("Ok");
        Play(1);
        Assert.False(Window.IsOpened);
    }

    [Theory]
    [InlineData("Take")]
    [InlineData("Close")]
    public void A_finished_quest_shows_its_reward_and_pays_it_once_however_the_window_is_closed(string button)
    {
        var coins = Count("coin");
        // No test code begins this quest: golden-field already runs after Enter. It asks for 6
        // wheat, as the "0 / 6" above shows, so 8 are enough to finish it.
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["wheat"], 8), null, ProcessMethod.Reject, DisplayType.Hidden);
        Play(2);
        Assert.True(Window.IsOpened);
        Assert.Contains("Collect", TextsInSight());
        // The window is open but nothing is paid yet, because the pay comes with the closing.
        // Someone with 100 coins still has 100 here and 130 after either button; 160 would mean
        // that he was paid twice.
        Assert.Equal(coins, Count("coin"));
        Click(button);
        Play(4);
        Assert.Equal(coins + 30, Count("coin"));
        Assert.DoesNotContain(Buttons, shown => shown.QuestActionsOrder?.OwnerQuest?.Name == "golden-field");
    }

    [Fact]
    public void Nobody_thanks_with_the_words_of_the_one_before_him()
    {
        // The elements are worked out from left to right, so the first quest is finished and its
        // window closed before the second one begins.
        Assert.Distinct([ThanksFor("picnic-basket", new(ItemDatabase.Instance["bread"], 6)), ThanksFor("say-it-with-flowers", new(ItemDatabase.Instance["bouquet"], 4))]);

        string ThanksFor(string name, Item asked)
        {
            QuestManager.Current.QuestBegin(QuestDatabase.Instance![name]!);
            PlayerItems.Current.AddItem(asked, null, ProcessMethod.NoCheck, DisplayType.Hidden);
            Play(2);
            // Single fails unless exactly one visible text equals one of the sixteen sentences
            // quest_thanks_0 to quest_thanks_15. It has to be read before the click, which closes
            // the window.
            var thanks = TextsInSight().Single(text => Enumerable.Range(0, 16).Any(way => text == Language.Get($"quest_thanks_{way}")));
            Click("Take");
            Play(4);
            return thanks;
        }
    }

    [Fact]
    public void A_reward_waits_until_the_player_is_home_again()
    {
        Player.Current.level = Player.FBLevel;
        UIFriendsInterface.Show();
        Play(0.6);
        // Finishes golden-field just before the visit, so its reward is due while the player is on
        // the way to the neighbour.
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["wheat"], 8), null, ProcessMethod.Reject, DisplayType.Hidden);
        Click("Friendly Neighbour");
        Play(4);
        // Both halves count: the town on show has to be another player's, or the closed window
        // would prove nothing about waiting.
        Assert.Equal((false, false), (Player.Active.IsCurrent(), Window.IsOpened));
        Players.ReturnHome(check: true);
        Play(4);
        Assert.True(Window.IsOpened);
    }

    [Fact]
    public void Whoever_has_a_new_quest_waits_until_the_player_taps_him()
    {
        var feast = QuestDatabase.Instance!["village-feast"]!;
        Player.Current.level = feast.Level;
        // With all other quests done, the feast is the only one left that can be offered after the
        // return.
        foreach (var other in QuestDatabase.Instance.Where(quest => quest != feast))
            QuestManager.Current.MarkComplete(other);
        Player.Current.Save(forced: true);
        ComeBack();
        // Asked for again by its name, so that the checks below use the quest as the database
        // holds it after the return.
        feast = QuestDatabase.Instance["village-feast"]!;
        Play(1);
        // A new quest is only offered here. It starts to run with the tap on its giver, who is
        // gone once the window was read and closed.
        Assert.False(QuestManager.Current.IsPlaying(feast));
        Click("Giver");
        Play(1);
        Assert.True(QuestManager.Current.IsPlaying(feast));
        Assert.Contains(feast.Title.Text, UIProbe.Texts(Window.SceneObject));
        Window.Close();
        Play(1);
        Assert.Null(UIProbe.Find("Giver"));
    }

    [Fact]
    public void Whoever_has_a_new_quest_stays_beside_a_hint_and_makes_way_for_windows_and_lessons()
    {
        QuestManager.Current.PendingEnqueue(QuestDatabase.Instance!["village-feast"]!);
        Play(1.5);
        GUIManager.GetWindow<UIItemHint>()!.Init(ItemDatabase.Instance["wheat"], UIProbe.Find("Coins")!.Transform);
        // The order matters: IsThere first lets 0.6 seconds pass, so the second half proves that
        // the hint is still open after that time and did not simply give way to the giver.
        Assert.True(IsThere() && GUIManager.IsWindowOpened<UIItemHint>());
        GUIManager.OpenWindow<UISettingsInterface>();
        Assert.False(IsThere());
        GUIManager.CloseAllWindows(forced: true);
        Assert.True(IsThere());
        Teach();
        Assert.False(IsThere());
        // Like one that only waits for its time.
        Tutorials.ActiveTutorials[^1].IsWeak = true;
        Assert.True(IsThere());
        // The last tutorial is still weak, so it is the lesson on the screen that sends the giver
        // away this time.
        UITutorialInterface.Show("Listen!", null, TutorialPosition.TopLeft, false, null, false);
        Assert.False(IsThere());

        // Lets time pass before it looks, since the giver needs a moment to come or go. Each call
        // therefore moves the game on by 0.6 seconds.
        bool IsThere()
        {
            Play(0.6);
            return UIProbe.Find("Giver") != null;
        }
    }

    [Theory]
    [InlineData("warm-bread", "bread", 4)]
    [InlineData("flour-for-monday", "wheat", 20)]
    public void Whoever_leaves_right_after_taking_a_reward_is_asked_for_nothing_more_and_paid_no_more(string name, string item, int asked)
    {
        var quest = QuestDatabase.Instance![name]!;
        QuestManager.Current.QuestBegin(quest);
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], asked), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(2);
        if (item == "wheat")
        {
            // So much wheat completes the golden field too, whose window comes first. Another one follows the reward at once.
            Click("Take");
            Play(1);
            GUIManager.OpenWindowQueued<UISettingsInterface>(Delay.Priority.Normal);
        }
        Assert.Contains(name.Localize(), TextsInSight());
        Click("Take");
        // Stops between two steps: the reward is taken, but the quest still counts as running, as
        // the next check makes sure. Leaving at this very moment is what the test is about.
        Play(0.3);
        Assert.True(QuestManager.Current.IsPlaying(quest));
        // Counted after the click and before the save. Equal coins after the return therefore mean
        // that the pay was neither lost nor given a second time.
        var coins = Count("coin");
        Player.Current.Save(forced: true);
        ComeBack();
        Play(3);
        Assert.DoesNotContain(name.Localize(), TextsInSight());
        Assert.True(QuestManager.Current.IsComplete(QuestDatabase.Instance[name]));
        Assert.Equal(coins, Count("coin"));
    }

    [Fact]
    public void Nobody_pays_for_bread_that_was_eaten_before_he_got_it()
    {
        var (quest, bread, coins) = (QuestDatabase.Instance!["picnic-basket"]!, new Item(ItemDatabase.Instance["bread"], 6), Count("coin"));
        QuestManager.Current.QuestBegin(quest);
        // An open window holds back the one with the reward, which leaves time to take the bread
        // away again before the quest is paid.
        GUIManager.OpenWindow<UISettingsInterface>();
        PlayerItems.Current.AddItem(bread, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(1);
        PlayerItems.Current.RemoveItem(bread, null, DisplayType.Hidden);
        GUIManager.CloseAllWindows(true);
        Play(2);
        Assert.False(Window.IsOpened);
        // The same six loaves once more: now the window may open, but the coins stay as they were
        // until the click.
        PlayerItems.Current.AddItem(bread, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(2);
        Assert.Equal(coins, Count("coin"));
        Click("Take");
        Play(2);
        Assert.True(QuestManager.Current.IsComplete(quest));
        // Closing the deal works both ways: 120 coins come in and the six loaves go out.
        Assert.Equal((coins + 120, 0), (Count("coin"), Count("bread")));
    }

    [Fact]
    public void The_button_of_a_paid_quest_goes_for_good()
    {
        var quest = QuestDatabase.Instance!["warm-bread"]!;
        QuestManager.Current.QuestBegin(quest);
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["bread"], 4), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(2);
        Click("Take");
        Play(0.6);
        // The quest still counts as running 0.6 seconds after the click, so the button has to
        // vanish with the payment and not wait for the end of the quest.
        Assert.True(QuestManager.Current.IsPlaying(quest));
        Assert.DoesNotContain(Buttons, button => button.QuestActionsOrder?.OwnerQuest == quest);
    }

    [Fact]
    public void A_quest_whose_reward_finds_no_room_is_marked_as_done()
    {
        QuestManager.Current.QuestBegin(QuestDatabase.Instance!["light-below"]!);
        var butter = ItemDatabase.Instance["butter"]!.ID;
        var room = PlayerItems.Current.GetStorage(butter);
        // Fills the storage to the brim: with a size of 50 and 8 pieces inside, 42 are added. No
        // room is left for the reward.
        PlayerItems.Current.AddItem(butter, room.Size.Value - room.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Play(1);
        var button = ButtonOf("light-below").SceneObject;
        Assert.False(button.Find("Done")!.IsOn);
        // The repaired mine is what light-below asks for. With the storage full the window stays
        // closed, and the mark on the button tells of the finished quest instead.
        PlayerEntities.Current.GetEntity<EntityMine>()!.IsRepaired = true;
        Play(1);
        Assert.False(Window.IsOpened);
        Assert.True(button.Find("Done")!.IsOn);
    }

    [Fact]
    public void Quests_that_come_after_others_have_buttons_as_large()
    {
        foreach (var (quest, item, asked) in new[] { ("golden-field", "wheat", 8), ("warm-bread", "bread", 4) })
        {
            QuestManager.Current.QuestBegin(QuestDatabase.Instance![quest]!);
            PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], asked), null, ProcessMethod.NoCheck, DisplayType.Hidden);
            Play(2);
            Click("Take");
            Play(4);
        }
        // Needed because the check below would also pass with no buttons at all.
        Assert.NotEmpty(Buttons);
        Assert.All(Buttons, button => Assert.Equal(1, button.Transform.LocalScale.X, 0.01f));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(540, 960)]
    public void All_quests_that_can_run_at_once_are_in_reach_and_cover_no_other_button(int width, int height)
    {
        Screen.SetSize(new(width, height));
        Player.Current.level = 15;
        // These lines do not count towards the common limit, so their first quests are begun by
        // hand, on top of those that the manager may run.
        foreach (var line in QuestManager.Current.QuestGroups.Where(line => line.IgnoreCommonMaxCount))
            QuestManager.Current.QuestBegin(line.Quests[0]);
        QuestManager.Current.IsEnabled = true;
        Play(6);
        GUIManager.CloseAllWindows(forced: true);
        Play(1);
        // Makes sure that the screen is as full as it can get. With a limit of 3 and two lines
        // outside it, 5 buttons are expected.
        Assert.Equal(QuestManager.Current.MaxQuestsActive + QuestManager.Current.QuestGroups.Count(line => line.IgnoreCommonMaxCount), Buttons.Count);
        Assert.All(Buttons, button => Assert.True(UIProbe.CanBeHit(button.SceneObject), button.QuestActionsOrder!.OwnerQuest!.Name));
        Assert.True(Buttons.Min(button => EdgeOf(button.SceneObject, -1)) > EdgeOf(UIProbe.Find("Fair")!, 1));

        // Turns the middle of the upper or lower edge into a height on the screen. A button 60
        // high gives an offset of 30 for side 1 and of -30 for side -1.
        static float EdgeOf(SceneObject button, int side) => Canvas.ToScreen((RectTransform)button.Transform, new(0, side * ((RectTransform)button.Transform).Size.Y / 2)).Y;
    }

    static UiActiveQuestButton ButtonOf(string quest) => Buttons.Find(button => button.QuestActionsOrder!.OwnerQuest!.Name == quest)!;
}
