namespace Tervik.Town.Goods;

/// <summary>Shows the player where an item comes from.</summary>
public static class ExItems
{
    [Flags]
    public enum ProducerType
    {
        Entity = 1,
        Clicker = 2,
        SpawnZone = 4,

        /// <summary>Those whose orders pay with it.</summary>
        EntitiesWithTasks = 16,
        Achievement = 32,
        Clearable = 64,
        Everything = Entity | Clicker | SpawnZone | EntitiesWithTasks | Achievement | Clearable,
    }

    /// <summary>A place in the town that yields an item.</summary>
    public sealed record Producer(SceneObject Object, ProducerType Type, Sprite? Icon = null);

    const float NotFoundTime = 2.5f;

    /// <summary>Tells who makes it, else what it is.</summary>
    public static string? GetMakerHint(this ItemData? item) =>
        item == null ? null
        : EntityDatabase.Instance.GetProducer(item.ID) is { } producer ? $"{Language.Get("made_by")} {producer.Name.CapitalLocalize()}"
        : Language.Get($"{item.Name}_info");

    /// <summary>The definitions whose entities make it.</summary>
    public static List<EntityData> GetProducerTypes(this ItemData? item) => item == null ? [] : EntityDatabase.Instance.GetProducers(item.ID) ?? [];

    public static List<EntityData> GetProducerTypes(this Item? item) => GetProducerTypes(item?.Data);

    public static List<Producer> GetProducers(this Item? item, ProducerType resultTypes) => GetProducers(item?.Data, resultTypes);

    /// <summary>Buildings come first. Visitors, clickers and where those appear are looked for only when there are none.</summary>
    public static List<Producer> GetProducers(this ItemData? item, ProducerType resultTypes)
    {
        if (item == null)
            return [];
        var found = ShowMeSettings.GetMarks(item).Where(mark => (mark.Mark & resultTypes) != 0).SelectMany(mark => Built(mark.Target, mark.Mark)).ToList();
        if (resultTypes.HasFlag(ProducerType.Entity))
            found.AddRange(item.GetProducerTypes().SelectMany(data => Built(data, ProducerType.Entity)));
        if (found.Count > 0)
            return found;
        if (resultTypes.HasFlag(ProducerType.EntitiesWithTasks))
            found.AddRange(
                from giver in FindGivers(item)
                where giver is not IUnlockable { IsRepaired: false }
                select new Producer(giver.ViewGameObject!, ProducerType.EntitiesWithTasks, giver.EntityData.Icon));
        if (resultTypes > ProducerType.Entity && ClickerManager.Instance is { } clickers)
            AddClickers(found, clickers, item, resultTypes);
        return found;
    }

    public static void ShowProducerDefault(this Item? item, ProducerType resultTypes)
    {
        if (item?.Data is { } data)
            ShowProducerDefault(data, resultTypes);
    }

    /// <summary>
    /// Leads to the nearest place that yields an item, if possible to one where some waits to be collected. Without any it leads to the shop, the
    /// bank or land for sale, else to what opens first, or says that there is none.
    /// </summary>
    public static void ShowProducerDefault(this ItemData item, ProducerType resultTypes)
    {
        var found = GetProducers(item, resultTypes);
        if (found.TrueForAll(PaysOnlySomeDay))
        {
            if (item.GetProducerTypes().Find(data => SoldFrom(data) <= Player.Current.level) is { } forSale)
            {
                GUIController.ShowShop(forSale);
                return;
            }
            found = GetProducers(item, ProducerType.Everything);
        }
        if (found.Count == 0 && item.Settings.IsCurrency)
            Payment.ShowBank(item.ID);
        else if (found.TrueForAll(PaysOnlySomeDay) && FindOnLandForSale(item) is [_, ..] closed)
            GameCamera.Instance.ShowObject(null, closed);
        else if (found.Count > 0)
            GameCamera.Instance.ShowObject(null, found.GroupBy(RankOf).MinBy(equal => equal.Key)!.Select(producer => producer.Object));
        else
            ShowWhatOpensFirst(item);

        int RankOf(Producer producer) => PaysOnlySomeDay(producer) ? int.MaxValue : WaitFor(item, producer.Object);

        bool PaysOnlySomeDay(Producer producer) => producer.Type == ProducerType.EntitiesWithTasks && !PaysWith(producer.Object, item);
    }

