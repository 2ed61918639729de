/*
 * Checks how experience is turned into levels, gifts and opened features. Nearly all tests open a
 * game with rules for PlayerExperience, give experience and look at the level and at what is left,
 * since each level takes its price from the store. Several levels can follow from one gain, and
 * their gifts are added on the way. Ladder is the set of rules that most tests share.
 */
namespace Tervik.World.Tests.Levels;

public class LevelTests : Hamlet
{
    /// <summary>
    /// L is the level and LL counts from 0 within an entry, so level 2 gives 20 coins and 1 gem.
    /// Levels 1 to 9 state no price and cost 100 times the level; 10 costs 5000 and 11 costs 5001.
    /// </summary>
    const string Ladder = """
        {
          "type": "PlayerExperience", "maxLevel": 12,
          "levels": [
            { "level": 1, "rewardDynamicList": [{ "item": "coin", "count": "L * 10" }, { "item": "gem", "count": "LL", "rewardType": "highlight" }] },
            { "level": 10, "experienceExpression": "5000 + LL", "rewardDynamicList": [{ "item": "gem", "count": "100 + LL" }] }
          ]
        }
        """;

    /// <summary>
    /// The last case pays 4500 for levels 1 to 9, then 5000 and 5001, together 14501. At level 12
    /// the rest of 985499 stays in the store.
    /// </summary>
    [Theory]
    [InlineData(99, 1, 99)]
    [InlineData(100, 2, 0)]
    [InlineData(350, 3, 50)]
    [InlineData(1_000_000, 12, 985_499)]
    public void Experience_turns_into_levels(double gain, int level, double left)
    {
        var player = Open("", ("PlayerExperience", Ladder));
        Give(Exp, gain);
        Assert.Equal((level, left), (player.level, Count(Exp)));
    }

    [Fact]
    public void Every_level_gives_its_own_gifts_whatever_else_is_looked_up_meanwhile()
    {
        Open("", ("PlayerExperience", Ladder));
        // As the bar does, which shows further levels while the experience is being taken.
        PlayerItems.OnGlobalItemsUpdate += (_, _, _) => PlayerExperience.RewardsAtLevel(9);
        // Pays for levels 1 and 2 exactly. Their gifts arrive as the player leaves them, worked
        // out with L = 1 and L = 2.
        Give(Exp, 300);
        Assert.Equal((10 + 20, 0 + 1), (Count(Coin), Count(Gem)));
        Assert.Equal([20.0, 1], PlayerExperience.RewardsAtLevel(2).Select(reward => reward.Count));
        Assert.Equal((100, PlayerExperience.RewardType.Highlight), (PlayerExperience.RewardsAtLevel(10)[0].Count, PlayerExperience.RewardsAtLevel(9)[1].RewardType));
    }

    [Fact]
    public void Gifts_fly_only_when_the_player_has_been_told_of_his_levels()
    {
        Open("", ("PlayerExperience", Ladder));
        var flown = new List<double>();
        Inventory.ItemUpdatedEventEnd += (id, count, source, display, _) =>
        {
            if (id == Coin)
                flown.Add(count);
        };
        Give(Exp, 100);
        Give(Exp, 200);
        // The gifts are counted in the store at once; what waits is the showing of them.
        Assert.Empty(flown);
        PlayerExperience.ApplyRewardEffects(null);
        // After both calls each gift must have flown once and not twice.
        PlayerExperience.ApplyRewardEffects(null);
        Play(1);
        Assert.Equal([10.0, 20], flown.Order());
    }

    [Fact]
    public void Where_levels_begin_at_nothing_what_is_left_over_goes()
    {
        var player = Open("", ("PlayerExperience", """{ "type": "PlayerExperience", "clearExtraExpOnLevelUp": true }"""));
        // The 250 beyond the price of 100 would pay for level 2 as well, but they are dropped with
        // the first step.
        Give(Exp, 350);
        Assert.Equal((2, 0), (player.level, Count(Exp)));
    }

    [Fact]
    public void A_gift_of_experience_counts_for_the_next_level()
    {
        var player = Open("", ("PlayerExperience", """
            { "type": "PlayerExperience", "levels": [{ "experienceExpression": "100", "rewardDynamicList": [{ "item": "exp", "count": "max(0, 240 - L * 120)" }] }] }
            """));
        // Level 1 takes the 100 and gives 240 - 120 = 120, which pays for level 2 and leaves 20.
        // The gift of level 2 is 240 - 240 = 0, so it ends there.
        Give(Exp, 100);
        Assert.Equal((3, 20), (player.level, Count(Exp)));
    }

    [Fact]
    public void Experience_that_suffices_after_a_load_becomes_a_level_at_once()
    {
        Open("", ("PlayerExperience", """{ "type": "PlayerExperience", "levels": [{ "experienceExpression": "1000" }] }"""));
        Give(Exp, 400);
        // 400 were too few at a price of 1000. By the new rules they pay 100 and 200, and 100
        // remain.
        Reopen("", ("PlayerExperience", Ladder));
        Assert.Equal((3, 100), (Player.Current.level, Count(Exp)));
    }

    [Fact]
    public void A_feature_opens_at_its_level_once()
    {
        var player = Open("", ("PlayerExperience", Ladder));
        var shown = new List<string>();
        Messages.OnMessageShowRequested += (text, _) => shown.Add(text);
        // Level 13 lies beyond the highest of Ladder, so that feature can not open and announces
        // itself with another text.
        var (condition, never, opened) = (new UnlockConditionLevel { RequiredLevel = 3 }, new UnlockConditionLevel { RequiredLevel = 13 }, 0);
        condition.OnUnlocked += () => opened++;
        Assert.False(condition.Init(player) || never.Init(player) || condition.IsUnlocked(true) || never.IsUnlocked(true));
        Assert.Equal([Language.Get("Level_needed", "3"), Language.Get("coming_soon")], shown);
        // Pays 100 + 200 + 300 + 400 and leads to level 5, past the required 3. The event may come
        // just once all the same.
        Give(Exp, 1000);
        Assert.True(condition.IsUnlocked(true));
        Assert.Equal(1, opened);
    }

    [Theory]
    [InlineData(20, 0)]
    [InlineData(30, 1)]
    [InlineData(90, 3)]
    public void A_level_has_four_quarters(double gain, int quarter)
    {
        var player = Open();
        Give(Exp, gain);
        // Level 3 costs 100 + 200 from the start, hence 300 less what is there already.
        Assert.Equal((quarter, 100 - gain, 300 - gain), (player.LevelQuater(), player.ExpNeedToLevel(), player.ExpNeedToLevel(3)));
        // Raises the level though the experience does not suffice.
        player.LevelUp();
        Assert.Equal(2, player.level);
    }
}
