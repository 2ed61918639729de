/*
 * Checks that a saved game from before a pack's version has its storage amounts worked out anew on
 * load, while a game already at that version is left alone.
 */
namespace Tervik.SDK.Tests.Items;

public class RedistributionTests : TownRun
{
    [Theory]
    [InlineData("1.1", 0)]
    [InlineData("1.2", 99)]
    public void A_new_version_can_sort_the_goods_of_older_games_anew(string saved, double amount)
    {
        Open(() =>
        {
            App.Version = "1.2";
            Store(new() { ["lvl"] = "9", ["ver"] = saved });
            new SceneObject("changes").Add<VCRedistributeItems>().Packs = [new() { UpdateTo = new("1.2") }];
            // 99 is a mark that no goods account for, so 0 proves that the sorting ran after this
            // handler and 99 that it did not run.
            Player.OnAfterLoaded += (_, _) => PlayerItems.Current.Storages[0].CurrentAmount = 99;
        });
        Assert.Equal(amount, PlayerItems.Current.Storages[0].CurrentAmount);
    }
}
