/*
 * Counts the jobs begun for one item and keeps IsProgressReady in line with whether the player
 * could begin one now. Listen looks up the producer and the recipe, then subscribes to what can
 * change the answer: a new building while the producer is missing, and stock changes if the recipe
 * has components. These handlers lead to SetIsReady, while CheckBegin does the counting.
 */
namespace Tervik.Town.Recipes;

/// <summary>Asks the player to have something made so many times, and knows whether he could begin now.</summary>
[StageName("Quests/UseRecipe")]
public sealed class QuestLogicUseRecipe : QuestLogicCounter
{
    /// <summary>What makes it; null when nothing does.</summary>
    EntityData? producer;
    List<Item>? recipeComponents;
    bool gotProducer;

    [Designer] public ItemData Item { get; private set; } = null!;
    [Designer] public int Count { get; private set; }

    protected override int Goal => Count;

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, $"{Language.Get("QuestUseRecipe")}: {Item.Name.CapitalLocalize()}", Item.GetMakerHint(), Item.Icon, Progress, Count);

    public override void Show()
    {
        if (producer == null)
            SoaringText.Show(Language.Get("QuestProducerNotFound"), 1);
        else if (PlayerEntities.Current.GetEntity(producer) == null)
            GUIController.ShowShop(producer);
        else
            GameCamera.Instance.ShowObject(Root, producer);
    }

    protected override void Listen()
    {
        producer = EntityDatabase.Instance.GetProducer(Item.ID);
        recipeComponents = producer.GetRecipe(Item)?.Components;
        // A building site goes by what it will be.
        gotProducer = producer == null || PlayerEntities.Current.GetEntities(producer).Any(building => building.EntityDataActual == producer);
        // Without a known producer gotProducer is already true, so no building is waited for.
        if (!gotProducer)
            EntityBase.OnEntityCreate += WaitForBuild;
        ComponentJobQueueData.OnGlobalProduceEnqueue += CheckBegin;
        if (recipeComponents != null)
            PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        // The events only tell of changes, so the state at the start has to be worked out here.
        SetIsReady();
    }

    protected override void StopListening()
    {
        EntityBase.OnEntityCreate -= WaitForBuild;
        ComponentJobQueueData.OnGlobalProduceEnqueue -= CheckBegin;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
    }

    protected override string Autoname() => $"Use Recipe: {Item?.Name ?? "null"}";

    void SetIsReady() => IsProgressReady =
        recipeComponents != null && gotProducer && PlayerItems.Current.CanRemoveItems(recipeComponents) && Player.Current.level >= Item.Level;

    void WaitForBuild(EntityBase building)
    {
        if (building.EntityDataActual != producer || !building.Player.IsCurrent())
            return;
        gotProducer = true;
        // The first matching building settles it, so later ones need not be heard.
        EntityBase.OnEntityCreate -= WaitForBuild;
        SetIsReady();
    }

    void OnItemsChanged(int id, double change, SceneObject? source)
    {
        // The handler is subscribed only when recipeComponents is set, which the "!" relies on.
        // Changes to other goods cannot alter the answer and are passed over.
        if (recipeComponents!.Exists(item => item?.id == id))
            SetIsReady();
    }

    void CheckBegin(ComponentJobQueueData queue, EntityJob job)
    {
        // Counts when the job is queued, not when it is finished, and once per job however many
        // pieces it makes.
        if (job.ID == Item.ID)
            Counted();
    }
}
