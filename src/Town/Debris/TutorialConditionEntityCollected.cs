namespace Tervik.Town.Debris;

/// <summary>Waits until the player has cleared away one of the targets.</summary>
[StageName("Conditions/OnEntityCollected")]
public sealed class TutorialConditionEntityCollected : TutorialCondition
{
    protected override void Subscribe() => EntityCollectable.OnCollected += OnCollected;

    protected override void Unsubscribe() => EntityCollectable.OnCollected -= OnCollected;

    void OnCollected(EntityCollectable entity) => CompleteIf(Targets.Contains(entity));
}
