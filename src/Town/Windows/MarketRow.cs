/*
 * Shows one item from the database in a pooled row. OnShow fills the texts and follows every item
 * change until OnHide, and a press on Sell trades one unit for its basic price in coins.
 */
namespace Tervik.Town.Windows;

/// <summary>One kind of goods in the market: a press sells one of them.</summary>
public sealed class MarketRow : PooledScrollPanelItem
{
    [Designer] Image icon = null!;
    [Designer] Text title = null!;
    [Designer] Text count = null!;
    [Designer] Text info = null!;
    [Designer] Text price = null!;

    Item Goods => (Item)Data!;

    public override void OnShow()
    {
        icon.Sprite = Goods.Icon;
        title.Value = Language.Get(Goods.Name);
        info.Value = Goods.Data!.GetDecription(ItemDescription.Type.info);
        price.Value = Goods.Data!.BasicPrice.ToStringShortened();
        PlayerItems.OnGlobalItemsUpdate += OnItemsUpdate;
        ShowCount();
    }

    /// <summary>
    /// Pairs with OnShow: rows are reused, so a handler left behind would run for a hidden row and
    /// twice after the next show.
    /// </summary>
    public override void OnHide() => PlayerItems.OnGlobalItemsUpdate -= OnItemsUpdate;

    public void Sell()
    {
        var coins = Goods.Data!.BasicPrice;
        // Coins are added only when the removal succeeds.
        if (PlayerItems.Current.RemoveItem(Goods.id, 1, SceneObject, DisplayType.DoNotShow))
            PlayerItems.Current.AddItem(Item.CoinID, coins, price.SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
    }

    void OnItemsUpdate(int id, double change, SceneObject? source) => ShowCount();

    void ShowCount() => count.Value = Goods.Label!;
}
