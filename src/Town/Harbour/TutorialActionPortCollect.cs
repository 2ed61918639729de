namespace Tervik.Town.Harbour;

/// <summary>Waits until the player has taken what the ship of the first port among the targets has brought.</summary>
[StageName("Behaviour/EntityPort/PortCollect")]
public sealed class TutorialActionPortCollect : TutorialAction
{
    EntityPort? target;

    protected override void Begin()
    {
        target = GetTarget<EntityPort>();
        if (target == null)
            Log.Error("No ports found");
        if (target is { IsSent: true, IsCollected: false })
            target.OnRewardTaken += Complete;
        else
            Complete();
    }

    protected override void End()
    {
        target?.OnRewardTaken -= Complete;
        target = null;
    }
}
