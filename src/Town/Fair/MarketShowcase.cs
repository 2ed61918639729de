/*
 * Opens the market window through the GUI manager, without preparing anything.
 */
namespace Tervik.Town.Fair;

sealed class MarketGoods : Showcase
{
    public override void Open() => GUIManager.OpenWindow<MarketWindow>();
}
