namespace Tervik.Town.Tests.Playing;

// What there is to do in a town.
partial class Newcomer
{
    /// <summary>Whatever he has more of than this can be sold.</summary>
    const int Plenty = 12;

    /// <summary>The part of his money that he spends on something pretty when there is nothing of use.</summary>
    const int Pleasure = 10;

    /// <summary>Seconds in which he uses up what he has before he tries to collect more.</summary>
    const long Crowded = 60;

    long crowdedUntil;

    /// <summary>When he last looked into the build shop, and how much he had then.</summary>
    double coinsInShop = -1;

    int levelInShop;
    readonly HashSet<EntityData> noRoomFor = [];

    static double Coins => PlayerItems.Current.ItemCount(Item.CoinID);

    static ItemData The(string item) => ItemDatabase.Instance[item]!;

    static double Count(ItemData item) => PlayerItems.Current.ItemCount(item.ID);

    /// <summary>How many he has beyond what the first order on the board takes.</summary>
    static double Spare(ItemData item) =>
        Count(item) - (PlayerEntities.Current.GetEntities<EntityBoard>().SelectMany(board => board.GetTasks()).FirstOrDefault(order => order.time <= 0)?.Tasks.Where(line => line.id == item.ID).Sum(line => line.Count) ?? 0);

    /// <summary>Deals with a window that has opened by itself.</summary>
    protected string? Answer()
    {
        if (WindowInSight() is not { } window)
            return null;
        var title = UIProbe.Texts(window.SceneObject).FirstOrDefault(text => text.Any(char.IsLower));
        foreach (var yes in new[] { "Finish", "Claim", "Collect", "Great!", "Continue", "Confirm" })
            if (TryTap(yes, window.SceneObject))
                return $"answers \"{title}\"";
        if (title is "Barn" or "Silo")
            return MakeRoom(window);
        Dismiss(window);
        return $"closes \"{title}\"";
    }

    /// <summary>Extends a full storage if he has what that takes, or else sells most of what he has.</summary>
    string? MakeRoom(WindowBase offer)
    {
        TryTap("dialog-yes", offer.SceneObject);
        if (WindowInSight() is not { } question)
            return "extends a storage";
        Dismiss(question);
        crowdedUntil = Clocks.time + Crowded;
        return Trade(keep: 3) ?? "is out of room";
    }

    /// <summary>Nobody answers the one who only cheers: he leaves by himself.</summary>
    static WindowBase? WindowInSight() => GUIManager.GetWindows(typeof(WindowBase)).Find(window => window.IsOpened && !window.Settings.IsSecondary() && window is not UIFeedBase and not UIProgressInterface and not UITapTapPanel);

    void Dismiss(WindowBase window)
    {
        if (!TryTap("Close", window.SceneObject) && !TryTap("Cancel", window.SceneObject))
            Press(Key.Escape);
        Pass(Moment);
    }

