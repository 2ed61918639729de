namespace Tervik.Town.Animals;

/// <summary>Shows whether anything goes on in a yard.</summary>
public sealed class YardViewController : ViewOf<EntityYard>
{
    static readonly int On = NameHash.Of("on");

    [Designer] Animator? anim;
    [Designer] bool useBubble;
    [Designer] BubbleType FreeBubbleType = BubbleType.Zzz;

    Bubble? freeBubble;

    protected override void OnStart() => Check();

    protected override void Listen(EntityYard owner)
    {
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

    protected override void Ignore(EntityYard owner)
    {
        EntityYard.OnStart -= OnChange;
        EntityYard.OnReady -= OnChange;
    }

    void OnChange(EntityYard yard)
    {
        if (yard == Owner)
            Check();
    }

    void Check()
    {
        if (Owner == null)
            return;
        freeBubble.OrNull()?.SceneObject.IsOn = useBubble && Owner.IsIdle();
        anim?.SetBool(On, Owner.IsWorking());
    }
}
