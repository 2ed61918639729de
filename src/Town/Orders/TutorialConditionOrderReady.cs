/*
 * Holds when the board has rewards and its vehicle isn't away, or when there is no board;
 * otherwise it waits for the vehicle's return and then looks at the rewards again.
 */
namespace Tervik.Town.Orders;

/// <summary>Waits until the player can take rewards from the order board.</summary>
[StageName("Behaviour/EntityBoard_GotReward")]
public sealed class TutorialConditionOrderReady : TutorialCondition
{
    EntityBoard? target;

    protected override void Begin()
    {
        target = GetTarget<EntityBoard>();
        base.Begin();
    }

    protected override bool Holds() => target is null or { GotRewards: true, IsAvailable: true };

    protected override void Subscribe() => target!.OnAvailable += OnAvailable;

    protected override void Unsubscribe() => target?.OnAvailable -= OnAvailable;

    void OnAvailable() => CompleteIf(target!.GotRewards);
}
