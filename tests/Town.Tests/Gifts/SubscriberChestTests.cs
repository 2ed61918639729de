/*
 * Checks when the subscribers' chest appears and whom it serves. OpenShop switches the store on,
 * which makes the chest visible; tapping it then opens UISubscribe for others and the gift window
 * for subscribers. The animator flag isSubscribe is read before and after the purchase, as that is
 * how the chest shows its owner.
 */
namespace Tervik.Town.Tests.Gifts;

public class SubscriberChestTests : TownRun
{
    static EntitySubscribtion Chest => PlayerEntities.Current.GetEntities<EntitySubscribtion>().Single();

    /// <summary>
    /// Searches the current view at each call, so after the view is rebuilt it gives the new
    /// animator. It needs a view, hence OpenShop first.
    /// </summary>
    static Animator Look => Chest.GetViewComponentInChildren<Animator>()!;

    [Fact]
    public void A_chest_for_subscribers_is_there_only_where_a_subscription_can_be_had()
    {
        Enter();
        Player.Current.level = 4;
        Assert.False(Chest.ViewObject.IsAlive());
        Assert.False(Chest.IsUnlocked);
        OpenShop();
        Assert.True(Chest.ViewObject.IsAlive());
        WindowBase.CanOpenGlobal += window => window is UISubscribe;
        Thing("subscriber-chest").OnTap();
        Assert.True(GUIManager.IsWindowOpened<UISubscribe>());
    }

    [Fact]
    public void Subscribers_take_a_gift_a_day_and_always_see_that_the_chest_is_theirs()
    {
        Enter();
        Player.Current.level = 4;
        OpenShop();
        Assert.False(Look.GetBool("isSubscribe"));
        // Buys the first bundle that carries the subscription booster, so the test doesn't depend
        // on a tag.
        VirtualGood.Purchase(BankBundles.list!.Find(good => good.GotBooster(VIP.BoosterType.Subscribtion))!.ShopTag);
        Assert.True(Look.GetBool("isSubscribe"));
        WindowBase.CanOpenGlobal -= LeaveGifts;
        WindowBase.CanOpenGlobal += window => window is UIDailyBonus;
        Thing("subscriber-chest").OnTap();
        Play(1);
        var gems = Count("gem");
        Click("Collect");
        Play(2);
        Assert.Equal(gems + 3, Count("gem"));
        Assert.True(Chest.IsCollected);
        // Also who finds it anew sees whose it is.
        Chest.ViewObjectDestroy();
        Chest.ViewObjectCreate();
        Assert.True(Look.GetBool("isSubscribe"));
    }

    void OpenShop()
    {
        // The store is looked for among inactive objects too, and the second of play lets the
        // chest's view appear.
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = true;
        Play(1);
    }
}
