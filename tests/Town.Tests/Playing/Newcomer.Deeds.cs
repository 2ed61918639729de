namespace Tervik.Town.Tests.Playing;

// What there is to do in a town.
partial class Newcomer
{
    /// <summary>Whatever he has more of than this can be sold.</summary>
    const int Plenty = 12;

    /// <summary>When he last looked into the build shop, and how much he had then.</summary>
    double coinsInShop = -1;
    int levelInShop;
    readonly HashSet<EntityData> noRoomFor = [];

    static double Coins => PlayerItems.Current.ItemCount(Item.CoinID);

    static ItemData The(string item) => ItemDatabase.Instance[item]!;

    static double Count(ItemData item) => PlayerItems.Current.ItemCount(item.ID);

    /// <summary>Deals with a window that has opened by itself.</summary>
    string? Answer()
    {
        if (WindowInSight() is not { } window)
            return null;
        var title = UIProbe.Texts(window.SceneObject).FirstOrDefault(text => text.Any(char.IsLower));
        foreach (var yes in new[] { "Finish", "Claim", "Collect", "Great!", "Continue", "Confirm" })
            if (TryTap(yes, window.SceneObject))
                return $"answers \"{title}\"";
        Dismiss(window);
        return $"closes \"{title}\"";
    }

    /// <summary>Nobody answers the one who only cheers: he leaves by himself.</summary>
    static WindowBase? WindowInSight() => GUIManager.GetWindows(typeof(WindowBase)).Find(window => window.IsOpened && window is not UIFeedBase and not UIProgressInterface and not UITapTapPanel);

    void Dismiss(WindowBase window)
    {
        if (!TryTap("Close", window.SceneObject) && !TryTap("Cancel", window.SceneObject))
            Press(Key.Escape);
        Pass(Moment);
    }

    string? Collect()
    {
        foreach (var pixel in Sight.Goods())
        {
            Tap(pixel);
            return "collects";
        }
        return null;
    }

    string? Harvest() => Work<EntityFarm>(field => field.IsReady(), Basket, "harvests") ?? Work<EntityPlant>(tree => tree.GotDrop(), Basket, "picks apples");

    string? Sow() => Work<EntityFarm>(field => field.IsIdle(), Rarest, "sows");

    /// <summary>Taps one of several things alike, and sweeps an icon of the strip over all of them.</summary>
    string? Work<T>(Func<T, bool> looks, Func<DragItemPrefab?> choose, string deed) where T : EntityBase
    {
        if (Sight.Things(looks).FirstOrDefault() is not { Thing: { } first } found)
            return null;
        Tap(found.Pixel);
        if (choose() is not { } icon)
        {
            CloseStrip();
            return null;
        }
        // The strip covers things, and the camera may have moved.
        var places = Sight.Things(looks).OrderByDescending(thing => thing.Thing == first).Select(thing => thing.Pixel).ToList();
        Sweep(UIProbe.PixelOf(icon.SceneObject), places.Take(Enough(icon)));
        CloseStrip();
        // Nothing has happened when, say, the silo is full.
        return first.IsAlive() && looks(first) ? null : deed;
    }

    /// <summary>For how many things he has what the icon stands for. Of seeds it tells itself, as one is always left.</summary>
    static int Enough(DragItemPrefab icon)
    {
        if (icon.Recipe is not { } recipe)
            return int.MaxValue;
        if (EntityFarm.IsSeed(recipe.Item.Data))
            return int.Parse(UIProbe.Texts(icon.SceneObject)[0]);
        return recipe.Components.Count == 0 ? int.MaxValue : recipe.Components.Min(part => (int)(PlayerItems.Current.ItemCount(part.id) / part.Count));
    }

    void CloseStrip()
    {
        if (UIFeedBase.CurrentFeedWindow != null)
            Press(Key.Escape);
        Pass(0.2);
    }

    static IEnumerable<DragItemPrefab> Icons() =>
        UIFeedBase.CurrentFeedWindow?.SceneObject.GetAllInChildren<DragItemPrefab>().Where(icon => icon.Active && UIProbe.CanBeHit(icon.SceneObject)) ?? [];

    static DragItemPrefab? Basket() => Icons().FirstOrDefault(icon => icon.Recipe == null);

