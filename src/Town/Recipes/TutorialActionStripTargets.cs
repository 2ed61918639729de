/*
 * Replaces the targets with those of the open strip, or leaves none when no strip is open, then
 * updates the camera's restrictions.
 */
namespace Tervik.Town.Recipes;

/// <summary>Chooses what the open strip is about.</summary>
[StageName("Targets/SelectOfStrip")]
public sealed class TutorialActionStripTargets : TutorialActionAtOnce
{
    protected override void Act()
    {
        Targets.Clear();
        Targets.AddRange(UIFeedBase.CurrentFeedWindow?.GetTargets() ?? []);
        GameCamera.UpdateRestrictions(TargetsKey);
    }
}
