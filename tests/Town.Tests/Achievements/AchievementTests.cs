namespace Tervik.Town.Tests.Achievements;

public class AchievementTests : TownRun
{
    public AchievementTests()
    {
        Enter();
        WindowBase.CanOpenGlobal += window => window is not (UILevelUpInterface or QuestsInterface);
        Player.Current.level = 2;
    }

    static AchievementManager Book => AchievementManager.Instance!;

    [Fact]
    public void What_was_earned_is_taken_from_the_book_once()
    {
        var deed = Of(AchievementType.Collect);
        PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance["bread"], 3.9), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.True(deed.done);
        var coins = Count("coin");
        Click("Deeds");
        Play(1);
        Click("Take it!");
        Play(1);
        Assert.Equal(coins + 60, Count("coin"));
        Assert.Equal(1, deed.level);
        Assert.Contains("1/27", TextsInSight());
    }

    [Fact]
    public void Only_products_that_reach_the_barn_count()
    {
        var deed = Of(AchievementType.CollectFrom);
        var (wheat, field) = (ItemDatabase.Instance["wheat"]!, PlayerEntities.Current.GetEntities<EntityFarm>().First());
        field.jobs.SetDrop([new(wheat, 1)]);
        var silo = PlayerItems.Current.GetStorage(wheat.ID);
        PlayerItems.Current.AddItem(wheat.ID, silo.Size.Value - silo.CurrentAmount, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        Assert.False(field.TryCollect(null));
        Assert.Equal(0, deed.progress);
        PlayerItems.Current.RemoveItem(wheat, 5, null, DisplayType.Hidden);
        Assert.True(field.TryCollect(null));
        Assert.Equal(1, deed.progress);
    }

    static Achievement Of(AchievementType type) => Book.Achivements.Find(one => one.actionType == type)!;
}