    /// <summary>There the player learns which level he needs.</summary>
    static void ShowWhatOpensFirst(ItemData item)
    {
        var maker = item.GetProducerTypes().Where(data => SoldFrom(data) != null).MinBy(SoldFrom);
        var giver = FindGivers(item).OfType<IUnlockable>().MinBy(closed => closed.GetUnlockLevel());
        if (maker != null && (giver == null || SoldFrom(maker) <= giver.GetUnlockLevel()))
            GUIController.ShowShop(maker);
        else if (giver is EntityBase place)
            GameCamera.Instance.ShowObject(null, place.ViewGameObject);
        else
            SoaringText.Show(GetNotFoundMessage(item), NotFoundTime);
    }

    /// <summary>The level from which the shop has it; null when it never does.</summary>
    static int? SoldFrom(EntityData data) => data.GetData<ComponentShopData>() is { ShopPacks: [_, ..] } shop ? shop.GetMinLevel() : null;

    /// <summary>Whether one of somebody's present orders does, and not only another some day.</summary>
    static bool PaysWith(SceneObject giver, ItemData item) =>
        (giver.Get<EntityView>()?.Entity as ITaskUser)?.GetTasks()?.Exists(order => order.Rewards.Exists(reward => reward?.id == item.ID)) == true;

    /// <summary>0 where some of an item can be collected, 1 where it is being made while the player has none, 3 where something else has to be done first, 2 anywhere else.</summary>
    static int WaitFor(ItemData item, SceneObject place)
    {
        if (place.Get<EntityView>()?.Entity?.GetData<ComponentJobQueueData>() is not { } queue)
            return 2;
        var products = queue.GetDrop();
        if (Array.Exists(products, product => product.ID == item.ID))
            return 0;
        if (products.Length > 0 || queue.GetJobs().Any(job => job.ID != item.ID))
            return 3;
        // An empty field is no help to somebody who has nothing to sow there.
        return queue.GotJob() && PlayerItems.Current.ItemCount(item.ID) <= 0 ? 1 : 2;
    }

    /// <summary>Places that the player reaches as soon as he buys their land, and land that itself brings the item.</summary>
    static List<SceneObject> FindOnLandForSale(ItemData item) =>
    [
        .. from mark in ShowMeSettings.GetMarks(item)
           from entity in PlayerEntities.Current.GetEntities(mark.Target)
           where entity.ViewGameObject != null && AreaManager.FindArea(entity.ViewObjectWorldPosition) is { Unlocked: false, IsClickable: true }
           select entity.ViewGameObject,
        .. from area in AreaManager.Instance.OrNull()?.Areas ?? []
           where area is { Unlocked: false, IsClickable: true } && area.Level <= Player.Current.level && area.Reward.Exists(reward => reward.id == item.ID)
           select area.SceneObject,
    ];

    static IEnumerable<Producer> Built(EntityData? data, ProducerType type) =>
        from entity in PlayerEntities.Current.GetEntities(data)
        where entity.ViewGameObject != null && entity.GetData<ComponentMapObjectData>() is { IsClickable: true } && entity is not IGiver { IsReachable: false }
        select new Producer(entity.ViewGameObject!, type, data!.Icon);

    /// <summary>Those that are still closed have orders too.</summary>
    static IEnumerable<EntityBase> FindGivers(ItemData item)
    {
        var generators = TaskDatabase.Instance?.GetProducers(item) ?? [];
        return from entity in PlayerEntities.Current.GetEntities()
               where entity is ITaskUser user && user.GetTaskGenerator() is { } generator && generators.Contains(generator) && entity.ViewGameObject != null
               select entity;
    }

    static void AddClickers(List<Producer> found, ClickerManager clickers, ItemData item, ProducerType resultTypes)
    {
        var groups = clickers.GetProducer(item.ID);
        if (resultTypes.HasFlag(ProducerType.Clicker))
        {
            var lying = ItemObject.Items.Where(thing => thing.Item?.id == item.ID).Select(thing => thing.SceneObject);
            List<SceneObject> ready = [.. clickers.GetGroupEntities(groups, true), .. lying];
            found.AddRange((ready.Count > 0 ? ready : clickers.GetGroupEntities(groups, false)).Select(thing => new Producer(thing, ProducerType.Clicker)));
        }
        if (resultTypes.HasFlag(ProducerType.SpawnZone))
            found.AddRange(groups.SelectMany(clickers.GetSpawner).Select(area => new Producer(area.SceneObject, ProducerType.SpawnZone)));
    }

    static string GetNotFoundMessage(ItemData item)
    {
        var message = ClickerManager.Instance is { } clickers && clickers.GetProducer(item.ID) is [var first, ..]
            ? clickers.FindGroup<ClickerGroup>(first)?.NotFoundMessage.Text : null;
        return string.IsNullOrEmpty(message) ? "notFound".Localize() : message;
    }
}
