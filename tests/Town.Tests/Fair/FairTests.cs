namespace Tervik.Town.Tests.Fair;

public class FairTests : TownRun
{
    public FairTests()
    {
        Enter();
        // No feast comes in between.
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Player.Current.level = 6;
        Play(8);
    }

    static EntityTrader Trader => PlayerEntities.Current.GetEntity<EntityTrader>()!;

    [Fact]
    public void Fifty_planks_are_sold_in_a_few_seconds_and_paid_for_when_the_trader_is_back()
    {
        Give("plank", 50 - Count("plank"));
        var (start, coins) = (Clocks.time, Count("coin"));
        Open("Fair");
        ClickTab(1);
        Open("Add");
        Click(UIProbe.PixelOf(GUIManager.GetOpened<UIStorage>()!.SceneObject.GetAllInChildren<ItemPrefab>().Find(icon => icon.Entry?.Name == "plank")!.SceneObject));
        Click("Max");
        Open("Take");
        Open("Sell");
        Assert.InRange(Clocks.time - start, 0, 6);
        Assert.Equal((0, coins, false), (Count("plank"), Count("coin"), Trader.IsAvailable));
        Play(Trader.NextAvailableDuration + 20);
        Assert.True(Trader.IsAvailable);
        Assert.Equal(coins, Count("coin"));
        Thing("trader").OnTap();
        Play(1);
        Assert.Equal(coins + 50 * 30 * 0.9, Count("coin"));
        Assert.False(GUIManager.IsWindowOpened<UINewFestivalInterface>());
    }

    static void Give(string item, double count) => PlayerItems.Current.AddItem(new Item(ItemDatabase.Instance[item], count), null, ProcessMethod.NoCheck, DisplayType.Hidden);

    void ClickTab(int tab)
    {
        Click(UIProbe.PixelOf(WindowBase.Opened[^1].SceneObject.GetAllInChildren<TabItem>()[tab].SceneObject));
        Play(0.5);
    }
}
