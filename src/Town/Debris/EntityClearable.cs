/*
 * Ties the view of a heap to what clearing it yields. While the view is enabled, obj holds its
 * ClearableObject, and the calls that begin and end a pass go on to it. Its OnClearEnd leads to
 * DestroyOnClear, which passes the result on and, on success, hands out GiveOnClear, throws
 * SpawnOnClear and destroys the entity.
 */
namespace Tervik.Town.Debris;

/// <summary>A heap that is rubbed away piece by piece.</summary>
public sealed class EntityClearable : EntityBase, IGiver
{
    /// <summary>Seconds in which what is left of it fades.</summary>
    const float RestTime = 3;
    const float ThrowSpeed = 3, Gravity = 9.81f;

    static readonly Vector3 drag = new(0.98f, 1, 0.98f), bounce = new(0.6f, -0.25f, 0.6f);

    ClearableObject? obj;

    /// <summary>A pass has ended; tells whether everything is cleared.</summary>
    public event Action<bool>? OnClearEnd;

    /// <summary>What the player gets.</summary>
    [Designer] public List<ItemLight> GiveOnClear { get; private set; } = [];

    /// <summary>What flies out and has to be picked up.</summary>
    [Designer] public List<ItemLight> SpawnOnClear { get; private set; } = [];

    IEnumerable<ItemLight> IGiver.Gives => GiveOnClear.Concat(SpawnOnClear);

    public void ClearingBegin() => obj?.ClearingBegin();

    /// <summary>
    /// Without a ClearableObject there is no pass to end, and the answer is false.
    /// </summary>
    public bool ClearingEnd() => obj?.ClearingEnd() ?? false;

    protected override void OnViewEnable()
    {
        base.OnViewEnable();
        obj = GetViewComponent<ClearableObject>();
        obj?.OnClearEnd += DestroyOnClear;
    }

    protected override void OnViewDisable()
    {
        obj?.OnClearEnd -= DestroyOnClear;
        obj = null;
        base.OnViewDisable();
    }

    void DestroyOnClear(bool isCleared)
    {
        OnClearEnd?.Invoke(isCleared);
        if (!isCleared)
            return;
        Player.Items()!.AddItems(ItemLight.AsItems(GiveOnClear), ViewGameObject, ProcessMethod.NoCheck, DisplayType.Normal);
        foreach (var item in SpawnOnClear)
            Throw(item.AsItem);
        // The view is bound here, before the entity is destroyed. It stays behind because
        // removeViewObject is false, and this call removes it after RestTime.
        Delay.CallIn(ViewGameObject!.Destroy, RestTime);
        Destroy(isClearing: false, removeViewObject: false);
    }

    void Throw(Item item)
    {
        // A random offset on the ground for each item keeps several from starting in one spot.
        if (ItemObject.Create(item, ViewObjectWorldPosition + Vector2.One.RandomXZ(-0.5f, 0.5f)) is not { } thing)
            return;
        var flight = thing.GetOrAdd<ObjectParticle>();
        (flight.Life, flight.Drag, flight.UseBounce, flight.BounseKoef) = (-1, drag, true, bounce);
        (flight.Speed, flight.Gravity) = (Vector2.One.RandomXZ(-1, 1).SetY(ThrowSpeed), new(0, -Gravity, 0));
    }
}
