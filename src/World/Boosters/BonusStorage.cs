/*
 * Swaps the size of a tagged storage while the bonus is active, and clears it on deactivation.
 * Storages that are unlimited are left alone both times.
 */
namespace Tervik.SDK;

/// <summary>Gives a storage another table of room.</summary>
public sealed class BonusStorage : BonusAbility
{
    [Designer] string StorageTag = "";
    [Designer] UpgradeableValue Size = new();

    public override Order ActivationOrder => Order.PlayerData_BeforeDeserialize;

    protected override void OnActivate(JsonObject? data)
    {
        var storage = PlayerItems.Current.GetStorage(StorageTag);
        // The storage's present level carries over into the new size.
        if (!storage.Unlimited)
            storage.Size = new(Size, storage.Size.level, deepCopy: false);
    }

    protected override void OnDeactivate()
    {
        var storage = PlayerItems.Current.GetStorage(StorageTag);
        if (!storage.Unlimited)
            storage.Size = null!;
    }
}
