namespace Tervik.SDK.Entities;

/// <summary>What the queues of a category have in common.</summary>
public sealed class ComponentJobQueueSettings : ComponentSettings<ComponentJobQueue>
{
    /// <summary>In gems, for the i-th slot that is bought.</summary>
    [Designer] public Expression SlotPrice { get; set; } = new("i * 10");

    /// <summary>The picture that asks the player to collect, if it isn't the usual one.</summary>
    [Designer] public Sprite? CustomCollector { get; set; }

    public Sprite? CollectorImage => CustomCollector ?? Owner.DefaultCollector;
}
