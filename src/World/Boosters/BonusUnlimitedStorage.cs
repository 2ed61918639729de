/*
 * Sets the Unlimited flag of the storage named by StorageTag while the bonus is active and clears
 * it afterwards, whatever it held before.
 */
namespace Tervik.SDK;

/// <summary>Lets a storage hold any number of things.</summary>
public sealed class BonusUnlimitedStorage : BonusAbility
{
    [Designer] string StorageTag = "";

    public override Order ActivationOrder => Order.PlayerData_BeforeDeserialize;

    protected override void OnActivate(JsonObject? data) => PlayerItems.Current.GetStorage(StorageTag).Unlimited = true;

    protected override void OnDeactivate() => PlayerItems.Current.GetStorage(StorageTag).Unlimited = false;
}