    /// <summary>The recipe whose product he has least of, and for which he has everything.</summary>
    static DragItemPrefab? Rarest() => Icons().Where(icon => icon.Recipe != null && Enough(icon) > 0).MinBy(icon => Count(icon.Recipe!.Item.Data!));

    static bool CanMake(ItemCraftData recipe) => recipe.Level <= Level && PlayerItems.Current.CanRemoveItems(recipe.Components);

    /// <summary>Opens a building that is ready under its tent.</summary>
    string? Open()
    {
        foreach (var (site, pixel) in Sight.Things<EntityBuilder>(site => site.IsComplete))
        {
            if (site.Pack?.FinalizePrice is { } price && !PlayerItems.Current.CanRemoveItems(price))
                continue;
            Tap(pixel);
            TryTap("Finish");
            Pass(1.5);
            return $"opens {site.EntityData.Name}";
        }
        return null;
    }

    /// <summary>Takes what the animals of a yard have made, or else feeds them.</summary>
    string? Feed()
    {
        foreach (var (yard, pixel) in Sight.Things<EntityYard>(yard => yard.Units.Exists(animal => animal.jobs.GotDrop() || IsHungry(animal))))
        {
            Tap(pixel);
            var basket = Basket();
            if ((basket ?? Rarest()) is { } icon)
            {
                // They walk about meanwhile.
                Sweep(UIProbe.PixelOf(icon.SceneObject), yard.Units.Take(Enough(icon)).Select(animal => Sight.Find(animal)).OfType<Vector2>());
                CloseStrip();
                return basket != null ? $"takes from {yard.EntityData.Name}" : $"feeds {yard.EntityData.Name}";
            }
            CloseStrip();
        }
        return null;
    }

    static bool IsHungry(EntityAnimal animal) => !animal.jobs.GotJob() && !animal.jobs.GotDrop() && animal.jobs.RecipeList.Exists(CanMake);

    string? Produce()
    {
        foreach (var (workshop, pixel) in Sight.Things<EntityBusiness>(workshop => workshop.IsIdle() && workshop.EntityData.GetData<ComponentJobQueueData>()?.RecipeList.Exists(CanMake) != false))
        {
            Tap(pixel);
            if (Rarest() is { } icon)
            {
                var from = UIProbe.PixelOf(icon.SceneObject);
                Sweep(from, from + new Vector2(0, -250));
                CloseStrip();
                return $"makes {icon.Recipe?.Item.Data?.Name}";
            }
            CloseStrip();
        }
        return null;
    }

    /// <summary>Repairs what is broken.</summary>
    string? Mend()
    {
        foreach (var (ruin, pixel) in Sight.Things<EntityRepairable>(ruin => !ruin.IsRepaired && (ruin.IsRepairing ? !ruin.Job.GotJob() : CanMend(ruin))))
        {
            Tap(pixel);
            TryTap("Repair");
            return $"repairs {ruin.EntityData.Name}";
        }
        return null;
    }

    bool CanMend(EntityRepairable ruin) => ruin.Level <= Level && ruin.GetUnlockLevel() <= Level && ruin.GetPrice() is { } price && PlayerItems.Current.CanRemoveItems(price);

    /// <summary>Gives the neighbour what he wants.</summary>
    string? Give()
    {
        if (Scenes.Find<Wish>() is not { } neighbour || !Tasks.Current.ActiveQuests.Any(wish => wish.Ready))
            return null;
        var pixel = Sight.PixelOf(neighbour.Transform.Position + new Vector3(0, 0.7f, 0));
        if (!Sight.IsFree(pixel))
            return null;
        Tap(pixel);
        return "gives";
    }

    /// <summary>Clears some wood when planks are short.</summary>
    string? Clear()
    {
        if (Count(The("axe")) < 1 || Count(The("plank")) >= 6)
            return null;
        return Work<EntityGarbage>(garbage => garbage.ItemRequired == The("axe"), () => Icons().FirstOrDefault(), "clears");
    }

