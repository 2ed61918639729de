/*
 * Gives a simulated player at level 12 four each of bread and shovels, and lets him play until the
 * ruins have a level and hold no reward.
 */
namespace Tervik.Town.Tests.Playing;

public class ExplorerTests
{
    [Fact]
    public void Whoever_has_what_explorers_need_gets_their_finds_however_often_he_closes_the_game()
    {
        using var player = new Newcomer(seed: 3, restless: 0.3);
        Player.Current.level = 12;
        foreach (var item in new[] { "bread", "shovel" })
            PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], 4), null, ProcessMethod.NoCheck, DisplayType.Hidden);
        // Finds that still wait to be collected keep the run going.
        player.PlayUntil(() => PlayerEntities.Current.GetEntity<EntityRuins>() is { CurrentLevel: > 0, HasReward: false });
        Assert.Empty(player.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"{player.Diary}");
    }
}
