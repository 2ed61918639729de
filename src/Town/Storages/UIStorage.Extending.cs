namespace Tervik.Town.Storages;

// How the player gets more room.
partial class UIStorage
{
    /// <summary>Something found no room: tells so, and what can be done about it.</summary>
    static void TellFull(PlayerItems.Storage storage) => Extend(storage, isFull: true);

    /// <summary>Asks the player to extend a storage, and tells what that takes.</summary>
    public static void Extend(PlayerItems.Storage? storage) => Extend(storage, isFull: false);

    static void Extend(PlayerItems.Storage? storage, bool isFull)
    {
        if (storage == null)
            return;
        if (!storage.Size.CanUpgrade() || storage.UpgradePrice() is not { } price)
        {
            SoaringText.Show(Language.Get(isFull ? "storage_full_largest" : "storage_largest"), 1);
            return;
        }
        UIDialog.Show(storage.StorageName.CapitalLocalize(),
        [
            .. isFull ? [new UIDialog.Label(Language.Get("storage_full"))] : Array.Empty<UIDialog.Data>(),
            new UIDialog.StorageProgressbar(storage.CurrentAmount, storage.Size.Value, storage.NextSize - storage.Size.Value, storage.StorageIcon),
            new UIDialog.ItemListBuy(price, Language.Get("storage_upgrade", storage.NextSize.ToStringShortened())),
            .. UIDialog.OfferVideo(PlayerItems.Current.NotEnought(price), "item_storage"),
            new UIDialog.ButtonConfirm(() => ExtendStorage(storage, BuildingOf(storage))),
        ]);
    }

    /// <summary>Extends the storage that has no room for an item; none when there is room.</summary>
    public static void Extend(Item itemAdding) => Extend(PlayerItems.Current.GetStorageTight(itemAdding.id, itemAdding.Count, ProcessMethod.Reject));

    /// <inheritdoc cref="Extend(Item)"/>
    public static void Extend(IList<Item> itemsAdding) => Extend(PlayerItems.Current.GetStorageTight([.. itemsAdding], ProcessMethod.Reject));

    /// <summary>Pays for more room. What is missing can be bought for gems.</summary>
    /// <param name="viewObject">The storage's building, if there is one.</param>
    public static void ExtendStorage(PlayerItems.Storage storage, SceneObject? viewObject)
    {
        if (storage.TryUpgrade(viewObject, null))
            return;
        Payment.PurchaseShortage(storage.UpgradePrice() ?? [], () => storage.TryUpgrade(viewObject, null), null, viewObject, showBuyDialog: true);
    }

    void ExtendStorage()
    {
        var storage = TargetStorage;
        Close();
        Extend(storage);
    }

    static SceneObject? BuildingOf(PlayerItems.Storage storage) =>
        storage.Owner.Player.Entities()?.GetEntities().Find(entity => entity.EntityData.Name == storage.StorageName)?.ViewObject?.SceneObject;
}
