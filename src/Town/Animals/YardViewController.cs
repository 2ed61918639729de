namespace Tervik.Town.Animals;

/// <summary>Shows whether anything goes on in a yard.</summary>
public sealed class YardViewController : Component, IEntityView
{
    static readonly int On = NameHash.Of("on");

    [Designer] Animator? anim;
    [Designer] bool useBubble;
    [Designer] BubbleType FreeBubbleType = BubbleType.Zzz;

    EntityYard? owner;
    Bubble? freeBubble;

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity as EntityYard;
        if (owner == null)
            return;
        if (owner.BubbleNode is { } node)
        {
            var group = node.GroupAdd(FreeBubbleType, 0, true);
            freeBubble = group.AddPrefab(FreeBubbleType);
            group.OnShow += _ => Check();
        }
        EntityYard.OnStart += OnChange;
        EntityYard.OnReady += OnChange;
        Check();
    }

    protected override void OnStart() => Check();

    protected override void OnDestroy()
    {
        EntityYard.OnStart -= OnChange;
        EntityYard.OnReady -= OnChange;
    }

    void OnChange(EntityYard yard)
    {
        if (yard == owner)
            Check();
    }

    void Check()
    {
        if (owner == null)
            return;
        freeBubble.OrNull()?.SceneObject.IsOn = useBubble && owner.IsIdle();
        anim?.SetBool(On, owner.IsWorking());
    }
}
