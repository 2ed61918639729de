/*
 * Opens the market window through the GUI manager on request.
 */
namespace Tervik.Town.Windows;

sealed class Market : Showcase
{
    public override void Open() => GUIManager.OpenWindow<MarketWindow>();
}
