/*
 * Covers what the local shop and the video card do when left off and when switched on. OpenShop
 * enables the one LocalStore, Buy then orders a bundle and answers the dialog, and the tests check
 * gems, subscriptions, storage texts or the order of ad events.
 */
namespace Tervik.Town.Tests.Bank;

/// <summary>A desktop has no shop and no advertisements. What stands in for them is off until a designer wants it.</summary>
public class StandInTests : TownRun
{
    [Fact]
    public void Out_of_the_box_nothing_is_sold_and_no_video_is_offered()
    {
        Enter();
        // A high level, so that no offer stays away merely because the player is too new.
        Player.Current.level = 20;
        Play(60);
        Assert.All(BankBundles.list!, good => Assert.False(good.CanPurchase));
        Assert.False(AdsTervik.RewardVideoReady("wheel") || AdsTervik.RewardVideoReady("anything"));
        Assert.False(OfferWallTervik.OffersCached || SpecialOffers.IsActive);
        Open("Settings");
        Click("Close");
        Play(1);
        Assert.Empty(WindowBase.Opened);
    }

    [Fact]
    public void The_local_shop_asks_and_gives_and_remembers_subscriptions()
    {
        Enter();
        OpenShop();
        Buy("gems_small", "Cancel");
        // Cancelling must leave the 20 gems untouched; accepting adds 80 and makes 100.
        Assert.Equal(20, Count("gem"));
        Buy("gems_small", "Take it");
        Assert.Equal(100, Count("gem"));
        Buy("farmers_club", "Take it");
        Assert.True(VIP.BoosterIsUnlocked(VIP.BoosterType.FreeSeeds));

        ComeBack(after: 31 * 86400);
        // 31 days later the benefit still holds after loading and ends only once the shop is
        // enabled again, so the order of these three checks matters.
        Assert.True(VIP.BoosterIsUnlocked(VIP.BoosterType.FreeSeeds));
        OpenShop();
        Assert.False(VIP.BoosterIsUnlocked(VIP.BoosterType.FreeSeeds));
    }

    [Fact]
    public void An_endless_barn_tells_what_lies_there_and_no_end()
    {
        Enter();
        OpenShop();
        Buy("big_barns", "Take it");
        var planks = ItemDatabase.Instance["plank"]!.ID;
        PlayerItems.Current.AddItem(planks, 400, null, ProcessMethod.NoCheck, DisplayType.Normal);
        Play(2.5);
        var barn = PlayerItems.Current.GetStorage(planks);
        // Texts must be the bare amount, since an endless barn has no size to show beside it.
        Assert.Equal([$"{barn.CurrentAmount}"], UIProbe.Texts(DropAnimator.GetIndicator(planks)!.SceneObject));
        UIStorage.Show(barn);
        Play(3);
        Assert.Contains($"{barn.CurrentAmount}", UIProbe.Texts());
        Assert.Null(UIProbe.Find("Extend"));
    }

    [Fact]
    public void Whoever_waits_for_the_end_of_the_card_is_rewarded()
    {
        Enter();
        var told = new List<AdEvent>();
        var card = GUIManager.GetWindow<AdCard>()!;
        card.Happened += (_, _, what) => told.Add(what);
        GUIManager.OpenWindow<UIRoulette>();
        card.Show(AdFormat.Rewarded, "test");
        Play(2);
        Assert.True(GUIManager.IsWindowOpened<UIRoulette>(), "What offered the video goes on after it.");
        Click("Close");
        Play(1);
        // Closed after 2 seconds, the card reports only that it was hidden, with no reward.
        Assert.Equal([AdEvent.Hidden], told);
        card.Show(AdFormat.Rewarded, "test");
        Play(6);
        Click("Close");
        // The list keeps the first showing's event. After 6 seconds the reward is reported, and it
        // comes before the card is hidden.
        Assert.Equal([AdEvent.Hidden, AdEvent.RewardReceived, AdEvent.Hidden], told);
    }

    void OpenShop()
    {
        // Single throws unless exactly one store is found.
        Scenes.FindAll<LocalStore>().Single().IsEnabled = true;
        Play(1);
    }

    void Buy(string tag, string answer)
    {
        Store.Buy(BankBundles.getByTag(tag)!.ShopTag);
        // Gives the dialog time to appear before its answer is clicked.
        Play(0.6);
        Click(answer);
        Play(0.6);
    }
}
