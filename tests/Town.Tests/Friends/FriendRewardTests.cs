/*
 * Visits the towns of friends, takes the gift there and checks when FriendReward allows the next
 * one. Visit loads a new player under the given id, GoHome loads the own town again, and both wait
 * in Arrive until the entities are there. Take needs a gift in sight.
 */
namespace Tervik.Town.Tests.Friends;

public class FriendRewardTests : TownRun
{
    static ClickerObject? Gift => ClickerObject.Existing.Find(thing => thing.ClickableForOtherPlayer);

    [Fact]
    public void Every_friend_gives_one_gift_a_day_and_all_of_them_together_only_so_many_coins()
    {
        Enter();
        var coins = Count("coin");
        for (var friend = 0; friend < 12; friend++)
        {
            Visit($"friend {friend}");
            Take();
            // The second visit on the same day must not find a gift.
            Visit($"friend {friend}");
            Assert.Null(Gift);
        }
        Assert.Equal(12, FriendReward.Instance.TotalRewardsCollected());
        Assert.Equal((false, true), (FriendReward.Instance.CanCollectReward("friend 3"), FriendReward.Instance.CanCollectReward("a stranger")));
        Assert.InRange(Count("coin") - coins, 30, 75);
        Player.Current.Save(forced: true);
        GoHome();
        Assert.Null(Gift);
        Assert.False(FriendReward.Instance.CanCollectReward("friend 3"));
    }

    /// <summary>
    /// Hours of the day around a change at five: 4.9 is 4:54 and 5.1 is 5:06. A gift taken at 4:54
    /// is free again at 5:06, while one taken at 5:06 still counts at 5:12.
    /// </summary>
    [Theory]
    [InlineData(4.9, 5.1, true)]
    [InlineData(5.1, 5.2, false)]
    public void What_was_taken_before_the_new_day_is_forgotten_and_what_was_taken_after_it_is_not(double taken, double home, bool isForgotten)
    {
        Clock.Utc = new(2025, 6, 2, 4, 40, 0);
        Enter();
        Player.Current.Save(forced: true);
        Visit("Anna");
        Clock.Utc = new DateTime(2025, 6, 2).AddHours(taken);
        Player.Current.Save(forced: true);
        Take();
        Player.Current.Save(forced: true);
        Clock.Utc = new DateTime(2025, 6, 2).AddHours(home);
        GoHome();
        // Holds in both cases, since the own town was left at 4:40.
        Assert.True(Player.Current.IsDateChanged);
        Assert.Equal(isForgotten, FriendReward.Instance.CanCollectReward("Anna"));
    }

    void Visit(string id)
    {
        var host = Player.Create();
        host.UserId = id;
        host.Load(new() { ["lvl"] = "3" });
        Arrive();
    }

    void GoHome()
    {
        Player.Current.Load();
        Arrive();
    }

    void Arrive()
    {
        Play(1);
        while (PlayerEntities.Loading)
            Play(0.5);
    }

    void Take()
    {
        Gift!.OnTap();
        Play(4);
        Assert.Null(Gift);
    }
}
