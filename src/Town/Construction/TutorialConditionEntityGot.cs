namespace Tervik.Town.Construction;

/// <summary>Waits until the player has so many of something, or has built another one.</summary>
[StageName("Conditions/EntityGot")]
public sealed class TutorialConditionEntityGot : TutorialCondition
{
    [Designer] EntityData? Entity { get; set; }
    [Designer] int Count { get; set; } = 1;

    /// <summary>Whether what is still being built counts.</summary>
    [Designer] bool IncludeNotComplete { get; set; }

    protected override bool Holds() =>
        PlayerEntities.Current.GetEntities(Entity).Count(entity => IncludeNotComplete || entity is not EntityBuilder) >= Count;

    protected override void Subscribe() => EntityBuilder.OnGlobalBuilt += OnBuilt;

    protected override void Unsubscribe() => EntityBuilder.OnGlobalBuilt -= OnBuilt;

    void OnBuilt(EntityBase entity, bool isBuilt) => CompleteIf(isBuilt && entity.EntityData == Entity);
}
