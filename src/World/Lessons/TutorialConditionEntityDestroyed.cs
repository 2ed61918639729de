/*
 * Completes when the static destroy event names an entity in Targets; Holds keeps its default
 * false, so only destruction after the stage began counts.
 */
namespace Tervik.World.Lessons;

/// <summary>Waits until one of the targets is gone.</summary>
[StageName("Conditions/EntityDestroyed")]
public sealed class TutorialConditionEntityDestroyed : TutorialCondition
{
    protected override void Subscribe() => EntityBase.OnEntityDestroy += OnDestroyed;

    protected override void Unsubscribe() => EntityBase.OnEntityDestroy -= OnDestroyed;

    void OnDestroyed(EntityBase entity, bool isClearing) => CompleteIf(Targets.Contains(entity));
}
