/*
 * Runs a quest that counts how much of one item the player gains. OnGenerate has the objective set
 * its goal from the buildings, OnStart subscribes to item changes, and each gain moves Progress
 * until IsMet holds. ClickCount also scales the cost and the bonus reward, and a goal without
 * clicks is abandoned.
 */
namespace Tervik.Town.Homes;

/// <summary>Asks the player to earn as much as his buildings can make.</summary>
[StageName("Quests/CollectByRecipe")]
public sealed class QuestLogicCollectMoney : QuestLogic<ObjectiveMoney>
{
    const int CostInContent = -100;

    [Designer] public ItemData ItemType { get; private set; } = null!;
    [Designer] public List<Item> RewardPerClick { get; private set; } = [];

    /// <summary>
    /// Without producers Required is 0 and would be reached at once, so ClickCount has to be
    /// checked too.
    /// </summary>
    public override bool IsMet() => Obj is { ClickCount: > 0 } goal && goal.Required <= goal.Progress;

    public override bool ShouldAbandon() => Obj is not { ClickCount: > 0 };

    public override int GetCost() => Obj?.ClickCount ?? CostInContent;

    public override Item[]? GetBonusReward() => Obj == null ? null : RewardPerClick.Times(Obj.ClickCount);

    public override QuestActions.Objective GetObjectivesInfo()
    {
        // Without an objective the quest is shown as 0 of 500.
        var (progress, required) = Obj == null ? (0, 500) : (Obj.Progress, Obj.Required);
        return new(
            this, Language.Get("QuestMoneyCollect", ItemType.Name.CapitalLocalize(), required.ToStringShortened()),
            Language.Get($"{ItemType.Name}_info"), ItemType.Icon, progress, required);
    }

    /// <summary>Leads to what waits to be collected, else to where it will.</summary>
    public override void Show()
    {
        if (OwnerActions == null)
            return;
        var producers = PlayerEntities.Current.GetEntities<EntityProducer>().FindAll(producer => producer.GetRecipe(ItemType) != null);
        // Narrows the producers of this item to those with a drop waiting. If there are none, the
        // camera shows all of them and a message tells the player so.
        var ready = producers.FindAll(producer => producer.GetData<ComponentJobQueueData>()!.GotDrop());
        if (producers.Count == 0)
            GUIController.ShowShop();
        else
            GameCamera.Instance.ShowObject(Root, ready.Count > 0 ? ready : producers, false);
        if (producers.Count > 0 && ready.Count == 0)
            SoaringText.Show(Language.Get("QuestMoneyNoTargets"), 1);
    }

    protected override void OnGenerate() => Obj?.Generate(ItemType);

    protected override void OnStart() => PlayerItems.Current.ItemsUpdatedEvent += OnItemsChanged;

    protected override void StopListening() => PlayerItems.Current?.ItemsUpdatedEvent -= OnItemsChanged;

    void OnItemsChanged(int id, double count)
    {
        // Spending doesn't set the player back: a gain of 120 and a loss of 50 leave Progress at
        // 120. Gains count wherever they come from, not just from buildings.
        if (count <= 0 || id != ItemType.ID)
            return;
        Obj!.Progress += count;
        Progressed();
    }
}
