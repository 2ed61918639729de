/*
 * Opens the confirm window with the "replace" question; either button only closes it.
 */
namespace Tervik.Town.Placing;

sealed class PlacingQuestion : Showcase
{
    public override void Open()
    {
        UIConfirmAction.Instance.Init(null, null, "replace");
        UIConfirmAction.Instance.Open();
    }
}
