namespace Tervik.SDK.Entities;

partial class ComponentJobQueueData
{
    readonly List<EntityDrop> drop = [];

    public EntityDrop[] GetDrop() => [.. drop];

    public void SetDrop(List<EntityDrop>? drops)
    {
        EntityDrop[] all = [.. drops ?? []];
        drop.Clear();
        drop.AddRange(all);
        TellDropUpdate();
    }

    public bool GotDrop() => drop.Count > 0;

    public void ClearDrop()
    {
        if (GotDrop())
            SetDrop(null);
    }

    public bool IsClaimAllowed()
    {
        var isAllowed = true;
        OnTryClaim?.Invoke(this, ref isAllowed);
        return isAllowed;
    }

    /// <summary>Collects the first product.</summary>
    public bool ClaimDrop(bool one, ProcessMethod method) =>
        GotDrop() && ClaimDrop(drop[0], one, DisplayType.Normal, byType: false, putOnStore: true, method);

    /// <summary>Collects a product. When the storage is too small it is offered for an upgrade.</summary>
    /// <param name="one">Whether to take a single piece of it.</param>
    /// <param name="byType">Whether everything else of the same item comes along.</param>
    /// <param name="putOnStore">Whether it goes into the inventory. Otherwise the caller has other plans for it.</param>
    public bool ClaimDrop(EntityDrop claimed, bool one, DisplayType type, bool byType, bool putOnStore, ProcessMethod method)
    {
        if (!drop.Contains(claimed) || !IsClaimAllowed())
            return false;
        var id = claimed.ID;
        for (var next = claimed; next != null; next = byType && !one ? drop.Find(other => other.ID == id) : null)
        {
            var amount = one ? 1 : next.Count;
            if (putOnStore && !Store(id, amount, method))
            {
                Inventory.StorageRequestUpgrade(id);
                return false;
            }
            next.Count = Math.Max(0, next.Count - amount);
            if (next.Count == 0)
                drop.Remove(next);
            GiveExperience(next.AsItem, amount);
            TellDropUpdate();
            Raise(OnDropClaimed, OnGlobalDropClaimed, next);
            TellDropsClaimed();
        }
        return true;
    }

    /// <summary>Collects the products one after the other, as long as there is room.</summary>
    /// <param name="onlyAll">Whether to take nothing unless there is room for all.</param>
    /// <param name="dropCountKoefs">Makes more or less of some items.</param>
    public bool ClaimDropAll(bool onlyAll, Dictionary<ItemData, float>? dropCountKoefs, DisplayType type, ProcessMethod method)
    {
        if (!GotDrop())
            return false;
        if (onlyAll && !Inventory.CanAddItems(drop.ConvertAll(product => new Item(product.AsItem, Yield(product))), method))
        {
            Inventory.StorageRequestUpgrade(drop[0].ID);
            return false;
        }
        var isAnyClaimed = false;
        while (GotDrop() && drop[0] is var next && Store(next.ID, Yield(next), method))
        {
            GiveExperience(next.AsItem, Math.Round(next.Count));
            Raise(OnDropClaimed, OnGlobalDropClaimed, next);
            drop.Remove(next);
            isAnyClaimed = true;
        }
        if (!isAnyClaimed)
            return false;
        TellDropUpdate();
        TellDropsClaimed();
        return true;

        double Yield(EntityDrop product) =>
            dropCountKoefs == null ? product.Count : Math.Round(product.Count * (product.AsItem is { } item ? dropCountKoefs.GetValueOrDefault(item, 1) : 1));
    }

    bool Store(int id, double count, ProcessMethod method) => Inventory.AddItem(id, count, Entity.ViewGameObject, method, DisplayType.Normal);

    void GiveExperience(ItemData? item, double count)
    {
        if (item is { ExpOnUse: > 0 })
            Store(Item.ExperienceID, Math.Max(count * item.ExpOnUse, 1), ProcessMethod.NoCheck);
    }
}
