/*
 * Opens the market window as it is, without preparing any goods.
 */
namespace Tervik.Town.Trading;

sealed class MarketGoods : Showcase
{
    public override void Open() => GUIManager.OpenWindow<MarketWindow>();
}
