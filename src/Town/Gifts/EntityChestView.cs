namespace Tervik.Town.Gifts;

/// <summary>Lets the gift of a chest fly out of it.</summary>
public abstract class EntityChestView : ViewOf<EntityDaily>
{
    /// <summary>Where the gift appears, and how many seconds after the chest was opened.</summary>
    [Designer] SceneObject ItemDropPoint = null!;
    [Designer] float DropTimeout = 0.5f;

    protected virtual void BeforeDrop() => PlayerItems.EffectDelayBegin();

    protected override void Listen(EntityDaily owner)
    {
        owner.OnBeforeCollected += BeforeDrop;
        owner.OnCollected += Drop;
    }

    protected override void Ignore(EntityDaily owner)
    {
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
