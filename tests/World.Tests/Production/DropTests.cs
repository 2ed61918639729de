/*
 * Checks how finished goods leave a workshop's queue for the barn. With puts drops straight into a
 * mill, so no job has to run; the tests then claim by piece, by kind or all at once and compare
 * what still waits with what PlayerItems holds. The barn's room of 10 decides which claims fail.
 */
namespace Tervik.World.Tests.Production;

public class DropTests : Workshops
{
    static ComponentJobQueueData With(params (string Item, int Count)[] drops)
    {
        var mill = Start("mill");
        mill.SetDrop([.. drops.Select(drop => new EntityDrop(The(drop.Item), drop.Count))]);
        return mill;
    }

    [Fact]
    public void A_single_piece_can_be_collected()
    {
        var mill = With(("flour", 3));
        var isEmpty = false;
        mill.OnDropsClaimed += _ => isEmpty = true;
        Assert.True(mill.ClaimDrop(one: true, ProcessMethod.Reject));
        // One flour brings 1 experience although its expOnUse is 0.2, and isEmpty stays false
        // while 2 flour wait.
        Assert.Equal(("2 flour", 1, 1, false), (Waiting(mill), Items.ItemCount("flour"), Items.Experience.Count, isEmpty));
        Assert.True(mill.ClaimDrop(one: false, ProcessMethod.Reject));
        Assert.Equal((3, true), (Items.ItemCount("flour"), isEmpty));
    }

    [Theory]
    [InlineData(2, true, "1 bread", 5)]
    [InlineData(9, false, "1 bread, 9 wheat", 3)]
    public void Everything_of_a_kind_comes_along_as_far_as_there_is_room(int more, bool isAll, string left, int stored)
    {
        var offered = 0;
        PlayerItems.Storage.OnUpgradeRequested += _ => offered++;
        var mill = With(("wheat", 3), ("bread", 1), ("wheat", more));
        Assert.Equal(isAll, mill.ClaimDrop(mill.GetDrop()[0], false, DisplayType.Drop, byType: true, putOnStore: true, ProcessMethod.Reject));
        // With 2 more, 3 + 2 = 5 wheat fit. With 9 more, 3 + 9 = 12 would pass 10, so the second
        // stack stays whole, the claim returns false and an upgrade is offered once.
        Assert.Equal((left, stored, stored * 2, isAll ? 0 : 1), (Waiting(mill), Items.ItemCount("wheat"), Items.Experience.Count, offered));
    }

    [Fact]
    public void Things_that_only_fit_one_by_one_are_not_collected_together()
    {
        var offered = 0;
        PlayerItems.Storage.OnUpgradeRequested += _ => offered++;
        var mill = With(("flour", 6), ("bread", 6));
        // 6 + 6 = 12 exceeds 10, and with true nothing moves at all. With false the flour goes in,
        // and the call succeeds though the bread stays behind.
        Assert.False(mill.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.Reject));
        Assert.Equal(("6 flour, 6 bread", 0, 1), (Waiting(mill), Items.ItemCount("flour"), offered));
        Assert.True(mill.ClaimDropAll(false, null, DisplayType.Normal, ProcessMethod.Reject));
        Assert.Equal(("6 bread", 6), (Waiting(mill), Items.ItemCount("flour")));
    }

    [Fact]
    public void A_good_day_brings_more_but_no_more_experience()
    {
        var mill = With(("wheat", 3));
        Assert.True(mill.ClaimDropAll(true, new() { [The("wheat")] = 1.5f }, DisplayType.Normal, ProcessMethod.Reject));
        // 3 * 1.5 = 4.5 is cut to 4, while experience follows the 3 that were made: 3 * 2 = 6.
        Assert.Equal((4, 6), (Items.ItemCount("wheat"), Items.Experience.Count));
    }

    [Fact]
    public void A_single_claim_can_be_forbidden()
    {
        var mill = With(("wheat", 3));
        mill.OnTryClaim += (ComponentJobQueueData _, ref bool isAllowed) => isAllowed = false;
        Assert.False(mill.ClaimDrop(false, ProcessMethod.Reject));
        // The veto of OnTryClaim does not reach ClaimDropAll; the repeat fails because nothing is
        // left.
        Assert.True(mill.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.Reject));
        Assert.False(mill.ClaimDropAll(true, null, DisplayType.Normal, ProcessMethod.Reject));
    }
}
