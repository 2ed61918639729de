/*
 * Both showcases open the bank: one at coins, the other at gems after switching on the local
 * store.
 */
namespace Tervik.Town.Bank;

sealed class BankWindow : Showcase
{
    public override void Open() => UIBank.ShowPage(Item.CoinID);
}

sealed class BankWithStore : Showcase
{
    public override void Open()
    {
        Scenes.Find<LocalStore>(withInactive: true)!.IsEnabled = true;
        UIBank.Open(Item.GemID, adsSticker: true);
    }
}
