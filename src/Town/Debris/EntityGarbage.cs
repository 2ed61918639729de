namespace Tervik.SDK.Entities;

/// <summary>Something in the way, which gives a little when it is cleared.</summary>
public class EntityGarbage : EntityCollectable, IGiver
{
    /// <summary>How long before the end of its animation it is done.</summary>
    const float AnimationRest = 0.6f;
    const byte ClickPriority = 5;

    static EntityGarbage() => Statics.OnReset(() => OnRemoved = null);

    /// <summary>One is gone for good.</summary>
    public static event Action<EntityGarbage>? OnRemoved;

    /// <summary>What every go gives.</summary>
    [Designer] public ItemLight[] DroppedItems { get; private set; } = [];

    IEnumerable<ItemLight> IGiver.Gives => DroppedItems;

    bool IGiver.IsReachable => ItemRequired == null || Player.level >= ItemRequired.Level;

    public override bool TryCollect(bool forced) => DroppedItems.Length == 0
        || PlayerItems.Current.AddItems(ItemLight.AsItems(DroppedItems), ViewGameObject, forced ? ProcessMethod.NoCheck : ProcessMethod.Reject, DisplayType.Drop);

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        if (!isClearing && !IsDestroyed)
            OnRemoved?.Invoke(this);
        base.Destroy(isClearing, removeViewObject);
    }

    /// <summary>What nobody has touched needs no place in the saved game.</summary>
    public override JsonObject? Serialize()
    {
        if (!IsDefault)
            return base.Serialize();
        return Lives == LivesMax ? null : new() { ["eId"] = ID, ["lv"] = Lives };
    }

    protected override void Init()
    {
        base.Init();
        GetData<ComponentMapObjectData>()!.IsDraggable = false;
    }

    protected override IEnumerator? GetCollectAnimation()
    {
        var map = GetData<ComponentMapObjectData>()!;
        map.IsClickableSet(this, false, ClickPriority);
        yield return null;
        yield return Wait.Seconds(Math.Max(0, (anims?.TimeTillAnimationEnd ?? 0) - AnimationRest));
        map.IsClickableReset(this);
    }
}
