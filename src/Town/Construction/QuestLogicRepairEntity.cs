/*
 * Completes when the target in the current player's town raises OnRepaired. InitObjectives looks
 * the target up and abandons the quest if it is missing or isn't an IUnlockable. OnStart completes
 * at once if the target is open already; otherwise it listens, and if there is a price, item
 * changes keep IsProgressReady up to date until OnEnd.
 */
namespace Tervik.Town.Construction;

/// <summary>Asks the player to repair, or to unlock, something in his town.</summary>
[StageName("Quests/RepairEntity")]
public sealed class QuestLogicRepairEntity : QuestLogic
{
    [Designer] public EntityData Target { get; set; } = null!;

    /// <summary>What the player has of it.</summary>
    public IUnlockable? ExistingTarget { get; private set; }

    List<Item>? price;

    public override void InitObjectives(bool forced)
    {
        base.InitObjectives(forced);
        var entity = PlayerEntities.Current.GetEntity(Target);
        ExistingTarget = entity as IUnlockable;
        if (ExistingTarget != null)
            return;
        Log.Warning(entity == null ? $"Entity {Target.Name} not found in scene!" : $"Entity {Target.Name} does not implement interface EntityDatabase.IUnlockable");
        Abandon();
    }

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestRepairEntity", Target.Name.CapitalLocalize()), null, Target.Icon, ExistingTarget?.IsRepaired ?? false);

    public override void Show() => GameCamera.Instance.ShowObject(Root, ExistingTarget as IObjectGetter, false);

    public override string? GetObjectivesCorrect() =>
        Target == null ? "Target is not specified"
        : typeof(IUnlockable).IsAssignableFrom(Target.GetBehaviour()) ? null
        : "Target does not implement interface EntityDatabase.IUnlockable";

    protected override void OnStart()
    {
        // A null target passes this test too, so below it there is one that isn't repaired yet.
        if (ExistingTarget is not { IsRepaired: false } target)
        {
            Complete();
            return;
        }
        price = target.GetPrice();
        if (price != null)
        {
            // Checked once by hand, because what the player owns already causes no change to hear
            // of.
            CheckPrice();
            PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        }
        target.OnRepaired += CheckRepaired;
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        // If OnStart completed at once, nothing was added and removing has no effect.
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        ExistingTarget?.OnRepaired -= CheckRepaired;
        price = null;
    }

    protected override string Autoname() => Target == null ? base.Autoname() : $"{base.Autoname()}: {Target.Name}";

    void OnItemsChanged(int id, double change, SceneObject? source)
    {
        if (price?.Exists(item => item.id == id) == true)
            CheckPrice();
    }

    /// <summary>
    /// Goes both ways: with a price of 5 and 6 owned it is true, and after spending 2 it is false
    /// again.
    /// </summary>
    void CheckPrice() => IsProgressReady = PlayerItems.Current.CanRemoveItems(price);

    void CheckRepaired(IUnlockable unlockable) => Complete();
}
