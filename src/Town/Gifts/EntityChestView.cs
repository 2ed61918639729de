namespace Tervik.Town.Gifts;

/// <summary>Lets the gift of a chest fly out of it.</summary>
public abstract class EntityChestView : Component, IEntityView
{
    /// <summary>Where the gift appears, and how many seconds after the chest was opened.</summary>
    [Designer] SceneObject ItemDropPoint = null!;
    [Designer] float DropTimeout = 0.5f;

    protected EntityDaily? owner { get; private set; }

    public void Init(EntityBase? entity, EntityData data)
    {
        owner = entity as EntityDaily;
        if (owner == null)
            return;
        owner.OnBeforeCollected += BeforeDrop;
        owner.OnCollected += Drop;
        Init(owner);
    }

    protected abstract void Init(EntityDaily chest);

    protected virtual void BeforeDrop() => PlayerItems.EffectDelayBegin();

    protected override void OnDestroy()
    {
        if (owner == null)
            return;
        owner.OnBeforeCollected -= BeforeDrop;
        owner.OnCollected -= Drop;
        (owner.ShowReady, owner.ShowCollected) = (null, null);
    }

    void Drop()
    {
        var gains = PlayerItems.EffectDelayEnd();
        foreach (var gain in gains)
            (gain.Object, gain.Type) = (ItemDropPoint, DisplayType.Drop);
        PlayerItems.EffectDelayExecute(gains, DropTimeout);
    }
}
