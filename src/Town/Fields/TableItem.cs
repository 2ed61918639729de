namespace Tervik.Town.Fields;

/// <summary>A place on a table of products. It shows one that waits or grows, and gives it to whoever comes with the basket.</summary>
public sealed class TableItem : Component, IClickable, ITableItem
{
    /// <summary>Pictures of this many pixels are shown at this scale.</summary>
    const float targetSize = 128, targetScale = 0.4f;

    /// <summary>How large the part is that can be touched, in units.</summary>
    const float TouchSize = 0.5f;

    SpriteRenderer? sprite;
    BoxCollider? collider;
    bool isClickable;

    static TableItem() => Statics.OnReset(() => OnClick = null);

    /// <summary>A tap on any of them.</summary>
    public static event Action<TableItem>? OnClick;

    public ItemTableController Owner { get; internal set; } = null!;

    /// <summary>What waits or grows there; null for nothing.</summary>
    public EntityProduction? Drop { get; internal set; }

    public static bool AllowMulticollect => true;

    /// <summary>Whether all pictures are shown in one size.</summary>
    public bool AutoScale { get; set; } = true;

    public bool IsClickable
    {
        get => isClickable;
        set
        {
            isClickable = value;
            if (value)
                collider ??= GetOrAdd<BoxCollider>();
            collider?.IsEnabled = value;
        }
    }

    public void Set(EntityProduction drop, Sprite? picture = null)
    {
        Set(picture ?? drop.AsItem?.Icon);
        Drop = drop;
    }

    public void Set(Sprite? picture)
    {
        SceneObject.IsOn = picture != null;
        sprite ??= Get<SpriteRenderer>()!;
        if (picture == null || sprite.Sprite == picture)
            return;
        sprite.Sprite = picture;
        if (AutoScale)
        {
            var size = ExSprites.Size(picture);
            Transform.LocalScale = new(targetSize / MathF.Max(size.X, size.Y) * targetScale);
        }
        var touch = TouchSize / Transform.LocalScale.X;
        if (collider != null)
            (collider.Size, collider.Center) = (new(touch, touch, 2 * touch), new(0, 0, -touch));
    }

    public void Reset()
    {
        Drop = null;
        SceneObject.IsOn = false;
    }

    public void OnTap() => OnClick?.Invoke(this);

    public bool TryClaim()
    {
        if (Drop is not EntityDrop drop || !Owner.Data!.Entity.Player.IsCurrent())
            return false;
        Drop = null;
        if (Owner.Data.ClaimDrop(drop, Owner.SplitDrop, DisplayType.Normal, byType: false, putOnStore: true, ProcessMethod.Reject))
            return true;
        Drop = drop;
        return false;
    }

    protected override void OnEnable() => GameCamera.ClickTransfer += PassToTable;

    protected override void OnDisable() => GameCamera.ClickTransfer -= PassToTable;

    /// <summary>Who holds a product, holds what it stands on.</summary>
    void PassToTable(ref Transform? target, bool isLongPress)
    {
        if (isLongPress && target == Transform)
            target = Owner.Transform;
    }
}
