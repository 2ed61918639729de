/*
 * Opens the fair window for showcases, on the tab for buying or with sample goods on the cart;
 * both go through Window, which readies the trader first.
 */
namespace Tervik.Town.Fair;

sealed class FairGoods : Showcase
{
    public override void Open() => Window.OnTabClicked((int)UINewFestivalInterface.Mode.Buy);

    /// <summary>The window about a trader who is open, whatever the player's level.</summary>
    internal static UINewFestivalInterface Window
    {
        get
        {
            var trader = PlayerEntities.Current.GetEntity<EntityTrader>()!;
            // Only ever raises the level: with 5 required, level 3 becomes 5 and level 12 stays.
            Player.Current.level = Math.Max(Player.Current.level, trader.RequiredLevel);
            trader.TryUnlock();
            var window = GUIManager.GetWindow<UINewFestivalInterface>()!;
            window.Open(trader);
            return window;
        }
    }
}

sealed class FairSale : Showcase
{
    public override void Open()
    {
        var window = FairGoods.Window;
        window.OnTabClicked((int)UINewFestivalInterface.Mode.Sell);
        window.AddItem(Some("wheat", 2), 0);
        window.AddItem(Some("plank", 1), 1);
    }
}
