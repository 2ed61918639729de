namespace Tervik.World.Orders;

/// <summary>Lets orders that a designer wrote come again.</summary>
[StageName("Misc/ResetPremades")]
public sealed class TutorialActionResetPremades : TutorialActionAtOnce
{
    [Designer] TaskData? Data { get; set; }

    protected override void Act()
    {
        foreach (var order in Data?.PremadeQuests ?? [])
            Tasks.Current.ResetCompletionFlag(order.ComplexID);
    }
}
