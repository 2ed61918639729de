namespace Tervik.Town.Orders;

/// <summary>Waits until the player can take rewards from the order board.</summary>
[StageName("Behaviour/EntityBoard_GotReward")]
public sealed class TutorialConditionOrderReady : TutorialCondition
{
    EntityBoard? target;

    protected override void Begin()
    {
        target = GetTarget<EntityBoard>();
        if (target is { GotRewards: false } or { IsAvailable: false })
            target.OnAvailable += Check;
        else
            Complete();
    }

    protected override void End() => target?.OnAvailable -= Check;

    void Check()
    {
        if (target!.GotRewards)
            Complete();
    }
}
