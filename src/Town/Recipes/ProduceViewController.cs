namespace Tervik.Town.Recipes;

/// <summary>Shows whether a producer works, and that it sleeps when nobody has told it what to do.</summary>
public class ProduceViewController : ViewOf<IEntityProducer>
{
    static readonly int On = NameHash.Of("on");

    [Designer] Animator? anim;
    [Designer] bool useBubble = true;
    [Designer] BubbleType FreeBubbleType = BubbleType.Zzz;

    Bubble? freeBubble;

    protected override void OnStart() => Check();

    protected override void Listen(IEntityProducer owner)
    {
        // Nobody can wake it but its owner.
        if (owner is EntityProducer { BubbleNode: { } node } producer && producer.Player.IsCurrent())
        {
            var group = node.GroupAdd(FreeBubbleType, 0, true);
            freeBubble = group.AddPrefab(FreeBubbleType);
            group.OnShow += _ => Check();
        }
        EntityProducer.OnStart += OnChange;
        EntityProducer.OnReady += OnChange;
        Check();
    }

    protected override void Ignore(IEntityProducer owner)
    {
        EntityProducer.OnStart -= OnChange;
        EntityProducer.OnReady -= OnChange;
    }

    void OnChange(EntityProducer producer)
    {
        if (producer == Owner)
            Check();
    }

    void Check()
    {
        if (Owner == null)
            return;
        var isBusy = Owner.IsWorking() || Owner.IsReady();
        freeBubble.OrNull()?.SceneObject.IsOn = useBubble && !isBusy;
        anim?.SetBool(On, Owner.IsWorking());
    }
}

/// <summary>The same for workshops.</summary>
public sealed class FactoryViewController : ProduceViewController;
