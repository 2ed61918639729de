namespace Tervik.Town.People;

/// <summary>Lets characters find their ways around buildings, or walk straight on.</summary>
[StageName("Misc/UnitNavigationMode")]
public sealed class TutorialActionUnitNavigation : TutorialActionAtOnce
{
    [Designer] bool UseNavigator { get; set; } = true;

    protected override void Act()
    {
        foreach (var target in GetTargetObjects())
            target.Get<TownUnit>()?.MoveAroundWithNavigator = UseNavigator;
    }
}
