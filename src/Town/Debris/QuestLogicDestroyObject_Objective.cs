/*
 * Fixes the goal at generation as the sum of the entities present of each target kind.
 */
namespace Tervik.Town.Debris;

/// <summary>Everything of some kinds.</summary>
public sealed class QuestLogicDestroyObject_Objective : CountingObjective
{
    [Designer] public List<EntityData> targets { get; private set; } = [];

    public override void OnGenerate() => Count = targets.Sum(kind => PlayerEntities.Current.GetEntities(kind).Count);
}
