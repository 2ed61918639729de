/*
 * Checks how achievement progress is counted, shown and rewarded, partly through clicks in a
 * running town and partly through direct calls on the game's types. The constructor enters the
 * town and sets level 2, and xUnit builds a new instance for each test, so that setup runs before
 * each one. A typical test picks a deed with Of, raises its progress through items, buildings or
 * SubmitProgress, and reads the outcome from the deed, the item counts or the texts on screen.
 * Play lets the town run on between an action and its check, so the order of these calls matters.
 */
using System.Text;

namespace Tervik.Town.Tests.Achievements;

public class AchievementTests : TownRun
{
    /// <summary>
    /// Two stages on purpose: once the AchievementSelect stage is over the lesson rests on Pause,
    /// which a test can recognise by its type.
    /// </summary>
    const string Lesson = """
        { "id": "reward-lesson", "type": "Template", "components": [{ "type": "Tutorial", "stages": [{ "type": "AchievementSelect" }, { "type": "Pause" }] }] }
        """;

    /// <summary>
    /// The lesson goes to the base run as an extra asset, so that Assets.Get can find it later by
    /// its id, "reward-lesson".
    /// </summary>
    public AchievementTests() : base(("zz/lesson.json", Encoding.UTF8.GetBytes(Lesson)))
    {
        Enter();
        // Answers false for these two window types and true for all others, which keeps them from
        // opening in the middle of a test's clicks.
        WindowBase.CanOpenGlobal += window => window is not (UILevelUpInterface or QuestsInterface);
        Player.Current.level = 2;
    }

    static AchievementManager Book => AchievementManager.Instance!;

