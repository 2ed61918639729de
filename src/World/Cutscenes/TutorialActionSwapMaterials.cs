/*
 * Passes each target object to MobPrefabPool.ReColor with the same configured material, which may
 * be null when none was set.
 */
namespace Tervik.World.Cutscenes;

/// <summary>Shows the targets in another look.</summary>
[StageName("Visual/Swap Material")]
public sealed class TutorialActionSwapMaterials : TutorialActionAtOnce
{
    [Designer] Material? Material { get; set; }

    protected override void Act()
    {
        foreach (var target in GetTargetObjects())
            MobPrefabPool.ReColor(target, Material);
    }
}
