/*
 * Keeps track of items lying on the map, from Create until a tap, Destroy or a load takes them off
 * the static list Items. Create takes an object from the pool, and setting its Item also sets the
 * picture. InitSave ties the list to the player's save: OnSerialize writes it, and OnDeserialize
 * empties it and builds it again through Create.
 */
namespace Tervik.Town.Finds;

/// <summary>An item that lies on the map until somebody picks it up.</summary>
public sealed class ItemObject : ClickerObjectBase, IClickable
{
    const string SavedKey = "iobj";
    const string TemplateName = "ItemObject";

    Item? _item;

    static ItemObject() => Statics.OnReset(Items.Clear);

    /// <summary>All that lie on the map.</summary>
    public static List<ItemObject> Items { get; } = [];

    [Designer] public SpriteRenderer Sprite { get; private set; } = null!;

    /// <summary>Whether it still lies there when the game is loaded.</summary>
    [Designer] public bool IsSaved { get; set; } = true;

    public Item? Item
    {
        get => _item;
        set
        {
            _item = value;
            ApplyItem();
        }
    }

    public static ItemObject? Create(Item item, Vector3 position)
    {
        if (Pool.FindOrMake(PoolName).Spawn(TemplateName, position, Quaternion.Identity)?.Get<ItemObject>() is not { } made)
            return null;
        Items.Add(made);
        made.Item = item;
        return made;
    }

    public static void Destroy(ItemObject thing)
    {
        // Leaves the list even if the object itself is already gone; only a living one is
        // despawned.
        Items.Remove(thing);
        if (thing.IsAlive())
            thing.Despawn();
    }

    public void ApplyItem() => Sprite.Sprite = _item?.Icon;

    /// <summary>Without room for it, it stays.</summary>
    public void OnTap()
    {
        if (!IsClickable || _item == null)
            return;
        if (!PlayerItems.Current.AddItem(_item.id, _item.Count, SceneObject, ProcessMethod.Reject, DisplayType.Normal))
        {
            PlayerItems.Current.StorageRequestUpgrade(_item);
            return;
        }
        // Off the list before OnCollected, so a save no longer includes it. The field is cleared
        // rather than the property, which keeps the picture, and a further tap returns at the null
        // check.
        Items.Remove(this);
        _item = null;
        OnCollected();
    }

    public static void InitSave() => PlayerData.SerializationSubscribe<JsonArray>(SavedKey, OnSerialize, OnDeserialize, callBeforeDeserialize: false);

    public static JsonArray? OnSerialize(Player player)
    {
        if (Items.Count == 0)
            return null;
        var saved = Items.Where(thing => thing is { Item: not null, IsSaved: true });
        // Height is not stored; loading puts the item at y = 0.
        return [.. saved.Select(thing => new JsonObject { ["i"] = thing.Item!.Serialize(), ["p"] = new JsonObject { ["x"] = thing.Transform.Position.X, ["z"] = thing.Transform.Position.Z } })];
    }

    public static void OnDeserialize(Player player, JsonArray? data)
    {
        // Runs backwards because Destroy removes the entry from the list being walked.
        for (var i = Items.Count - 1; i >= 0; i--)
            Destroy(Items[i]);
        // The list is emptied for another player's town too, but filled again only for the current
        // player.
        if (!player.IsCurrent())
            return;
        foreach (var saved in (data ?? []).OfType<JsonObject>())
            if (saved.Get<JsonObject>("i") is { } item && saved.Get<JsonObject>("p") is { } place)
                Create(new(item), new(place.Get("x", 0f), 0, place.Get("z", 0f)));
    }

    protected override void OnEnable() => OnInit();
}
