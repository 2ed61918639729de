/*
 * Writes one speed to the Unit of each target, and passes over targets that have none.
 */
namespace Tervik.Town.People;

/// <summary>Lets characters walk faster or slower.</summary>
[StageName("Misc/UnitSetSpeed")]
public sealed class TutorialActionUnitSpeed : TutorialActionAtOnce
{
    [Designer] float Speed { get; set; } = 1;

    protected override void Act()
    {
        foreach (var target in GetTargetObjects())
            target.Get<Unit>()?.Speed = Speed;
    }
}
