/*
 * Checks how houses produce, wait and are collected, and what their bubbles show. The cottage from
 * the constructor serves most tests; 121 s of play bring it to the state in which it is ready and
 * no longer working, and a collect starts it again.
 */
namespace Tervik.Town.Tests.Homes;

public class HouseTests : SweepRun
{
    readonly EntityHouse cottage;

    public HouseTests() => cottage = (EntityHouse)All("cottage")[0];

    [Fact]
    public void A_house_works_again_as_soon_as_somebody_has_collected()
    {
        var coins = Count("coin");
        Play(121);
        Assert.True(cottage.IsReady() && !cottage.IsWorking());
        var view = GameCamera.PointCamera();
        Tap(cottage);
        Assert.Equal(coins + 20, Count("coin"));
        // The next house is still where one aims.
        Assert.Equal(view, GameCamera.PointCamera());
        Assert.True(cottage.IsWorking());
    }

    [Fact]
    public void Every_listener_is_asked_before_a_collect_and_one_yes_is_enough()
    {
        Play(121);
        var asked = 0;
        EntityProducer.OnTryCollect += _ => ++asked < 0;
        Assert.False(cottage.TryCollect(null));
        // The first attempt asked one listener and was refused. Now both are asked, which brings
        // the count to 3, and the second one agrees.
        EntityProducer.OnTryCollect += _ => ++asked > 0;
        Assert.True(cottage.TryCollect(null));
        Assert.Equal(3, asked);
        // The house has just been emptied, so it refuses without asking anybody and the count
        // stays at 3.
        Assert.False(cottage.TryCollect(null));
        Assert.Equal(3, asked);
    }

    [Fact]
    public void A_house_waits_until_somebody_collects_also_when_the_player_comes_back()
    {
        Play(121);
        ComeBack();
        // Fetched again, because the field still holds the house from before the reload.
        var house = (EntityHouse)All("cottage")[0];
        Assert.Equal((true, false), (house.IsReady(), house.IsWorking()));
    }

    [Fact]
    public void Idle_houses_sleep_and_busy_ones_show_nothing()
    {
        var bakery = (EntityProducer)EntityBase.Create(EntityDatabase.Instance["bakery"], new(9.5f, 0, 5))!;
        Play(1);
        // The creator's handlers are called directly, so the bubble does not depend on when the
        // bakery itself reports being idle or busy.
        HouseBubbleCreator.OnIdle(bakery);
        Play(1.2);
        Assert.Equal(1, bakery.BubbleNode!.GroupFind("ind")!.Count);
        bakery.jobs.AddJob(bakery.jobs.RecipeList[0]);
        HouseBubbleCreator.OnStart(bakery);
        Play(1);
        Assert.Null(bakery.BubbleNode.GroupFind("ind"));
    }

    [Theory]
    [InlineData(0.25f, "+25%")]
    [InlineData(0, "+0%")]
    public void A_hint_tells_the_bonus_in_percent(float bonus, string text) => Assert.Equal(text, HouseHintBubble.BonusText(bonus));
}
