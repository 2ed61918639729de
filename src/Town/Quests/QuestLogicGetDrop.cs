/*
 * Draws an item fit for the player's level and asks for a number of it that its chance decides.
 * Progress is what the player holds now, read afresh from his items, so spending lowers it. Item
 * changes are heard from OnStart on and claims from Listen on; StopListening ends both. The claim
 * of the own quest takes the items away.
 */
namespace Tervik.Town.Quests;

/// <summary>Asks for some of an item that chance has chosen, and takes them for the reward.</summary>
[StageName("Quests/GetDrop")]
public sealed class QuestLogicGetDrop : QuestLogic<QuestLogicGetDrop_Objective>
{
    /// <summary>What may be asked for from a level on.</summary>
    public sealed class ItemLevelInfo
    {
        [Designer] public ItemData Item { get; private set; } = null!;
        [Designer] public int MinLevel { get; private set; } = 1;

        /// <summary>How likely one deed finds one.</summary>
        [Designer] public float DropChance { get; private set; } = 0.1f;
    }

    [Designer] public List<ItemLevelInfo> PossibleItems { get; private set; } = [];
    [Designer] public List<Item> RewardPerItem { get; private set; } = [];

    double Held => PlayerItems.Current.ItemCount(Target.id);
    Item Target => Obj!.Target;

    public override bool IsMet() => Obj != null && !ShouldAbandon() && Held >= Target.Count;

    /// <summary>
    /// A save without a count is read as 0. Any stock would meet that, so IsMet refuses such a
    /// target too.
    /// </summary>
    public override bool ShouldAbandon() => Obj == null || Target.Data == null || Target.Count <= 0;

    public override Item[]? GetBonusReward() => Obj == null ? null : RewardPerItem.Times(Target.Count);

    public override QuestActions.Objective? GetObjectivesInfo() => Obj == null ? null : new(
        this, $"{Language.Get("QuestGetDrop")}: {Target.Name.CapitalLocalize()}", Language.Get("QuestGetDrop_hint"), Held, Target.Count);

    public override void Show() { }

    protected override void OnGenerate()
    {
        // A chance of 0.25 with the default Koef of 30 gives 7.5, rounded up to 8 items. If no
        // item fits the level, the objective keeps the target it has.
        if (PossibleItems.FindAll(item => item.MinLevel <= Player.Current.level).GetRandom() is { } drawn)
            Obj?.Generate(drawn.Item, drawn.DropChance);
    }

    protected override bool ListensToTheEnd => true;

    protected override void OnStart() => PlayerItems.Current.ItemsUpdatedEvent += OnItemsChanged;

    protected override void Listen() => QuestManager.OnQuestClaimed += OnClaim;

    protected override void StopListening()
    {
        QuestManager.OnQuestClaimed -= OnClaim;
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItemsChanged;
    }

    protected override void OnOwnerEnd() => StopListening();

    void OnClaim(QuestData quest, List<Item> items)
    {
        if (Obj == null || !IsOwnReward(quest))
            return;
        // Listening stops first, so that taking the items is not reported as a change in progress.
        StopListening();
        PlayerItems.Current.RemoveItem(Target, null, DisplayType.Normal);
    }

    void OnItemsChanged(int id, double count)
    {
        if (id == Target.id)
            Progressed();
    }
}
