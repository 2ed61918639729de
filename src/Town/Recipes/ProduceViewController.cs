namespace Tervik.Town.Recipes;

/// <summary>Shows whether a producer works, and that it sleeps when nobody has told it what to do.</summary>
public class ProduceViewController : WorkView<IEntityProducer>
{
    public ProduceViewController() => useBubble = true;

    protected override bool IsIdle(IEntityProducer owner) => !owner.IsWorking() && !owner.IsReady();

    protected override bool IsWorking(IEntityProducer owner) => owner.IsWorking();

    protected override void Listen(IEntityProducer owner)
    {
        // Nobody can wake it but its owner.
        if (owner is EntityProducer { BubbleNode: { } node } producer && producer.Player.IsCurrent())
            AddBubble(node);
        EntityProducer.OnStart += OnChange;
        EntityProducer.OnReady += OnChange;
        Check();
    }

    protected override void Ignore(IEntityProducer owner)
    {
        EntityProducer.OnStart -= OnChange;
        EntityProducer.OnReady -= OnChange;
    }
}

/// <summary>The same for workshops.</summary>
public sealed class FactoryViewController : ProduceViewController;
