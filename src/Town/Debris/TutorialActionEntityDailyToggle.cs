namespace Tervik.Town.Debris;

/// <summary>Hides the targets that a story can hide, or lets them be seen again.</summary>
[StageName("Behaviour/IEntityHidden_Toggle")]
public sealed class TutorialActionEntityDailyToggle : TutorialAction
{
    [Designer] bool IsHidden;

    protected override void Begin()
    {
        foreach (var target in GetTargets<IEntityHidden>())
            target.IsForcedHidden = IsHidden;
        Complete();
    }
}
