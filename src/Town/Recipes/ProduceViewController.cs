namespace Tervik.Town.Recipes;

/// <summary>Shows whether a producer works, and that it sleeps when nobody has told it what to do.</summary>
public class ProduceViewController : Component, IEntityView
{
    static readonly int On = NameHash.Of("on");

    [Designer] Animator? anim;
    [Designer] bool useBubble = true;
    [Designer] BubbleType FreeBubbleType = BubbleType.Zzz;

    IEntityProducer? owner;
    Bubble? freeBubble;

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity as IEntityProducer;
        if (owner == null)
            return;
        // Nobody can wake it but its owner.
        if (entity is EntityProducer { BubbleNode: { } node } && entity.Player.IsCurrent())
        {
            var group = node.GroupAdd(FreeBubbleType, 0, true);
            freeBubble = group.AddPrefab(FreeBubbleType);
            group.OnShow += _ => Check();
        }
        EntityProducer.OnStart += OnChange;
        EntityProducer.OnReady += OnChange;
        Check();
    }

    protected override void OnStart() => Check();

    protected override void OnDestroy()
    {
        EntityProducer.OnStart -= OnChange;
        EntityProducer.OnReady -= OnChange;
    }

    void OnChange(EntityProducer producer)
    {
        if (producer == owner)
            Check();
    }

    void Check()
    {
        if (owner == null)
            return;
        var isBusy = owner.IsWorking() || owner.IsReady();
        freeBubble.OrNull()?.SceneObject.IsOn = useBubble && !isBusy;
        anim?.SetBool(On, owner.IsWorking());
    }
}

/// <summary>The same for workshops.</summary>
public sealed class FactoryViewController : ProduceViewController;
