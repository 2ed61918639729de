namespace Tervik.Town.Quests;

/// <summary>Asks the player for some of an item. What he gains or spends counts from the beginning of the quest, also before its turn has come.</summary>
[StageName("Quests/Collect")]
public sealed class QuestLogicCollect : QuestLogic
{
    public enum Kind
    {
        /// <summary>Gain so many.</summary>
        Collect,
        /// <summary>Have so many.</summary>
        Store,
        /// <summary>Have so many, and hand them over for the reward.</summary>
        Bring,
        /// <summary>Spend so many.</summary>
        Spend,
        /// <summary>Sell so many at the fair.</summary>
        Sell,
    }

    double progress;

    [Designer] public Kind QuestKind { get; set; }
    [Designer] public Item Item { get; set; } = null!;

    bool IsCounted => QuestKind is Kind.Collect or Kind.Spend or Kind.Sell;
    double Progress => IsCounted ? progress : PlayerItems.Current.ItemCount(Item.id);

    /// <summary>What is asked for can be spent again before it is handed in.</summary>
    protected override bool ListensToTheEnd => true;

    public override bool IsMet() => Progress >= Item.Count;

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, $"{Language.Get($"Quest{QuestKind}")}: {Item.Name.CapitalLocalize()}", Item.Data.GetMakerHint(), Item.Icon, Progress, Item.Count);

    public override void Show()
    {
        if (QuestKind == Kind.Sell)
            GameCamera.Instance.ShowObject(this, PlayerEntities.Current.GetEntity<EntityTrader>(), false);
        else if (QuestKind != Kind.Spend)
            Item.ShowProducerDefault(ExItems.ProducerType.Everything);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        if (IsCounted)
            data["p"] = progress;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        progress = data.Get("p", 0.0);
    }

    protected override void Listen()
    {
        if (QuestKind == Kind.Bring)
            QuestManager.OnQuestClaimed += OnClaim;
        if (QuestKind == Kind.Sell)
            EntityTrader.Sold += ItemCheck;
        else
            PlayerItems.Current.ItemsUpdatedEvent += ItemCheck;
    }

    protected override void StopListening()
    {
        QuestManager.OnQuestClaimed -= OnClaim;
        EntityTrader.Sold -= ItemCheck;
        PlayerItems.Current?.ItemsUpdatedEvent -= ItemCheck;
    }

    protected override string Autoname() => $"Collect: {Item?.Name ?? "null"}";

    void ItemCheck(int id, double count)
    {
        if (id != Item.id || count == 0)
            return;
        progress += Math.Max(0, QuestKind == Kind.Spend ? -count : count);
        Progressed();
    }

    void OnClaim(QuestData quest, List<Item> items)
    {
        if (!IsOwnReward(quest))
            return;
        QuestManager.OnQuestClaimed -= OnClaim;
        PlayerItems.Current.RemoveItem(Item, null, DisplayType.Normal);
    }
}
