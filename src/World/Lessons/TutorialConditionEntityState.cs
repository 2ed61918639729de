/*
 * Compares the state of the targets with TargetState at the start, and again when a watched entity
 * reports a change.
 */
namespace Tervik.World.Lessons;

/// <summary>Waits until the targets do something.</summary>
[StageName("Conditions/IsEntityState")]
public sealed class TutorialConditionEntityState : TutorialCondition
{
    /// <summary>
    /// Kept apart from Targets, so that Unsubscribe reaches the same entities even if Targets has
    /// changed meanwhile.
    /// </summary>
    readonly List<EntityBase> watched = [];

    [Designer] EntityState TargetState { get; set; }
    [Designer] bool AnyIsFine { get; set; } = true;

    /// <summary>
    /// Without targets, Exists gives false and the stage waits, while TrueForAll gives true and it
    /// completes at once.
    /// </summary>
    protected override bool Holds() =>
        AnyIsFine ? Targets.Exists(target => target.CurrentEntityState == TargetState) : Targets.TrueForAll(target => target.CurrentEntityState == TargetState);

    protected override void Subscribe()
    {
        watched.AddRange(Targets);
        foreach (var entity in watched)
            entity.OnStateChangedEvent += OnChanged;
    }

    protected override void Unsubscribe()
    {
        foreach (var entity in watched)
            entity.OnStateChangedEvent -= OnChanged;
        watched.Clear();
    }

    void OnChanged(EntityBase entity, EntityState state) => Check();
}