    [Fact]
    public void What_was_earned_is_taken_from_the_book_once()
    {
        var deed = Of(AchievementType.Collect);
        // The amount is fractional on purpose: 3.9 completes the first level, and the next one
        // then shows 1/30.
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["bread"], 3.9), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.True(deed.done);
        // Counted after the bread is in and before the book opens, so the difference of 60 is the
        // reward alone.
        var coins = Count("coin");
        Click("Deeds");
        Play(1);
        Click("Collect");
        Play(1);
        Assert.Equal(coins + 60, Count("coin"));
        Assert.Equal(1, deed.level);
        Assert.Contains("1/30", TextsInSight());
    }

    [Fact]
    public void Tidying_up_asks_only_for_what_counts()
    {
        var counted = EntityDatabase.Instance.Where(data => data.SerializedBahaviour is EntityCollectable).Select(data => data.Category);
        // Except leaves the categories the deed asks for that no collectable entity has. The check
        // runs one way only: a collectable category missing from the deed does not fail it.
        Assert.Empty(Of(AchievementType.Destroy).Category.Except(counted));
        Assert.Equal("Clear 3 trees, bushes and stones", Language.Get("deed_clearing_description", "3"));
    }

    [Fact]
    public void The_books_button_is_marked_until_every_reward_is_taken()
    {
        Play(0.5);
        Assert.Empty(Mark());
        Of(AchievementType.Collect).SubmitProgress(3);
        // Progress is submitted straight to the deed here, so the book is told by hand before the
        // mark is read.
        Book.Notification(Player.Current);
        Assert.Equal(["!"], Mark());
        Click("Deeds");
        Play(1);
        Click("Collect");
        Press(Key.Escape);
        Play(1);
        Assert.Empty(Mark());

        static List<string> Mark() => UIProbe.Texts(UIProbe.Find("Deeds"));
    }

    [Fact]
    public void A_finished_deed_shows_a_full_bar_at_the_end_of_the_book()
    {
        var deed = Book.Achivements[0];
        deed.SubmitProgress(deed.levels[^1].goal);
        // One GetReward per level, so that after the last goal is reached no reward is left to
        // take.
        foreach (var _ in deed.levels)
            deed.GetReward();
        Click("Deeds");
        Play(1);
        // Called for its effect only; the result is dropped and the line is fetched again after a
        // second of play.
        UIAchievementInterface.instance!.GetLine(deed, true);
        Play(1);
        var line = UIAchievementInterface.instance.GetLine(deed, false)!;
        Assert.Contains("Max", UIProbe.Texts(line.SceneObject));
        Assert.Equal(1, line.GetInChildren<AnchorSlider>()!.Value);
    }

    [Fact]
    public void Everything_that_animals_give_makes_a_friend_of_animals()
    {
        var goods = ItemDatabase.Instance.Where(item => item.Category == Database.GetCategoryHash("AnimalGoods")).Select(item => item.ID);
        // Both sides are sorted, so order does not matter, but an item missing from either side,
        // or listed twice on one, fails the test.
        Assert.Equal(goods.Order(), Book.Achivements.Find(deed => deed.name == "deed_eggs")!.itemIds.Order());
    }

    [Fact]
    public void A_reward_without_room_stays_in_the_book_and_the_barn_offers_to_grow()
    {
        var (deed, barn) = (Of(AchievementType.Build), PlayerItems.Current.Storages[0]);
        deed.SubmitProgress(2);
        // Fills the barn to the brim: with size 50 and 20 things inside, 30 bricks are added. The
        // reward then finds no room, and the level has to stay 0.
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["brick"], barn.Size.Value - barn.CurrentAmount), null, ProcessMethod.Reject, DisplayType.Hidden);
        Click("Deeds");
        Play(1);
        Click("Collect");
        Play(1);
        Assert.Equal(0, deed.level);
        Assert.Contains("Make room for 125 things", TextsInSight());
    }

    [Fact]
    public void Only_products_that_reach_the_barn_count()
    {
        var deed = Of(AchievementType.CollectFrom);
        var (wheat, field) = (ItemDatabase.Instance["wheat"]!, PlayerEntities.Current.GetEntities<EntityFarm>().First());
        field.jobs.SetDrop([new(wheat, 1)]);
        var silo = PlayerItems.Current.GetStorage(wheat.ID);
        PlayerItems.Current.AddItem(wheat.ID, silo.Size.Value - silo.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // The silo is full, so collecting fails and must not count. The drop has to survive the
        // failure, because the same wheat is collected once 5 places are free.
        Assert.False(field.TryCollect(null));
        Assert.Equal(0, deed.progress);
        PlayerItems.Current.RemoveItem(wheat, 5, null, DisplayType.Hidden);
        Assert.True(field.TryCollect(null));
        Assert.Equal(1, deed.progress);
    }

    [Fact]
    public void A_bench_that_was_given_up_is_not_a_built_one()
    {
        var deed = Of(AchievementType.Build);
        EntityBuilder.CreateDraggable(EntityDatabase.Instance["garden-bench"]!, takeMoney: true);
        Map.Instance.DragCancel(_forced: true);
        Assert.Equal(0, deed.progress);
        // The real purchase proves that benches count at all; without it, the 0 above would hold
        // even for a deed that ignores them.
        Buy("garden-bench", new(9.5f, 0, 5));
        Assert.Equal(1, deed.progress);
    }

    [Fact]
    public void The_days_of_a_friend_are_not_the_players()
    {
        var chest = PlayerEntities.Current.GetEntities<EntityDailyDefault>().First();
        chest.DoCollect();
        chest.SkipToNextDay();
        Player.Current.Save(forced: true);
        // The friend is a second Player loaded from the profile just saved. Its chest stands at
        // position 1, while the deed of the player's own book must stay at 0.
        Player.Create().Load(new(Player.GetLastLoadedProfile()));
        Play(2);
        Assert.Equal(1, Player.Active.Entities()!.GetEntities().OfType<EntityDailyDefault>().First().BonusPosition);
        Assert.Equal(0, Of(AchievementType.DayCount).progress);
    }

    [Fact]
    public void A_cup_in_the_town_shows_the_medal_that_waits_until_it_is_taken()
    {
        var cup = EntityBase.Create(EntityDatabase.Instance["monument-deeds"], new(9.5f, 0, 5.5f))!;
        var deed = Of(AchievementType.Collect);
        Play(0.5);
        Assert.Null(Medal());
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["bread"], 3), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // No Play comes before this check, so the medal has to change as soon as the bread is
        // added.
        Assert.Equal("medal-bronze", Medal());
        cup.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Play(1);
        Click("Collect");
        Play(1);
        Assert.Equal((1, null), (deed.level, Medal()));

        // Gives null when no bubble group is active, or when it has no icon or sprite, which the
        // test reads as "nothing waits".
        string? Medal() => cup.BubbleNode!.groupActive?.GetBubble<BubbleIcon>()?.GetSprite()?.Name;
    }

    [Fact]
    public void A_lesson_points_at_a_reward_that_waits_and_not_at_a_finished_deed()
    {
        // The finished deed stands first in the book, so a lesson that simply took the first
        // completed deed would point at the wrong line.
        var (finished, waiting) = (Book.Achivements[0], Book.Achivements[1]);
        finished.SubmitProgress(finished.levels[^1].goal);
        foreach (var _ in finished.levels)
            finished.GetReward();
        waiting.SubmitProgress(waiting.levels[^1].goal);
        Click("Deeds");
        Play(1);
        var lesson = Assets.Get<Template>("reward-lesson").Copy<SDK.Tutorial.Tutorial>();
        lesson.Begin();
        var button = UIAchievementInterface.instance!.GetLine(waiting, false)!.takeRewardButton;
        Assert.Equal([button.SceneObject], lesson.UITargets);
        // One click per level; the target may vanish only after the last reward is taken.
        foreach (var _ in waiting.levels)
        {
            Click(UIProbe.PixelOf(button.SceneObject));
            Play(0.5);
        }
        Assert.Empty(lesson.UITargets);
    }

    [Fact]
    public void A_lesson_goes_on_when_something_is_earned_after_the_book_was_closed()
    {
        Click("Deeds");
        Play(1);
        var lesson = Assets.Get<Template>("reward-lesson").Copy<SDK.Tutorial.Tutorial>();
        lesson.Begin();
        Press(Key.Escape);
        // Nothing was earned when the lesson began, so it is still on its first stage here. The
        // notification has to move it on with the book already closed.
        Of(AchievementType.Collect).SubmitProgress(3);
        Book.Notification(Player.Current);
        Assert.IsType<TutorialActionPause>(lesson.Stage);
    }

    /// <summary>
    /// Takes the first deed of that type in book order. If there is none, the result is null and
    /// the failure shows up in the calling test.
    /// </summary>
    static Achievement Of(AchievementType type) => Book.Achivements.Find(one => one.actionType == type)!;
}
