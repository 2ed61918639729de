/*
 * Opens the storage windows with sample content: browsing, choosing an item with its count,
 * choosing a kind, and asking for an extension. The first two stock the player's storages through
 * Fill before they open.
 */
namespace Tervik.Town.Storages;

sealed class StorageWindow : Showcase
{
    public override void Open()
    {
        Fill();
        UIStorage.Show(null);
    }

    /// <summary>Some of everything.</summary>
    internal static void Fill()
    {
        // Items already held are skipped, so opening again doesn't pile them up. Amounts run from
        // 1 to 4: ID 6 gives 1 + 2 = 3.
        foreach (var item in ItemDatabase.Instance)
            if (!item.Settings.IsCurrency && PlayerItems.Current.ItemCount(item.ID) == 0)
                PlayerItems.Current.AddItem(item.ID, 1 + item.ID % 4, null, ProcessMethod.Reject, DisplayType.Hidden);
    }
}

sealed class StoragePicker : Showcase
{
    public override void Open()
    {
        StorageWindow.Fill();
        UIStorage.GetItem(Some("plank", 2), null, null, null, null, null);
    }
}

sealed class StorageKindPicker : Showcase
{
    /// <summary>
    /// Counts of 0 still appear, because UIStorage shows empty items in this mode.
    /// </summary>
    public override void Open() => UIStorage.GetItemData(new Item(), null, null, [Some("pie", 0), Some("honey", 0), Some("wheat", 0), Some("wool", 0)]);
}

sealed class StorageExtension : Showcase
{
    public override void Open() => PlayerItems.Current.Storages[0].RequestUpgrade();
}
