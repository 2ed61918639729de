/*
 * Turns a creature that walks about the map into a one-time source of goods. Init hooks OnTap to
 * the map data, and OnViewEnable sends the view's Unit around a randomly picked unlocked area. A
 * tap makes GetDrop build the items, tests the room for them and asks ClickerManager to accept the
 * click; only then does Collect hand them over and destroy the entity.
 */
namespace Tervik.Town.Finds;

/// <summary>Something that wanders over the open land, and gives a little to whoever catches it.</summary>
public sealed class EntityClicker : EntityBase
{
    const byte ClickPriority = 5;

    Unit? animal;
    ComponentMapObjectData map = null!;

    /// <summary>The order whose goods it gives.</summary>
    [Designer] TaskData? taskGenerator;

    public TaskData? TaskGenerator => taskGenerator;

    public List<Item> GetDrop()
    {
        // A missing generator and a missing result both become an empty list, which ends in the
        // fallback of 1 Item.ExperienceID.
        var lines = taskGenerator?.Generate()?.Tasks ?? [];
        if (lines.Count > 0)
            return lines.ConvertAll(line => new Item(line.itemID, line.Count));
        Log.Error($"Empty tasks generated for {taskGenerator?.Name}");
        return [new(Item.ExperienceID, 1)];
    }

    protected override void Init()
    {
        base.Init();
        map = GetData<ComponentMapObjectData>()!;
        (map.IsDynamic, map.IsDraggable, map.FocusOnTap) = (true, false, false);
        map.OnSelectFirst += OnTap;
    }

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        animal = GetViewComponentInChildren<Unit>();
        if (AreaManager.Instance.OrNull() is { AreasUnlocked: { Count: > 0 } open })
            animal?.MoveAround(Chance.Pick(open));
    }

    /// <summary>Without room for what it gives it runs on.</summary>
    bool OnTap(bool isOwnPlayer)
    {
        if (!isOwnPlayer || ClickerManager.Instance is not { } manager)
            return false;
        // Made once per tap, so the items tested for room are the very ones handed over.
        var drop = GetDrop();
        if (!Player.Items()!.CanAddItems(drop, ProcessMethod.Reject))
        {
            Player.Items()!.StorageRequestUpgrade(drop);
            return true;
        }
        if (!manager.DoClick(this))
            return false;
        Collect(drop);
        return true;
    }

    void Collect(List<Item> drop)
    {
        map.IsClickableSet(this, false, ClickPriority);
        animal?.Stop();
        // NoCheck is enough since OnTap has tested the room. The view object is still used here,
        // so Destroy comes last.
        Player.Items()!.AddItems(drop, ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        Effects.Play(ViewObjectWorldPosition, "Puff");
        Destroy(isClearing: false, removeViewObject: true);
    }
}
