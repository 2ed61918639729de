namespace Tervik.Town.Construction;

// From the shop, or the player's storage, to its place on the map.
partial class EntityBuilder
{
    const float TargetSoundDelay = 0.5f;

    /// <summary>Puts a site under the pointer, which the player goes on dragging.</summary>
    /// <param name="takeMoney">Whether it is bought. Otherwise it comes out of the storage.</param>
    public static EntityBuilder? CreateDraggable(EntityData entity, bool takeMoney)
    {
        if (CreateSite(entity, Snap(entity, GameCamera.PointMouse())) is not { } site)
            return null;
        if (site.Pack == null)
            Log.Error($"Object {entity.Name} does not have a shop pack, yet was created!");
        site.ViewObjectCreate();
        site.BeginPlacing();
        site.MapObject!.StartDrag(() => site.BuildTimerStart(site.Pack?.time ?? 0, false, takeMoney), site.PayDecline);
        site.OnPlaced?.Invoke();
        OnGlobalPlaced?.Invoke(site);
        return site;
    }

    /// <summary>Puts up a tent that only waits to be opened.</summary>
    public static EntityBuilder? CreateStatic(EntityData entity, Vector3 position, bool doSnap)
    {
        if (CreateSite(entity, doSnap ? Snap(entity, position) : position) is not { } site)
            return null;
        site.IsSet = true;
        if (site.Pack == null)
        {
            Log.Warning("Building entity that does not have a Shop Pack!");
            site.Pack = UnsoldPack;
        }
        site.ViewObjectCreate();
        site.jobs.AddJob(0);
        site.BuildTimerComplete();
        return site;
    }

    /// <summary>Has the building paid for, unless that is done, and begins the work.</summary>
    /// <param name="time">In seconds.</param>
    public void BuildTimerStart(int time, bool forced, bool takeMoney)
    {
        if (EntityID < 0)
        {
            Log.Error("Can't start constuction. Entity is not assigned!");
            Destroy(isClearing: false, removeViewObject: true);
            return;
        }
        if (jobs.GotJob())
        {
            Log.Warning("Trying to set build timer even though it's already set.");
            return;
        }
        if (!forced && takeMoney && !TakeMoney())
            return;
        if (!takeMoney)
        {
            Controller.RemoveEntityFromStorage(EntityData);
            time = 0;
        }
        time = (int)MathF.Ceiling(time * (1 - DecorBonusAbility.PercentOf(VIP.BoosterType.ReduceConstructionTime) / 100));
        IsSet = true;
        if (time < 1)
        {
            TellConfirm(true);
            BuiltEntity(leaveObject: false, addExp: true);
            return;
        }
        ViewObjectDestroy();
        ViewObjectCreate();
        jobs.AddJob(time);
        TellConfirm(true);
    }

    /// <summary>Takes the price. What the player lacks is offered to him; then the work begins later, or never, and the answer is "no".</summary>
    public bool TakeMoney()
    {
        var price = Pack?.Item ?? new(Item.Coin, 0);
        if (Player.Items()!.RemoveItem(price.id, price.Count, ViewGameObject, DisplayType.Normal))
            return true;
        Payment.Pay(price, () => BuildTimerStart(Pack?.time ?? 0, true, true), PayDecline, ViewGameObject);
        return false;
    }

    /// <summary>The player doesn't want it after all.</summary>
    public void PayDecline()
    {
        if (IsDestroyed || IsSet)
            return;
        TellConfirm(false);
        if (Pack is not { time: > 0 })
        {
            OnBuilt?.Invoke(false);
            OnGlobalBuilt?.Invoke(this, false);
        }
        Destroy(isClearing: false, removeViewObject: true);
    }

    /// <summary>However it ends, the next thing on the map is dragged as usual.</summary>
    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        EndPlacing();
        base.Destroy(isClearing, removeViewObject);
    }

    static EntityBuilder? CreateSite(EntityData entity, Vector3 position)
    {
        if (Create(DatabaseEntry, position) is not EntityBuilder site)
            return null;
        // It mustn't count when the price of the next one is looked up.
        site.IsSet = false;
        site.ApplyEntity(entity);
        return site;
    }

    static Vector3 Snap(EntityData entity, Vector3 position) => Map.SnapToNavGrid(position, entity.Size.CeilXZ(), false);

    void BeginPlacing()
    {
        Map.OnDragEnd += PutDownAtOnce;
        Map.BeforeDragCancel += MayCancel;
    }

    void EndPlacing()
    {
        Map.OnDragEnd -= PutDownAtOnce;
        Map.BeforeDragCancel -= MayCancel;
    }

    /// <summary>Whoever lets go of a new building where there is room isn't asked again.</summary>
    static void PutDownAtOnce(IMapObject thing, ref bool showConfirm) => showConfirm = false;

    /// <summary>A place that doesn't suit only asks for a better one.</summary>
    static void MayCancel(ref bool isAllowed, bool failedToAccept)
    {
        if (GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.UI))
        {
            isAllowed = false;
            return;
        }
        if (Delay.Queue.CheckQueueValid())
            isAllowed = true;
        if (failedToAccept)
            isAllowed = false;
    }

    void TellConfirm(bool isAccepted)
    {
        EndPlacing();
        if (isAccepted)
        {
            SoundManager.SoundPurchase?.Play();
            if (EntityData.GetData<ComponentShopData>() is { SoundOnPurchase: not "" and var own })
                Delay.CallIn(() => AudioController.Play(own, 1), TargetSoundDelay);
        }
        OnConfirm?.Invoke(isAccepted);
        OnGlobalConfirm?.Invoke(this, isAccepted);
    }
}
