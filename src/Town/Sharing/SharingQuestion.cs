/*
 * Shows the sharing dialog with both boxes ticked; its buttons are given no action, so confirming
 * shares nothing.
 */
namespace Tervik.Town.Sharing;

sealed class SharingQuestion : Showcase
{
    public override void Open() =>
        UIDialog.Show(
            Language.Get("share_title"),
            new UIDialog.SocialCheckBoxes(true, true, Language.Get("share_description")),
            new UIDialog.ButtonDefault("share_stories".CapitalLocalize()),
            new UIDialog.ButtonRed("cancel".CapitalLocalize()));
}
