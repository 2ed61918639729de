/*
 * Counts job starts or collections at buildings of one drawn type or of one category. OnGenerate
 * settles the target and the amount in Obj: a type comes from Draw, a category goes by its number.
 * Listen hooks the one job queue event that Job selects, and its handler hands the building's data
 * to Check, which calls Counted on a match. By type, the texts, Show and ShouldAbandon depend on
 * Obj.EntityType being set.
 */
using System.Globalization;

namespace Tervik.Town.Recipes;

/// <summary>Asks the player to put buildings of a kind to work, or to collect what they have made.</summary>
[StageName("Quests/DoJob")]
public sealed class QuestLogicDoJob : QuestLogicCounter<QuestLogicDoJob_Objective>
{
    public enum SelectionKind { ByCategory, ByType }

    public enum JobKind { BeginJob, CollectDrop }

    [Designer] string category = "";

    [Designer] public SelectionKind QuestKind { get; private set; } = SelectionKind.ByType;

    /// <summary>The number of the category.</summary>
    public int Category => field != 0 ? field : field = category == "" ? -1 : Database.GetCategoryHash(category);

    /// <summary>One of them is drawn.</summary>
    [Designer] public List<EntityData?> EntityList { get; private set; } = [];
    [Designer] public JobKind Job { get; private set; } = JobKind.CollectDrop;

    /// <summary>Whether only what came with a bonus counts.</summary>
    [Designer] public bool RequireBonusActive { get; private set; }
    [Designer] public List<Item> RewardPerAction { get; private set; } = [];

    protected override List<Item> RewardPerDeed => RewardPerAction;

    bool IsByType => QuestKind == SelectionKind.ByType;
    /// <summary>
    /// Serves as a language key, so the category number is written the same way under every
    /// culture.
    /// </summary>
    string KindName => IsByType ? Obj?.EntityType?.Name ?? "null" : Category.ToString(CultureInfo.InvariantCulture);
    IReadOnlyList<EntityBase> Matching => IsByType ? PlayerEntities.Current.GetEntities(Obj?.EntityType) : PlayerEntities.Current.GetEntities(Category);

    /// <summary>
    /// By type there is nothing to match without an EntityType, as when Draw found no candidate and
    /// Generate left it null. A category quest does not need one.
    /// </summary>
    public override bool ShouldAbandon() => base.ShouldAbandon() || IsByType && Obj?.EntityType == null;

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this,
        Language.Get($"QuestDoJob_{Job}", KindName.CapitalLocalize()),
        Language.Get(KindName + (IsByType ? "_info" : "_hint")),
        IsByType ? Obj?.EntityType?.Icon : EntityDatabase.Instance.GetByCategory(Category).FirstOrDefault()?.Icon,
        Obj?.Progress ?? 0,
        Obj?.Count ?? 1);

    public override void Show()
    {
        if (Matching is { Count: > 0 } entities)
            GameCamera.Instance.ShowObject(Root, entities, true);
        else
            GUIController.ShowShop(IsByType ? Obj?.EntityType : EntityDatabase.Instance.GetByCategory(Category).FirstOrDefault());
    }

    /// <summary>
    /// Null means there was nothing to check: no owning quest, or a category quest. A checked list
    /// without mistakes gives an empty text instead.
    /// </summary>
    public override string? GetObjectivesCorrect()
    {
        if (OwnerActions?.OwnerQuest is not { } quest || !IsByType)
            return null;
        if (EntityList.Count == 0)
            return "Entities are not specified!";
        var mistakes = "";
        for (var i = EntityList.Count - 1; i >= 0; i--)
            if (EntityList[i] is not { } kind)
                mistakes += $"Entity at position {i} is not specified!\n";
            else if (kind.Level > quest.Level)
                mistakes += $"Entity {kind.Name} got level {kind.Level} while quest got level {quest.Level}\n";
        return mistakes;
    }

    protected override void OnGenerate()
    {
        if (Obj == null)
            Log.Error($"Objective in DoJob is Null for {name}");
        else if (IsByType)
            Obj.Generate(Draw());
        else
            Obj.Generate(Category);
    }

    protected override void Listen()
    {
        if (Job == JobKind.CollectDrop)
            ComponentJobQueueData.OnGlobalDropsClaimed += OnCollected;
        else
            ComponentJobQueueData.OnGlobalProduceEnqueue += OnBegun;
    }

    protected override void StopListening()
    {
        // Both handlers are removed whatever Job says, since removing one that was not added does
        // nothing.
        ComponentJobQueueData.OnGlobalDropsClaimed -= OnCollected;
        ComponentJobQueueData.OnGlobalProduceEnqueue -= OnBegun;
    }

    /// <summary>One that the player can have, or has already.</summary>
    EntityData? Draw()
    {
        if (EntityList.Contains(null))
            Log.Error($"Entity for DoJob Quest is not specified! {name}");
        // Empty entries are skipped after the error, so the draw goes on with the rest. At player
        // level 5 a kind of level 7 stays in only if the player already owns one.
        return EntityList.OfType<EntityData>()
            .Where(kind => Player.Current.level >= kind.Level || PlayerEntities.Current.GetEntities(kind).Count > 0).ToList().GetRandom();
    }

    void OnCollected(ComponentJobQueueData queue)
    {
        // The bonus is read from the queue when the claim is reported. Only collecting asks for
        // it; OnBegun counts with or without a bonus.
        if (!RequireBonusActive || queue.BonusActive)
            Check(queue.Entity?.EntityData);
    }

    void OnBegun(ComponentJobQueueData queue, EntityJob job) => Check(queue.Entity?.EntityData);

    void Check(EntityData? worked)
    {
        // One event gives at most one Counted, however many products were claimed with it.
        if (worked != null && Obj != null && (IsByType ? worked == Obj.EntityType : worked.Category == Category))
            Counted();
    }
}