    /// <summary>Gives away and uses up what he has while a storage is full.</summary>
    string? Relieve() => Clocks.time < crowdedUntil ? Deliver() ?? Serve() ?? Ship() ?? FillBox() ?? Produce() ?? Buy() ?? Trade(keep: 3) : null;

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
        return recipe.Components.Count == 0 ? int.MaxValue : recipe.Components.Min(part => (int)(Spare(part.Data!) / part.Count));
    }

    /// <summary>Unless the game has just told him something, such as that the barn is full.</summary>
    void CloseStrip()
    {
        if (UIFeedBase.CurrentFeedWindow != null && WindowInSight() == null)
            Press(Key.Escape);
        Pass(0.2);
    }

    static IEnumerable<DragItemPrefab> Icons() =>
        UIFeedBase.CurrentFeedWindow?.SceneObject.GetAllInChildren<DragItemPrefab>().Where(icon => icon.Active && UIProbe.CanBeHit(icon.SceneObject)) ?? [];

    static DragItemPrefab? Basket() => Icons().FirstOrDefault(icon => icon.Recipe == null);

    /// <summary>The recipe whose product somebody asks for, or else he lacks most, and for which he has everything.</summary>
    static DragItemPrefab? Rarest() => Icons().Where(icon => icon.Recipe != null && Enough(icon) > 0).MinBy(icon => (!IsAskedFor(icon.Recipe!.Item), Spare(icon.Recipe.Item.Data!)));

    static bool IsAskedFor(Item item) =>
        QuestManager.Current.activeQuests.Exists(quest => quest.Active?.logic.OfType<QuestLogicCollect>().Any(goal => goal.Item.id == item.id && !goal.IsMet()) == true);

    static bool CanMake(ItemCraftData recipe) => recipe.Level <= Level && recipe.Components.TrueForAll(part => Spare(part.Data!) >= part.Count);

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
            if (Basket() is { } basket)
            {
                Tap(UIProbe.PixelOf(basket.SceneObject));
                CloseStrip();
                return $"takes from {yard.EntityData.Name}";
            }
            if (Rarest() is { } icon)
            {
                // Over the whole yard: one or the other may stand behind the house.
                var hungry = yard.Units.Where(IsHungry).Select(animal => Sight.PixelOf(animal.ViewObjectWorldPosition + new Vector3(0, 0.3f, 0))).Where(Sight.IsFree).ToList();
                if (hungry.Count == 0)
                {
                    CloseStrip();
                    LookAround();
                    return null;
                }
                Sweep(UIProbe.PixelOf(icon.SceneObject), hungry.Take(Enough(icon)));
                CloseStrip();
                return $"feeds {yard.EntityData.Name}";
            }
            CloseStrip();
        }
        return null;
    }

    static bool IsHungry(EntityAnimal animal) => !animal.jobs.GotJob() && !animal.jobs.GotDrop() && animal.jobs.RecipeList.Exists(CanMake);

    string? Produce()
    {
        foreach (var (workshop, pixel) in Sight.Things<EntityProducer>(workshop => (workshop is EntityMovingProducer { IsHungry: true } || workshop is EntityBusiness && workshop.IsIdle()) && workshop.EntityData.GetData<ComponentJobQueueData>()?.RecipeList.Exists(CanMake) != false))
        {
            Tap(pixel);
            if (Rarest() is { } icon)
            {
                Sweep(UIProbe.PixelOf(icon.SceneObject), Sight.Find(workshop) ?? pixel);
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

    /// <summary>Serves somebody in the street who asks for what he has.</summary>
    string? Serve()
    {
        foreach (var (visitor, pixel) in Sight.Things<EntityNPC>(visitor => visitor is { IsWaitingForQuest: true, Quest.Ready: true }))
        {
            Tap(pixel);
            if (GUIManager.GetWindow<UIMobsInterface>() is not { IsOpened: true } window)
                continue;
            Pass(Moment);
            if (TryTap("Here you are!", window.SceneObject))
                return $"serves the {visitor.EntityData.Name}";
            Dismiss(window);
        }
        return null;
    }

    /// <summary>Picks up what lies or hops about.</summary>
    string? Find()
    {
        foreach (var pixel in Sight.Finds())
        {
            Tap(pixel);
            return "picks something up";
        }
        return null;
    }

    /// <summary>Clears away what he has the tool for.</summary>
    string? Clear() =>
        ItemDatabase.Instance.Where(tool => tool.Settings.CategoryName == "Tools" && Count(tool) >= 1)
            .Select(tool => Work<EntityCollectable>(thing => thing.ItemRequired == tool, () => Icons().FirstOrDefault(), $"uses {tool.Name}")).FirstOrDefault(deed => deed != null);

    /// <summary>Rubs leaves away, heap by heap.</summary>
    string? Rake()
    {
        foreach (var (pile, pixel) in Sight.Things<EntityClearable>(_ => true))
        {
            Tap(pixel);
            if (Icons().FirstOrDefault() is not { } rake)
                continue;
            var heaps = pile.GetViewComponentsInChildren<ClearableObjectItem>()!.Select(heap => Sight.PixelOf(heap.Transform.Position + new Vector3(0, 0.15f, 0)));
            Sweep(UIProbe.PixelOf(rake.SceneObject), heaps.SelectMany(heap => Enumerable.Repeat(heap, 11)));
            CloseStrip();
            return "rakes leaves";
        }
        return null;
    }

    /// <summary>Sends off an order for which he has everything.</summary>
    string? Deliver()
    {
        foreach (var (board, pixel) in Sight.Things<EntityBoard>(board => board.IsAvailable && (board.GotRewards || board.GetTasks().Exists(order => order is { time: <= 0, Ready: true }))))
        {
            var isPaid = board.GotRewards;
            Tap(pixel);
            if (isPaid)
                return "unloads the wagon";
            // The papers appear one after the other.
            Pass(1);
            if (TryTap("Send"))
                return "sends an order";
        }
        return null;
    }

    /// <summary>Buys land, and opens what has been cleared.</summary>
    string? Spread()
    {
        foreach (var area in AreaManager.Instance.AllAreas.Where(area => area.EnabledForOpen && !area.Unlocked && (area.UnlockFinishTime > 0 ? area.UnlockFinishTime <= Clocks.time : CanSpread(area))))
            foreach (var pixel in area.Nodes.Where(node => node.Count == 0).Select(node => Sight.PixelOf(node.WorldPosition)).Where(Sight.IsFree).Take(1))
            {
                Tap(pixel);
                Pass(0.5);
                TryTap("dialog-yes");
                noRoomFor.Clear();
                return "spreads";
            }
        return null;
    }

    /// <summary>Whether he can buy land and still has something to build on it.</summary>
    static bool CanSpread(Area area) => !area.HaveError() && area.Price.TrueForAll(item => PlayerItems.Current.ItemCount(item.id) >= 2 * item.Count);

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
        // What is of use comes first, then what is new, then what costs least.
        var (thing, _, page) = offers.OrderByDescending(offer => IsOfUse(offer.Thing)).ThenBy(offer => PlayerEntities.Current.GetEntity(offer.Thing) != null).ThenBy(offer => offer.Price).First();
        TurnTo(shop, page);
        if (!Cards(shop).Exists(card => card.entity == thing))
            Scroll(shop);
        if (Cards(shop).Find(card => card.entity == thing) is { } offer && Place(offer))
            return $"builds {thing.Name}";
        TryTap("Cancel");
        noRoomFor.Add(thing);
        return $"finds no room for {thing.Name}";
    }

    /// <summary>Chooses a tab, unless something else has opened by itself just then.</summary>
    void TurnTo(WindowBase window, int tab)
    {
        if (Tabs(window).ElementAtOrDefault(tab) is { } found)
            Tap(UIProbe.PixelOf(found.SceneObject));
    }

    /// <summary>Turns the wheel over a list that lies in the middle of a window, until it rests.</summary>
    void Scroll(WindowBase window)
    {
        if (window.SceneObject.GetInChildren<ScrollView>() is not { } list)
            return;
        Wheel(UIProbe.PixelOf(list.SceneObject), -3);
        Pass(Moment);
    }

    /// <summary>What he can afford on a page of the shop.</summary>
    List<(EntityData Thing, double Price)> Offers(ShopWindow shop, int tab)
    {
        TurnTo(shop, tab);
        var things = Available().ToHashSet();
        Scroll(shop);
        things.UnionWith(Available());
        return [.. from thing in things where !noRoomFor.Contains(thing)
                   let price = thing.GetData<ComponentShopData>()!.GetPack(Player.Current)!.Item
                   where price.id == Item.CoinID && price.Count <= (IsOfUse(thing) ? Coins : Coins / Pleasure) select (thing, price.Count)];

        // The cards change what they show while the page is turned.
        List<EntityData> Available() => Cards(shop).FindAll(card => card.Active).ConvertAll(card => card.entity!);
    }

    static bool IsOfUse(EntityData thing) => thing.GetData<ComponentJobQueueData>() is { RecipeList.Count: > 0 } || EntityDatabase.Instance.GetByBehaviour<EntityYard>().Contains(thing);

    static List<TabItem> Tabs(WindowBase window) => [.. window.SceneObject.GetAllInChildren<TabItem>()];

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
}
