/*
 * Plays through the daily gift from the chest in the town to the items in the player's hands.
 * Tests either open UIDailyBonus and click in it, or move the chest on directly with DoCollect and
 * SkipToNextDay. Those that open the window first take LeaveGifts off WindowBase.CanOpenGlobal and
 * set a level. Amounts are read before the click and compared after it, so the gift is measured as
 * a difference.
 */
namespace Tervik.Town.Tests.Gifts;

public class DailyGiftTests : TownRun
{
    /// <summary>
    /// Looks the chest up anew at each use. Single throws if the town has none or more than one.
    /// </summary>
    static EntityDaily Chest => PlayerEntities.Current.GetEntities().OfType<EntityDailyDefault>().Single();

    [Theory]
    [InlineData("Collect")]
    [InlineData("Close")]
    public void Whoever_leaves_takes_the_gift_of_the_day_along_once(string button)
    {
        Enter();
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Player.Current.level = 2;
        var coins = Count("coin");
        Chest.GetData<ComponentMapObjectData>()!.OnObjectSelect();
        Play(1);
        Click(button);
        Play(1);
        Assert.Equal(coins + 50, Count("coin"));
        // Opening the window again and leaving by Escape must add nothing to the 50 coins already
        // given.
        UIDailyBonus.Instance!.Open(Chest);
        Play(1);
        Press(Key.Escape);
        Assert.Equal(coins + 50, Count("coin"));
    }

    [Fact]
    public void A_chest_that_stays_open_until_the_next_morning_shows_the_gift_that_it_gives()
    {
        Enter();
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Player.Current.level = 2;
        UIDailyBonus.Instance!.Open(Chest);
        // Collecting has to come before the clock moves, because a day that wasn't taken would
        // keep position 0. With it taken, 86400 seconds later the chest stands at 1 and is open to
        // be collected again, while the window has stayed open throughout.
        Chest.DoCollect();
        Play(1);
        Clock.Advance(86400);
        Player.Current.Save(forced: true);
        Play(1);
        Assert.Equal((1, false), (Chest.BonusPosition, Chest.IsCollected));
        var gift = Chest.BonusList[1];
        // Exactly one active card may be marked as today's. Its reward is compared with BonusList,
        // so the window can't show one gift and hand out another.
        var today = Assert.Single(Scenes.FindAll<DayItemPrefab>(), card => card is { IsActive: true, Mode: DayItemPrefab.DayModes.CurrentDay });
        Assert.Equal((1, gift.Name, gift.Count), (today.myDay, today.myReward!.Name, today.myReward.Count));
        var held = Count(gift.Name);
        Click("Collect");
        Assert.Equal(held + gift.Count, Count(gift.Name));
    }

    [Fact]
    public void The_days_are_told_in_another_language_at_once()
    {
        Enter();
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Player.Current.level = 2;
        UIDailyBonus.Instance!.Open(Chest);
        Play(1);
        Assert.Contains("Day 2", TextsInSight());
        Language.SwitchLanguage(LanguageCode.RU);
        // No Play lies between the switch and this check, so the texts must change within the call
        // itself.
        Assert.Contains("День 2", TextsInSight());
    }

    [Fact]
    public void Whoever_watches_a_video_gets_something_on_top_of_the_gift()
    {
        Enter();
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Player.Current.level = 3;
        AdsTervik.AllowSkipVideos += (ref bool isAllowed, string _) => isAllowed = true;
        UIDailyBonus.Instance!.Open(Chest);
        Play(1);
        // The first gift is paid in coins, so the video's extra gem shows up separately and can't
        // be confused with it.
        var (gift, coins, gems) = (Chest.BonusList[0].Count, Count("coin"), Count("gem"));
        Click("Watch");
        Assert.Equal((coins + gift, gems + 1), (Count("coin"), Count("gem")));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(20, -20)]
    [InlineData(-20, 20)]
    [InlineData(20, 20)]
    [InlineData(-20, -20)]
    public void A_gift_that_waits_out_of_sight_is_pointed_at_from_the_border(float x, float z)
    {
        Enter();
        Player.Current.level = 2;
        Chest.SkipToNextDay();
        GameCamera.Instance.ScrollTo(new(x, 0, z));
        Play(3);
        var finder = Scenes.Find<BubbleBounded>()!;
        var bubble = PixelOf(finder.Transform.Position);
        Assert.True(bubble.X > 0 && bubble.Y > 0 && bubble.X < Screen.Size.X && bubble.Y < Screen.Size.Y, $"It is at {bubble}.");
        var face = finder.SceneObject.Find("Look/Face")!.Transform;
        // The tail is taken as the point 30 units below the face's centre, turned along with it.
        // Both directions have length 1, so a dot product above 0.9 allows an error of about 25
        // degrees.
        var tail = Vector2.Normalize(PixelOf(face.ToWorld(new(0, -30, 0))) - bubble);
        var way = Vector2.Normalize(PixelOf(Thing("daily-chest").Transform.Position) - bubble);
        Assert.True(Vector2.Dot(tail, way) > 0.9f, $"It points to {tail} instead of {way}.");
        WindowBase.CanOpenGlobal -= LeaveGifts;
        Click(bubble);
        Play(1);
        Assert.True(GUIManager.IsWindowOpened<UIDailyBonus>());
    }

    [Fact]
    public void A_day_that_was_not_taken_waits_and_a_taken_one_makes_room_for_the_next()
    {
        Enter();
        Player.Current.level = 2;
        // Nothing was collected yet, so this new day must leave the chest at 0.
        Chest.SkipToNextDay();
        Assert.Equal((0, false), (Chest.BonusPosition, Chest.IsCollected));
        Chest.DoCollect();
        Chest.SkipToNextDay();
        Assert.Equal((1, false), (Chest.BonusPosition, Chest.IsCollected));
        // Six rounds lead from position 1 over 6 and back to 0, so the row is seven gifts long.
        for (var day = 1; day < 7; day++)
        {
            Chest.DoCollect();
            Chest.SkipToNextDay();
        }
        Assert.Equal((0, false), (Chest.BonusPosition, Chest.IsCollected));
    }
}
