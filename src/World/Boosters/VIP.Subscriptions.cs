/*
 * Keeps booster levels and period ends in step with what the shop says about subscriptions. A
 * purchase records the bundle's tag, raises its boosters and may start a timer; when that runs
 * out, the shop is reloaded and OnTimerCompleted either starts the next period or lowers the
 * boosters. OnIapLoaded makes the same comparison whenever a catalogue arrives. Tags have to
 * change before levels, because capped boosters count them.
 */
namespace Tervik.SDK;

partial class VIP
{
    /// <summary>Begins the present period of what a bundle grants.</summary>
    public static void StartTimer(VirtualGood bundle)
    {
        foreach (var booster in bundle.GetBoosters())
        {
            booster.Owner.unsufficientFundsEndTime = -1;
            var remaining = Store.RemainingSeconds(bundle.ShopTag);
            // Below 0 there is no period to time, and the stored end stays as it was.
            if (remaining < 0)
                return;
            var end = Clocks.time + remaining;
            // The shop is reloaded first, so that OnTimerCompleted judges by answers from after
            // the period's end.
            Delay.CallInQueueAt(() => Store.Reload(() => booster.Owner.OnTimerCompleted(bundle)), null, end, null, Delay.Priority.Normal);
            boosterTimers[(int)booster.BoosterType] = end;
        }
    }

    static void CheckProductType(VirtualGood good, ref ProductKind kind)
    {
        if (good.GotBooster(BoosterType.Subscribtion))
            kind = ProductKind.Subscription;
    }

    void OnGoodPurches(VirtualGood bundle)
    {
        // Comes before the levels: with one granting tag held and this as the second, a capped
        // booster gets level 2.
        activeSubscriptions.AddOnce(bundle.Tag);
        var isTimed = false;
        foreach (var booster in bundle.GetBoosters())
        {
            BoosterAddLevel(booster);
            OnVIPBoosterActiveChanged?.Invoke(booster.BoosterType, true);
            // The timers of a subscription that renews itself come with the shop's next report.
            isTimed |= !BoosterIsUnlocked(booster.BoosterType) || Store.AutoRenewing(bundle.ShopTag) == StoreAnswer.No;
        }
        if (isTimed && Store.Subscribed(bundle.ShopTag) != StoreAnswer.Unsupported)
            StartTimer(bundle);
    }

    /// <summary>A period is over. The shop knows whether the next one has begun.</summary>
    void OnTimerCompleted(VirtualGood bundle)
    {
        // A bundle that was never taken, has ended already or was bought for good has no period.
        if (!activeSubscriptions.Contains(bundle.Tag) || BankBundles.KindOf(bundle) != ProductKind.Subscription)
            return;
        var isRenewing = Store.AutoRenewing(bundle.ShopTag) == StoreAnswer.Yes;
        var isSubscribed = Store.Subscribed(bundle.ShopTag) == StoreAnswer.Yes;
        // A subscription also goes on without a clear yes to renewal, as long as the shop denies
        // that it was cancelled.
        if (isSubscribed && (isRenewing || Store.Cancelled(bundle.ShopTag) == StoreAnswer.No))
        {
            StartTimer(bundle);
            return;
        }
        activeSubscriptions.Remove(bundle.Tag);
        foreach (var booster in bundle.GetBoosters())
            RemoveSubscribtionBonuses(booster);
        // Still renewing here means that it isn't subscribed, as otherwise the next period would
        // have begun above.
        if (isRenewing)
            RequestRefresh();
    }

    /// <summary>Looks once after the start whether what was subscribed still is.</summary>
    void CheckUnsubscribe(BoosterType type)
    {
        if (!BoosterIsUnlocked(type))
            return;
        var (isSubscribed, hasLapsed) = (false, false);
        // One subscribed bundle is enough to keep the booster. Only when none is left does it lose
        // a level, once, however many bundles lapsed.
        foreach (var bundle in BankBundles.list ?? [])
        {
            if (!bundle.GotBooster(type))
                continue;
            if (Store.Subscribed(bundle.ShopTag) == StoreAnswer.Yes)
            {
                activeSubscriptions.AddOnce(bundle.Tag);
                isSubscribed = true;
                continue;
            }
            activeSubscriptions.Remove(bundle.Tag);
            hasLapsed |= Store.AutoRenewing(bundle.ShopTag) == StoreAnswer.Yes;
        }
        if (isSubscribed)
            return;
        RemoveSubscribtionBonuses(type);
        if (hasLapsed)
            RequestRefresh();
    }

    /// <summary>The shop has told its offers, perhaps before the player's game is there; then that asks once more.</summary>
    void OnIapLoaded()
    {
        if (Player.Current is not { LoadingPhase: >= Player.LoadPhase.Load })
            return;
        // Refreshing first may move the ends further out, so the loop below waits for the new
        // times.
        foreach (var bundle in BankBundles.list ?? [])
            if (bundle.GotBooster(BoosterType.Subscribtion))
                Refresh(bundle);
        for (var type = BoosterType.Multitool; (int)type < boosterTimers.Length; type++)
            if (boosterTimers[(int)type] > Clocks.time)
                AwaitEnd(type);
    }

    void Refresh(VirtualGood bundle)
    {
        var remaining = Store.RemainingSeconds(bundle.ShopTag);
        if (remaining <= 0)
        {
            OnTimerCompleted(bundle);
            return;
        }
        foreach (var booster in bundle.GetBoosters())
        {
            ref var end = ref boosterTimers[(int)booster.BoosterType];
            // Keeps the later end when several bundles grant a booster: with 5000 stored, a bundle
            // with 600 left at 1000 gives 1600 and changes nothing.
            end = Math.Max(end, Clocks.time + remaining);
        }
        // The shop reports a period for a bundle that the saved game doesn't know, so it is
        // treated as a purchase.
        if (!activeSubscriptions.Contains(bundle.Tag))
            OnGoodPurches(bundle);
    }

    void AwaitEnd(BoosterType type)
    {
        OnVIPBoosterActiveChanged?.Invoke(type, true);
        // Queues a call for each bundle that grants the booster; OnTimerCompleted ignores those
        // the player doesn't hold.
        foreach (var bundle in BankBundles.list ?? [])
            if (bundle.GotBooster(type))
                Delay.CallInQueueAt(() => OnTimerCompleted(bundle), null, boosterTimers[(int)type], null, Delay.Priority.Normal);
    }

    void RequestRefresh()
    {
        // Set before the event, so that listeners asking for UnsufficientFunds already see the new
        // deadline.
        unsufficientFundsEndTime = Clocks.time + unsufficientFundsCooldown;
        OnSubscriptionRefreshRequested?.Invoke();
    }
}
