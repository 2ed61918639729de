namespace Tervik.Town.Tests.Playing;

// Goods that somebody asks for, made from the seed or the ore on.
partial class Newcomer
{
    /// <summary>Steps after which a quest leads nowhere.</summary>
    const int LongestErrand = 400;

    /// <summary>Seconds that he lets pass at once when he has to wait.</summary>
    const int Nap = 300;

    const int MostPages = 3;

    /// <summary>Does nothing but what a quest asks for, until he is paid for it. He has its level, room, money, pickaxes and what buildings are made of.</summary>
    public void Oblige(string quest)
    {
        Player.Current.level = Math.Max(Level, QuestDatabase.Instance[quest]!.Level);
        for (var step = 0; !QuestManager.Current.IsComplete(QuestDatabase.Instance[quest]); step++)
        {
            if (step > LongestErrand)
                throw new InvalidOperationException($"{quest} is a dead end. In sight: {string.Join(", ", TextsInSight())}.\n{Diary}");
            Array.ForEach(PlayerItems.Current.Storages, storage => storage.Unlimited = true);
            foreach (var (item, count) in new[] { ("coin", 10_000), ("pickaxe", 10), ("plank", 10), ("brick", 10), ("nail", 10), ("paint", 10) })
                PlayerItems.Current.AddItem(The(item).ID, Math.Max(0, count - Count(The(item))), null, ProcessMethod.NoCheck, DisplayType.Hidden);
            var asked = QuestManager.Current.GetActive(QuestDatabase.Instance[quest])?.Active?.logic.OfType<QuestLogicCollect>().FirstOrDefault()?.Item.Data;
            if ((Answer() ?? (asked == null ? Mine() : Provide(asked))) is { } deed)
                Page.Deeds.Add(deed);
            else
            {
                Clock.Advance(Nap);
                Pass(1);
            }
            if (mood.NextDouble() < restless)
                Leave();
        }
    }

    /// <summary>The next step towards an item: he builds what makes it, gets what it is made of, or has it made.</summary>
    string? Provide(ItemData item)
    {
        if (EntityDatabase.Instance.FirstOrDefault(thing => thing.GetRecipe(item) != null) is not { } maker)
            return Mine();
        var home = EntityDatabase.Instance.FirstOrDefault(yard => yard.SerializedBahaviour is EntityYard { UnitType: var animal } && animal == maker) ?? maker;
        if (PlayerEntities.Current.GetEntity(home) is not { } place)
            return Build(home);
        Approach(place.ViewObjectWorldPosition);
        if (place is EntityBuilder)
            return Open();
        if (place is not EntityYard && Sight.Things<EntityProducer>(thing => thing.EntityData == maker && thing.IsReady()).FirstOrDefault() is { Thing: not null } ready)
            return place is EntityFarm ? Harvest() : Fetch(item, ready.Pixel);
        if (maker.GetRecipe(item)!.Components.Find(part => part.id != item.ID && Spare(part.Data!) < part.Count) is { } lacking)
            return Provide(lacking.Data!);
        return place is EntityYard ? Feed() : Work<EntityProducer>(thing => thing.EntityData == maker && !thing.IsWorking(), () => LeafTo(item), $"makes {item.Name}");
    }

    string? Mine()
    {
        var mine = PlayerEntities.Current.GetEntity<EntityMine>()!;
        Approach(mine.ViewObjectWorldPosition);
        return mine.Area is { Unlocked: false } ? Spread() : Mend() ?? Dig();
    }

    string Fetch(ItemData item, Vector2 workshop)
    {
        Tap(workshop);
        CloseStrip();
        return $"fetches {item.Name}";
    }

    string? Build(EntityData thing)
    {
        LookAround();
        ShopWindow.Show(thing);
        Pass(1.5);
        if (Cards(ShopWindow.instance!).Find(card => card.entity == thing) is { } offer && Place(offer))
            return $"builds {thing.Name}";
        TryTap("Cancel");
        return Spread();
    }

    /// <summary>Turns the pages of the strip until he sees an item.</summary>
    DragItemPrefab? LeafTo(ItemData item)
    {
        for (var page = 0; page < MostPages && Seen() == null; page++)
            TryTap("Next", UIFeedBase.CurrentFeedWindow?.SceneObject);
        return Seen();

        DragItemPrefab? Seen() => Icons().FirstOrDefault(icon => icon.Recipe?.Item.id == item.ID);
    }
}
