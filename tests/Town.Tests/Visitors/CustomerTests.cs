namespace Tervik.Town.Tests.Visitors;

public class CustomerTests : TownRun
{
    static UIMobsInterface Window => GUIManager.GetWindow<UIMobsInterface>()!;

    static List<EntityCustomer> Waiting => EntityCustomer.Customers.FindAll(customer => customer.IsWaitingForQuest);

    [Fact]
    public void Somebody_comes_asks_for_something_pays_for_it_and_goes_home_happy()
    {
        Welcome();
        var customer = Waiting[0];
        var order = customer.Quest!;
        Supply(order);
        var coins = Count("coin");
        Click(PixelOf(customer.ViewObjectWorldPosition + new Vector3(0, 0.5f, 0)));
        Play(1.5);
        Assert.True(Window.IsOpened);
        Click("Here you are!");
        Play(0.5);
        Assert.False(Window.IsOpened);
        Assert.True(Count("coin") > coins);
        Assert.All(order.Tasks, line => Assert.Equal(0, PlayerItems.Current.ItemCount(line.id)));
        Assert.Equal((EntityState.MOVE_OUT, null), (customer.CurrentEntityState, customer.Quest));
        Play(40);
        Assert.False(customer.ViewObject.IsAlive());
    }

    /// <summary>Lets those come who come first.</summary>
    void Welcome()
    {
        Enter();
        // A new level brings more than visitors.
        WindowBase.CanOpenGlobal += window => window is UIMobsInterface or UIDialog;
        Player.Current.level = 3;
        Play(40);
        Assert.Equal(2, Waiting.Count);
    }

    static void Supply(QuestInfo order)
    {
        foreach (var line in order.Tasks)
        {
            PlayerItems.Current.RemoveItem(line.id, PlayerItems.Current.ItemCount(line.id), null, DisplayType.Hidden);
            PlayerItems.Current.AddItem(line, null, ProcessMethod.NoCheck, DisplayType.Hidden);
        }
    }
}
