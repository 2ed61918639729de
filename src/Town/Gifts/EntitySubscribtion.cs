namespace Tervik.Town.Gifts;

/// <summary>A chest for those who have a subscription. It stands there only where one can be had.</summary>
public sealed class EntitySubscribtion : EntityDaily, ISubscriptionChest
{
    static bool IsSubscribed => VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion);

    public override bool IsUnlocked { get => base.IsUnlocked && IsOffered; set => base.IsUnlocked = value; }

    /// <summary>Whoever has paid keeps it also without a shop.</summary>
    static bool IsOffered => Store.IsConnected || IsSubscribed;

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        Store.CatalogLoaded -= Appear;
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void Init()
    {
        base.Init();
        OnThisVisibilityConfirm += static _ => IsOffered;
        Store.CatalogLoaded += Appear;
        GetData<ComponentMapObjectData>()!.OnSelectFirst += OnTap;
    }

    void Appear() => ViewObjectCreate();

    bool OnTap(bool isOwnPlayer)
    {
        if (!IsUnlocked)
            return false;
        if (IsSubscribed)
            EntityWindowBase.Open<UIDailyBonus>(this);
        else
            WindowBase.Open<UISubscribe>();
        return true;
    }
}
