/*
 * Lets the player trade at the fair and fill boxes at the circus by tapping what is on the screen.
 * Trade settles which trader is worth a visit before it taps anything, then tries to buy, and
 * sells only if nothing was bought. Selling goes through the storage window, where Find leafs
 * through the tabs until the icon can be tapped. Both entry points return a deed for the diary, or
 * null if nothing came of it.
 */
namespace Tervik.Town.Tests.Playing;

// What there is to do at the fair and the circus.
partial class Newcomer
{
    /// <summary>The part of his coins that he spends on a single thing.</summary>
    const double Purse = 0.2;

    /// <summary>Takes the trader's coins, buys what he lacks, and sends him off with what he has plenty of.</summary>
    string? Trade(int keep = Plenty)
    {
        foreach (var (trader, pixel) in Sight.Things<EntityTrader>(trader => trader is { IsRepaired: true, IsAvailable: true }))
        {
            // Read before the tap, because the tap is what collects the coins.
            var isPaid = trader.IsPendingReward;
            // Materials count only if the caller passes a keep below Plenty. The comparison is
            // strict: with a keep of 10, an item needs 11 to spare.
            List<ItemData> plenty = [.. ItemDatabase.Instance.Where(item => trader.GetMaxSellCount(item) > 0 && (item.Settings.CategoryName != "Materials" || keep < Plenty) && Spare(item) > keep).OrderByDescending(Spare).Take(trader.MaxSellItems)];
            if (!isPaid && plenty.Count == 0 && !trader.Items.Exists(goods => IsWanted(trader, goods)))
                continue;
            Tap(pixel);
            if (isPaid)
                return "gets coins from the trader";
            var window = GUIManager.GetWindow<UINewFestivalInterface>()!;
            var deed = BuyGoods(window, trader) ?? SellGoods(window, plenty, keep);
            if (window.IsOpened)
                Dismiss(window);
            return deed;
        }
        return null;
    }

    /// <summary>Fills a box of the circus, if he has everything for it.</summary>
    string? FillBox()
    {
        if (PlayerEntities.Current.GetEntity<EntityCircus>() is not { IsAllComplete: false } circus)
            return null;
        // One box per call, and only one whose point slightly above its base is free to be tapped.
        foreach (var box in circus.GetViewComponentsInChildren<EntityCircusBox>()!.Where(box => box.Quest is { IsComplete: false, Ready: true }))
            if (Sight.PixelOf(box.Transform.Position + new Vector3(0, 0.3f, 0)) is var pixel && Sight.IsFree(pixel))
            {
                Tap(pixel);
                return "fills a box of the circus";
            }
        return null;
    }

    /// <summary>
    /// With 1000 coins, a price of 199 passes and one of 200 does not.
    /// </summary>
    static bool IsWanted(EntityTrader trader, EntityTrader.ItemFlagged goods) => !goods.IsBought && Count(goods.Data!) < 3 && trader.GetBuyPrice(goods).Count < Purse * Coins;

    string? BuyGoods(UINewFestivalInterface window, EntityTrader trader)
    {
        TurnTo(window, (int)UINewFestivalInterface.Mode.Buy);
        Pass(1);
        // The trader may have left meanwhile, and his goods with him.
        var boxes = window.SceneObject.GetAllInChildren<FestivalBoxItem>();
        // Boxes and goods are matched by index, so the shorter list sets the limit.
        for (var i = 0; i < Math.Min(boxes.Count, trader.Items.Count); i++)
            if (trader.Items[i] is var goods && IsWanted(trader, goods))
            {
                Tap(UIProbe.PixelOf(boxes[i].SceneObject));
                // The goods themselves tell whether the tap bought them; if not, the next box gets
                // its turn.
                if (goods.IsBought)
                    return $"buys {goods.Name}";
            }
        return null;
    }

    string? SellGoods(UINewFestivalInterface window, List<ItemData> plenty, int keep)
    {
        TurnTo(window, (int)UINewFestivalInterface.Mode.Sell);
        Pass(1);
        foreach (var item in plenty)
        {
            if (!TryTap("Add", window.SceneObject) || GUIManager.GetOpened<UIStorage>() is not { } storage)
                break;
            if (Find(item, storage) is { } icon)
            {
                Tap(UIProbe.PixelOf(icon.SceneObject));
                TryTap("Max", storage.SceneObject);
                // Starts from the maximum and holds "Less" for longer the more he wants to keep:
                // 0.95 seconds for a keep of 10.
                Hold(UIProbe.PixelOf(UIProbe.Find("Less", storage.SceneObject)!), 0.35 + 0.06 * keep);
                TryTap("Take", storage.SceneObject);
            }
            else
                Dismiss(storage);
            Pass(1);
        }
        // Reached also after a break above, so that what was already added is still sold.
        return TryTap("Sell", window.SceneObject) ? "sells" : null;
    }

    /// <summary>Looks for an item on all tabs of both storages.</summary>
    ItemPrefab? Find(ItemData item, UIStorage storage)
    {
        // The step of the loop taps "Next" to get from one storage to the other. A storage without
        // tabs is still searched once, thanks to the minimum of 1.
        for (var building = 0; building < 2; building++, TryTap("Next", storage.SceneObject))
            for (var tab = 0; tab < Math.Max(1, Tabs(storage).Count); tab++)
            {
                TurnTo(storage, tab);
                Pass(Moment);
                if (InSight() is { } found)
                    return found;
                // Icons further down can't be hit until the list is scrolled, hence the second
                // look.
                Scroll(storage);
                if (InSight() is { } further)
                    return further;
            }
        return null;

        ItemPrefab? InSight() => storage.SceneObject.GetAllInChildren<ItemPrefab>().Find(icon => icon.Entry == item && UIProbe.CanBeHit(icon.SceneObject));
    }
}
