namespace Tervik.Town.Visitors;

/// <summary>Has townspeople ask for things that the player holds already, so that a story can show how to serve them.</summary>
[StageName("Misc/GiveQuests")]
public sealed class TutorialActionGiveQuest : TutorialAction
{
    /// <summary>The book of orders.</summary>
    [Designer] TypeSerialized QuestType = new(typeof(Tasks));

    /// <summary>How many such orders there are to be, with the premade ones that are active.</summary>
    [Designer] int RequiredQuests = 1;

    /// <summary>From which goods they are.</summary>
    [Designer] string RandomQuestCategory = "";

    protected override void Begin()
    {
        if (QuestType.Type is { } type && Player.Current.GetComponent(type) is Tasks book)
            HandOut(book, [.. MakeOrders(RequiredQuests - book.ActiveQuests.Count(order => order is PremadeQuest))]);
        Complete();
    }

    /// <summary>A single thing each, and never more of it than the player has.</summary>
    IEnumerable<QuestInfo> MakeOrders(int count)
    {
        var category = Database.GetCategoryHash(RandomQuestCategory);
        List<Item> held = [.. ItemDatabase.Instance.Where(item => item.Category == category).Select(item => new Item(item, PlayerItems.Current.ItemCount(item.ID))).Where(item => item.Count > 0)];
        for (; count > 0 && held.Count > 0; count--)
        {
            var item = Chance.Pick(held);
            if (--item.Count <= 0)
                held.Remove(item);
            yield return new() { Tasks = [new(item.id, 1)] };
        }
    }

    /// <summary>Those who have an order exchange it first.</summary>
    static void HandOut(Tasks book, List<QuestInfo> orders)
    {
        var citizens = PlayerEntities.Current.GetEntities<EntityCitizen>(citizen => citizen.Quest is not PremadeQuest).OrderBy(citizen => citizen.Quest == null);
        foreach (var (citizen, order) in citizens.ToList().Zip(orders))
        {
            book.AddQuest(order);
            citizen.GiveQuest(order);
        }
    }
}
