/*
 * Feeds a balloon one coin, which leaves it hungry, and buys the rest.
 */
using Tervik.Town.Tests.Farm;

namespace Tervik.Town.Tests.Producers;

public class BalloonTests : SweepRun
{
    [Fact]
    public void Popcorn_that_had_to_be_bought_is_a_whole_meal_too()
    {
        Player.Current.level = 8;
        var balloon = (EntityMovingProducer)EntityBase.Create(EntityDatabase.Instance["sweets-balloon"], new(9, 0, 6))!;
        Play(1);
        Tap(balloon);
        Sweep(The("coin"), balloon);
        Play(0.5);
        Assert.True(balloon.IsHungry);
        Click("Buy");
        // One charge less shows that the purchase itself began the work, with no second sweep.
        Assert.Equal((true, balloon.ChargesMax - 1), (balloon.IsWorking(), balloon.Charges));
    }
}
