namespace Tervik.Town.Construction;

/// <summary>Begins to repair the targets, for nothing.</summary>
[StageName("Entities/ForceRepair")]
public sealed class TutorialActionForceRepair : TutorialActionAtOnce
{
    protected override void Act()
    {
        foreach (var target in GetTargets<EntityRepairable>().ToList())
            target.TryRepair(true);
    }
}
