/*
 * Opens the dialogs about saved towns with no answer callback, so that pressing a button here
 * decides nothing.
 */
namespace Tervik.Town.Cloud;

sealed class CloudOffer : Showcase
{
    /// <summary>
    /// The text takes a level and a save time, in the order in which CheckProfileTime fills it.
    /// </summary>
    public override void Open() =>
        Messages.ShowDialog("cloud_title".Localize(), null, Language.Get("cloud_offer", "15", $"{Time.LocalNow:g}"), "cloud_look".Localize(), "cancel".Localize());
}

sealed class CloudQuestion : Showcase
{
    public override void Open() =>
        Messages.ShowDialog("cloud_title".Localize(), null, "cloud_question".Localize(), "cloud_keep".Localize(), "cloud_later".Localize(), "cloud_back".Localize());
}

sealed class TransferOffer : Showcase
{
    public override void Open() =>
        Messages.ShowDialog("transfer_title".Localize(), null, "transfer_found".Localize(), "transfer_load".Localize(), "transfer_delete".Localize());
}
