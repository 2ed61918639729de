/*
 * Rolls for a rare item whenever a producer is collected from, and measures progress by how many
 * the player holds. Listen ties OnCollect to the producers' event, which TryCollect raises once
 * per successful call, so collecting everything at once is still a single roll. Since progress is
 * the stock itself, using up the item lowers it again.
 */
namespace Tervik.Town.Recipes;

/// <summary>Asks for something rare that now and then lies among what the player collects.</summary>
[StageName("Quests/GetRandomDrop")]
public sealed class QuestLogicGetRandomDrop : QuestLogic
{
    [Designer] public Item ItemToGet { get; private set; } = null!;

    /// <summary>How likely it is each time.</summary>
    [Designer] public float DropChance { get; private set; } = 0.01f;

    protected override bool ListensToTheEnd => true;

    double Progress => PlayerItems.Current.ItemCount(ItemToGet.id);

    public override bool IsMet() => Progress >= ItemToGet.Count;

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this, $"{Language.Get("QuestGetRandomDrop")}: {ItemToGet.Name.Localize()}", Language.Get("QuestGetRandomDrop_hint"), ItemToGet.Icon, Progress, ItemToGet.Count);

    public override void Show()
    {
        var producers = PlayerEntities.Current.GetEntities<EntityProducer>();
        var ready = producers.FindAll(producer => producer.IsReady());
        // Producers with something to collect come first; the others are considered only when none
        // is ready.
        if (GameCamera.Instance.FindNearest(ready.Count > 0 ? ready : producers) is { } nearest)
            GameCamera.Instance.ShowObject(nearest.ViewGameObject?.Transform, null, true, Vector3.Zero, true);
    }

    protected override void Listen() => EntityProducer.OnCollect += OnCollect;

    protected override void StopListening() => EntityProducer.OnCollect -= OnCollect;

    void OnCollect(EntityProducer producer)
    {
        if (!IsMet())
        {
            // At a DropChance of 0.01 a roll of 0.005 gives the item, and 0.5 ends here without
            // reporting progress.
            if (Chance.Value > DropChance)
                return;
            PlayerItems.Current.AddItem(ItemToGet.id, 1, producer.ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        }
        Progressed();
    }
}
