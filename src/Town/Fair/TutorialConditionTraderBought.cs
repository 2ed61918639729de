/*
 * Completes when the target trader raises OnBought. The trader is kept between Begin and End so
 * that the handler is taken off the same one; without a target, only an error is logged.
 */
namespace Tervik.Town.Fair;

/// <summary>Waits until the player buys something from a trader.</summary>
[StageName("Behaviour/EntityTrader/OnBought")]
public sealed class TutorialConditionTraderBought : TutorialCondition
{
    EntityTrader? target;

    protected override void Begin()
    {
        target = GetTarget<EntityTrader>();
        if (target == null)
            Log.Error("No Traders selected");
        else
            target.OnBought += Complete;
    }

    protected override void End()
    {
        target?.OnBought -= Complete;
        target = null;
    }

    void Complete(EntityTrader.ItemFlagged item) => Complete();
}
