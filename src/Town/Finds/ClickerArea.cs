/*
 * Spawns tappable objects in one area, either a single one on request or by a routine that goes on
 * until MaxCount are present. ClickerManager calls Activate with a group's index; the group's
 * kinds join a list, from which Fill takes turns and a single request picks at random. Both end in
 * TrySpawn, which needs a box and a template before it takes an object from the shared pool. Each
 * spawn raises the group's Usages, which the manager lowers after a tap.
 */
namespace Tervik.Town.Finds;

/// <summary>Places the objects of some groups on the map, one after the other until there are enough.</summary>
public sealed class ClickerArea : Component
{
    /// <summary>How one group spawns here.</summary>
    public sealed class ClickerGroup
    {
        /// <summary>
        /// Edge of the box around a visible point, so a spawn lies at most 0.25 from it on each
        /// axis.
        /// </summary>
        const float PointSize = 0.5f;

        [Designer] public int GroupIndex { get; private set; } = -1;

        /// <summary>Where. Without any, anywhere on open land.</summary>
        [Designer] public BoxCollider[] Colliders { get; private set; } = [];

        /// <summary>Land on which nothing spawns.</summary>
        [Designer] public int DisabledArea { get; private set; } = -1;

        /// <summary>Only where nothing stands in the way.</summary>
        [Designer] public bool SpawnOnVisiblePoint { get; private set; }

        public PrefabGroup? Group => field ??= ClickerManager.Instance?.FindGroup<PrefabGroup>(GroupIndex);

        /// <summary>Null while there is no land for it.</summary>
        public Bounds? GetCollider()
        {
            if (Colliders.Length > 0)
                return Chance.Pick(Colliders).Bounds;
            var open = AreaManager.Instance.AreasUnlocked.FindAll(area => area.Mode != Area.AreaMode.Frozen && area.Index != DisabledArea);
            if (open.Count == 0)
                return null;
            return SpawnOnVisiblePoint ? new(AreaManager.GetVisiblePoint(Chance.Pick(open)), new(PointSize)) : Chance.Pick(open).ZoneBorder;
        }
    }

    readonly record struct ParsedInfo(ClickerGroup Group, ClickerObjectInfo Info);

    const int MostTries = 5;
    /// <summary>
    /// Compared with a squared distance: 1 is its own square, but 2 units would have to be written
    /// as 4.
    /// </summary>
    const float Nearness = 1;

    static readonly FloatPair firstPause = new(0.5f, 2), pause = new(2, 5);

    readonly List<ClickerObject> objects = [];

    /// <summary>What spawns here, for the groups that have begun to.</summary>
    readonly List<ParsedInfo> info = [];
    Routine? activationRoutine;

    [Designer] public int Index { get; private set; } = -1;

    /// <summary>The most that are here at once.</summary>
    [Designer(Min = 1)] public int MaxCount { get; private set; } = 5;
    [Designer] public List<ClickerGroup> Groups { get; private set; } = [];

    public int Count => objects.Count;

    public void Activate(int groupIndex, bool onlyOne)
    {
        // Kinds are entered once per group index, and before the check for room, so a routine that
        // is already running takes them up too.
        if (!info.Exists(entry => entry.Group.GroupIndex == groupIndex))
            foreach (var group in Groups.FindAll(group => group.GroupIndex == groupIndex))
                info.AddRange((group.Group?.Clickers ?? []).Select(kind => new ParsedInfo(group, kind)));
        if (Count >= MaxCount)
            return;
        if (!onlyOne)
            this.StartCoroutine(Fill(), ref activationRoutine);
        else if (info.FindAll(entry => entry.Group.GroupIndex == groupIndex) is { Count: > 0 } fitting)
            TrySpawn(Chance.Pick(fitting));
    }

    public void Deactivate(ClickerObject thing) => objects.Remove(thing);

    /// <summary>
    /// The manager's DoClear resets Usages along with this; called alone, it would leave the group
    /// counting objects that are gone.
    /// </summary>
    public void Clear()
    {
        this.StopCoroutine(ref activationRoutine);
        for (var i = objects.Count - 1; i >= 0; i--)
            if (objects[i].IsAlive())
                objects[i].Despawn();
        objects.Clear();
    }

    IEnumerator Fill()
    {
        info.Shuffle();
        yield return Wait.Seconds(firstPause.GetRandom());
        // The list may grow during a pause, so its count is read anew. With three entries the
        // turns go 0, 1, 2, 0. A failed try costs one frame instead of a pause, so the routine
        // keeps asking until something is available again.
        for (var i = 0; Count < MaxCount && info.Count > 0; i = (i + 1) % info.Count)
            yield return TrySpawn(info[i]) ? Wait.Seconds(pause.GetRandom()) : null;
    }

    bool TrySpawn(ParsedInfo entry)
    {
        if (entry.Group.Group is not { AvailableCount: > 0 } group || (entry.Info.Object ?? ClickerManager.Instance!.DefaultObject) is not { } template
            || entry.Group.GetCollider() is not { } box)
            return false;
        var pool = Pool.FindOrMake(ClickerObjectBase.PoolName);
        pool.Register(template.SceneObject);
        if (pool.Spawn(template.SceneObject.Name, FindPlace(box), Quaternion.Identity, Transform)?.Get<ClickerObject>() is not { } thing)
            return false;
        // OnSpawn fires inside Init, when Usages and Count do not include this object yet.
        thing.Init(group, entry.Info, this, box);
        group.Usages++;
        objects.Add(thing);
        return true;
    }

    /// <summary>Not beside another one, if such a place is found soon.</summary>
    Vector3 FindPlace(Bounds box)
    {
        var place = box.GetRandomPoint(yAsZero: false);
        // The first point counts as a try, so at most four more are drawn, and the last is used
        // even if it is too near.
        for (var tries = 1; tries < MostTries && objects.Exists(other => Vector3.DistanceSquared(other.Transform.Position, place) <= Nearness); tries++)
            place = box.GetRandomPoint(yAsZero: false);
        return place;
    }
}
