/*
 * Fills the Targets of a tutorial script with entities found by kind, category or ID, and sorts
 * them. Begin() runs the selection once, makes sure that the targets have views and colliders, and
 * completes at once. With AutoUpdate the action stays registered in Listeners under its script's
 * root, and the static Follow() repeats the selection whenever an entity is created or destroyed.
 * GetTargets() and SortTargets() work on the list they are given and need no action.
 */
using System.Globalization;

namespace Tervik.World.MapObjects;

/// <summary>Chooses the entities with which the following stages deal.</summary>
[StageName("Targets/EntitySelect")]
public sealed class TutorialActionSetTarget : TutorialAction
{
    /// <summary>What the numbers stand for.</summary>
    public enum SortType : byte { ByEntity, ByID, ByCategory }

    public enum OrderType : byte { NoChanged, LeftToRight, RightToLeft, Random, Reversed, CameraDistance, BottomToTop, TopToBottom }

    /// <summary>Whose targets follow what comes and goes in town.</summary>
    static readonly RootScope<TutorialActionSetTarget> Listeners = new();

    [Designer] OrderType Order;

    /// <summary>Whether the targets follow what comes and goes, until the script ends.</summary>
    [Designer] bool AutoUpdate;

    /// <summary>One of these lists tells what is chosen.</summary>
    [Designer] EntityData[] entities = [];
    [Designer] string[] categories = [];
    [Designer] int[] ids = [];

    /// <summary>
    /// Categories win over IDs, and IDs over entities, when several lists are filled. With all of
    /// them empty the type is ByEntity and nothing is selected.
    /// </summary>
    SortType Type => categories.Length > 0 ? SortType.ByCategory : ids.Length > 0 ? SortType.ByID : SortType.ByEntity;

    /// <summary>
    /// Brings each kind of choice down to plain numbers, which GetTargets() can read only together
    /// with the matching Type.
    /// </summary>
    int[] Data => Type switch
    {
        SortType.ByEntity => Array.ConvertAll(entities, entity => entity.ID),
        SortType.ByCategory => Array.ConvertAll(categories, Database.GetCategoryHash),
        _ => ids,
    };

    public static void GetTargets(List<EntityBase> list, SortType type, OrderType order, int[] data)
    {
        // The caller's list is refilled in place, so whoever holds it sees the new selection. An
        // ID without an entity is skipped.
        list.Clear();
        var town = PlayerEntities.Current;
        foreach (var number in data)
            if (type == SortType.ByEntity)
                list.AddRange(town.GetEntities(EntityDatabase.Instance[number]));
            else if (type == SortType.ByCategory)
                list.AddRange(town.GetEntities(number));
            else if (town.GetEntityByID((ushort)number) is { } entity)
                list.Add(entity);
        SortTargets(list, order);
    }

    public static void SortTargets(List<EntityBase> list, OrderType order)
    {
        if (order == OrderType.NoChanged || list.Count < 2)
            return;
        var (view, center) = (GameCamera.Camera.Transform, GameCamera.PointCamera());
        if (order == OrderType.Reversed)
            list.Reverse();
        else if (order == OrderType.Random)
            Shuffle(list);
        else
            list.Sort((a, b) => Rank(a).CompareTo(Rank(b)));

        // Positions are measured along the camera's own axes, so left and right mean what the
        // player sees. Entities at 2 and 5 along view.Right rank 2 and 5 from left to right, but
        // -2 and -5 from right to left, which puts the second one first. For CameraDistance the
        // squared distance gives the same order as the distance itself.
        float Rank(EntityBase entity) => order switch
        {
            OrderType.LeftToRight => Vector3.Dot(entity.ViewObjectPosition, view.Right),
            OrderType.RightToLeft => -Vector3.Dot(entity.ViewObjectPosition, view.Right),
            OrderType.BottomToTop => Vector3.Dot(entity.ViewObjectPosition, view.Up),
            OrderType.TopToBottom => -Vector3.Dot(entity.ViewObjectPosition, view.Up),
            _ => Vector3.DistanceSquared(entity.ViewObjectPosition, center),
        };
    }

    protected override void Begin()
    {
        GetTargets(Targets, Type, Order, Data);
        // A target may have no view yet, so one is created before its colliders are requested. If
        // none comes of it, the target stays selected but gets no colliders.
        foreach (var target in Targets)
            if (target.ViewObjectCreate() != null)
                target.GetData<ComponentMapObjectData>()?.mapObject.OrNull()?.RequestColliders();
        GameCamera.UpdateRestrictions(TargetsKey);
        var root = Root;
        Complete();
        if (!AutoUpdate)
        {
            // A selection without AutoUpdate also ends the following that an earlier one in the
            // same script began.
            Listeners.Forget(root);
            return;
        }
        Listeners.Set(root, this);
        // Without anybody else who listens these were dropped by the last run.
        EntityBase.OnEntityCreate -= Follow;
        // Removing before adding leaves one handler however many scripts follow, so one change
        // causes one refresh.
        EntityBase.OnEntityCreate += Follow;
        EntityBase.OnEntityDestroy -= Follow;
        EntityBase.OnEntityDestroy += Follow;
    }

    protected override string Autoname() => Data is not [var first, ..] ? base.Autoname() : $"{base.Autoname()}: {Type switch
    {
        SortType.ByEntity => EntityDatabase.Instance[first]?.Name,
        SortType.ByCategory => EntityDatabase.Instance.GetCategoryName(first),
        _ => first.ToString(CultureInfo.InvariantCulture),
    }}";

    /// <summary>What stood last stays last.</summary>
    static void Shuffle(List<EntityBase> list)
    {
        for (var i = 0; i < list.Count - 2; i++)
        {
            var other = Chance.Range(i, list.Count - 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>
    /// Fits the destroy event, which has one more argument; the flag makes no difference here.
    /// </summary>
    static void Follow(EntityBase entity, bool isClearing) => Follow(entity);

    static void Follow(EntityBase entity)
    {
        // Every selection is rebuilt from scratch, whichever entity changed, so a Random order is
        // drawn anew each time.
        foreach (var action in Listeners.All)
            GetTargets(action.Targets, action.Type, action.Order, action.Data);
    }
}
