/*
 * Takes the sweets balloon, a producer that works off charges, through a meal that has to be
 * bought and through a return to the game. Each test creates its own balloon. After ComeBack the
 * entity is looked up afresh, because the old variable still points to the object from before.
 */
namespace Tervik.Town.Tests.Workshops;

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
        Assert.Equal((true, balloon.ChargesMax - 1), (balloon.IsWorking(), balloon.Charges));
    }

    [Fact]
    public void Sweets_that_wait_are_not_lost_when_the_player_comes_back()
    {
        var balloon = (EntityMovingProducer)EntityBase.Create(EntityDatabase.Instance["sweets-balloon"], new(9, 0, 6))!;
        (balloon.Charges, var recipe) = (3, balloon.jobs.RecipeList[0]);
        balloon.jobs.SetDrop([new(recipe)]);
        ComeBack();
        balloon = (EntityMovingProducer)All("sweets-balloon")[0];
        Assert.Equal((true, false, 3), (balloon.IsReady(), balloon.IsWorking(), balloon.Charges));
        var coins = Count("coin");
        Assert.True(balloon.TryCollect(null));
        // Collecting pays the drop and starts the next round at once, so 3 charges become 2.
        Assert.Equal((coins + recipe.Item.Count, true, 2), (Count("coin"), balloon.IsWorking(), balloon.Charges));
    }
}
