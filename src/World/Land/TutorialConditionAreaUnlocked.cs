namespace Tervik.World.Land;

/// <summary>Waits until the player has opened some land.</summary>
[StageName("Conditions/AreaUnlocked")]
public sealed class TutorialConditionAreaUnlocked : TutorialCondition
{
    [Designer] int AreaIndex { get; set; } = -1;

    protected override bool Holds() => AreaManager.GetUnlocked(AreaIndex);

    protected override void Subscribe() => Area.OnGlobalUnlocked += OnUnlocked;

    protected override void Unsubscribe() => Area.OnGlobalUnlocked -= OnUnlocked;

    /// <summary>Land is also applied when somebody else's town is shown.</summary>
    void OnUnlocked(Area area, bool isUnlocked) => CompleteIf(Player.Active.IsCurrent() && isUnlocked && area.Index == AreaIndex);
}