    /// <summary>Looks into the build shop when he is richer than the last time, and buys the cheapest thing of use.</summary>
    string? Buy()
    {
        if (Level == levelInShop && Coins < coinsInShop + 50)
            return null;
        (levelInShop, coinsInShop) = (Level, Coins);
        LookAround();
        if (!TryTap("Shop"))
            return null;
        var shop = ShopWindow.instance!;
        var offers = Enumerable.Range(0, Tabs(shop).Count).SelectMany(tab => Offers(shop, tab).ConvertAll(offer => (offer.Thing, offer.Price, Tab: tab))).ToList();
        if (offers.Count == 0)
        {
            Dismiss(shop);
            return null;
        }
        // What is new comes first, then what costs least.
        var (thing, _, page) = offers.OrderBy(offer => PlayerEntities.Current.GetEntity(offer.Thing) != null).ThenBy(offer => offer.Price).First();
        TurnTo(shop, page);
        if (Place(Cards(shop).Find(card => card.entity == thing)!))
            return $"builds {thing.Name}";
        TryTap("Cancel");
        noRoomFor.Add(thing);
        return $"finds no room for {thing.Name}";
    }

    void TurnTo(ShopWindow shop, int tab) => Tap(UIProbe.PixelOf(Tabs(shop)[tab].SceneObject));

    /// <summary>What he can afford on a page of the shop.</summary>
    List<(EntityData Thing, double Price)> Offers(ShopWindow shop, int tab)
    {
        TurnTo(shop, tab);
        return [.. from card in Cards(shop) where card.Active && !noRoomFor.Contains(card.entity!) && IsOfUse(card.entity!)
                   let price = card.entity!.GetData<ComponentShopData>()!.GetPack(Player.Current)!.Item
                   where price.id == Item.CoinID && price.Count <= Coins select (card.entity, price.Count)];
    }

    static bool IsOfUse(EntityData thing) => thing.GetData<ComponentJobQueueData>() is { RecipeList.Count: > 0 } || EntityDatabase.Instance.GetByBehaviour<EntityYard>().Contains(thing);

    static List<TabItem> Tabs(ShopWindow shop) => [.. shop.SceneObject.GetAllInChildren<TabItem>()];

    static List<ShopItem> Cards(ShopWindow shop) => [.. shop.SceneObject.GetAllInChildren<ShopItem>().Where(card => UIProbe.CanBeHit(card.SceneObject))];

    /// <summary>Drags a card over the town until its ground is green.</summary>
    bool Place(ShopItem card)
    {
        Page.Clicks++;
        var from = UIProbe.PixelOf(card.SceneObject);
        Press(from);
        for (var x = 0.2f; x <= 0.6f; x += 0.05f)
            Move(new(Screen.Size.X * x, from.Y));
        foreach (var pixel in Grounds())
        {
            Move(pixel);
            Pass(0.1);
            if (Map.DraggedObject is not { } site)
                break;
            if (Vector3.Distance(Map.DraggedObjectLastAllowedPoint, site.Transform.Position) > 0.3f)
                continue;
            Pass(0.3);
            Release();
            Pass(1);
            TryTap("Confirm");
            return Map.DraggedObject == null;
        }
        Release();
        return false;
    }

    /// <summary>Where the town is green, from the middle of the picture outwards.</summary>
    static IEnumerable<Vector2> Grounds() =>
        (from x in Enumerable.Range(1, 38) from y in Enumerable.Range(1, 28) select new Vector2(x / 39f, y / 29f) * Screen.Size)
        .Where(Sight.IsFree).OrderBy(pixel => Vector2.Distance(pixel, Screen.Size / 2));

    /// <summary>Takes what he has plenty of to the market.</summary>
    string? Sell()
    {
        var goods = ItemDatabase.Instance.Where(item => item.Settings.CategoryName is "Crops" or "Products" or "AnimalGoods" && Count(item) > Plenty).ToList();
        if (goods.Count == 0 || !TryTap("Market"))
            return null;
        var market = GUIManager.GetWindow<MarketWindow>()!;
        var sold = 0;
        for (var tab = 0; tab < 3; tab++)
        {
            Tap(UIProbe.PixelOf(market.SceneObject.GetAllInChildren<TabItem>()[tab].SceneObject));
            foreach (var row in market.SceneObject.GetAllInChildren<MarketRow>())
                while (((IPooledScrollPanelItem)row).Data is ItemData item && Count(item) > Plenty && TryTap("Sell", row.SceneObject))
                    sold++;
        }
        Dismiss(market);
        return sold > 0 ? "sells" : null;
    }
}
