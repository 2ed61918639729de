/*
 * Empties the script's lists of entities, of scene objects or of both, then completes.
 */
namespace Tervik.World.Lessons;

/// <summary>Forgets the targets.</summary>
[StageName("Targets/Clear")]
public sealed class TutorialActionClearTarget : TutorialActionAtOnce
{
    [Designer] public bool ClearEntities { get; set; } = true;
    [Designer] public bool ClearUIs { get; set; } = true;

    protected override void Act()
    {
        if (ClearEntities)
            Targets.Clear();
        if (ClearUIs)
            UITargets.Clear();
        // Comes after the clearing, so that the restrictions are updated with the lists as they
        // now are.
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
