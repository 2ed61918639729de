namespace Tervik.Town.Fair;

/// <summary>A press does the same as a tap on the trader's stall.</summary>
[Needs<Button>]
public sealed class FairButton : Component
{
    protected override void OnWake() => Get<Button>()!.Clicked.Raised += () =>
        PlayerEntities.Current.GetEntity<EntityTrader>()?.Map?.OnObjectSelect();
}
