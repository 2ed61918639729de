/*
 * Checks the cottage, which earns coins on its own but rests after a round until somebody
 * collects. The constructor takes the first cottage already standing in the town, and each test
 * lets one round end before it collects or looks.
 */
using Tervik.Town.Tests.Fields;

namespace Tervik.Town.Tests.Workshops;

public class HouseTests : SweepRun
{
    readonly EntityHouse cottage;

    public HouseTests() => cottage = (EntityHouse)All("cottage")[0];

    [Fact]
    public void A_house_works_again_as_soon_as_somebody_has_collected()
    {
        var coins = Count("coin");
        Play(61);
        Assert.True(cottage.IsReady() && !cottage.IsWorking());
        var view = GameCamera.PointCamera();
        Tap(cottage);
        Assert.Equal(coins + 10, Count("coin"));
        // The next house is still where one aims.
        Assert.Equal(view, GameCamera.PointCamera());
        Assert.True(cottage.IsWorking());
    }

    [Fact]
    public void Every_listener_is_asked_before_a_collect_and_one_yes_is_enough()
    {
        Play(61);
        var asked = 0;
        EntityProducer.OnTryCollect += _ => ++asked < 0;
        Assert.False(cottage.TryCollect(null));
        EntityProducer.OnTryCollect += _ => ++asked > 0;
        Assert.True(cottage.TryCollect(null));
        // The first try asks one listener, the second asks both although the first said no: 1 + 2
        // = 3.
        Assert.Equal(3, asked);
        // The house is working again, so it refuses before anybody is asked and the count stays.
        Assert.False(cottage.TryCollect(null));
        Assert.Equal(3, asked);
    }

    [Fact]
    public void A_house_waits_until_somebody_collects_also_when_the_player_comes_back()
    {
        Play(61);
        ComeBack();
        var house = (EntityHouse)All("cottage")[0];
        Assert.Equal((true, false), (house.IsReady(), house.IsWorking()));
    }
}
