namespace Tervik.Town.Placing;

/// <summary>Lets a building keep what the player has put away: a bubble over it shows the last thing, and a tap takes that out again.</summary>
public sealed class StoredThings : Component, IEntityView
{
    EntityBase? entity;

    static StoredThings() => Statics.OnReset(() => OnChanged = null);

    static event Action? OnChanged;

    /// <summary>Takes something off the map for later. What only just came there goes back instead.</summary>
    public static void PutAway(MapObject thing)
    {
        var (stored, place) = (thing.data.Entity, thing.Transform.Position);
        Map.Instance.DragCancel(true);
        if (stored.IsDestroyed)
            return;
        Effects.Play(place, "Puff");
        stored.Controller.AddEntityInStorage(stored, forced: true);
        OnChanged?.Invoke();
    }

    public void Init(EntityBase? entity, EntityData data)
    {
        this.entity = entity;
        Show();
    }

    protected override void OnEnable() => OnChanged += Show;

    protected override void OnDisable() => OnChanged -= Show;

    void Show()
    {
        if (entity?.BubbleNode is not { } node)
            return;
        // Animals come out by themselves when a yard has room.
        if (entity.Controller.GetEntitiesInStorage().FindLast(data => data.SerializedBahaviour is not EntityAnimal) is { } last)
            node.GroupAdd(nameof(StoredThings), 0, true).Icon(last.Icon, BubbleType.Drop).AddOnClick(() => TakeOut(last));
        else
            Bubbles.Hide(node, nameof(StoredThings), 0);
    }

    void TakeOut(EntityData data)
    {
        var town = entity!.Controller;
        if (!entity.Player.IsCurrent() || EntityBase.Create(data, GameCamera.PointCamera(), controller: town) is not { } taken)
            return;
        // Until it has its place, it counts as stored: the game may be closed meanwhile.
        taken.IsTemporary = true;
        taken.ViewObjectCreate();
        taken.GetViewComponent<MapObject>()!.StartDrag(Keep, () => taken.Destroy(isClearing: false, removeViewObject: true));

        void Keep()
        {
            taken.IsTemporary = false;
            town.RemoveEntityFromStorage(data);
            OnChanged?.Invoke();
        }
    }
}
