using System.Globalization;

namespace Tervik.Town.Ruins;

/// <summary>A piece of a collection, which can be bought while the player has none.</summary>
public sealed class CollectionItemPrefab : ItemPrefab
{
    public enum Modes : byte { None, Ready }

    /// <summary>Shows the picture a second time.</summary>
    [Designer] Image twin = null!;
    [Designer] ModeSwitcher modes = null!;
    [Designer] Button BuyButton = null!;

    public Modes mode { get => (Modes)modes.Mode; set => modes.Mode = (int)value; }

    double Owned => PlayerItems.Current.ItemCount(EntryID);

    public void Init(ItemData _itemData, bool _hide) => Init(_itemData, StandartColor, null, _hide, true);

    /// <param name="_hide">Whether it shows that the piece is still missing.</param>
    public override void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _hide, bool _useFontColorSettings)
    {
        var owned = PlayerItems.Current.ItemCount(_entry?.ID ?? -1);
        twin.Sprite = _entry?.Icon;
        mode = _hide ? Modes.None : Modes.Ready;
        base.Init(_entry, _color, _hide ? null : owned.ToString(CultureInfo.InvariantCulture), !_hide, _useFontColorSettings);
        BuyButton.SceneObject.IsOn = !hasItem();
        BuyButton.Clicked.Clear();
        BuyButton.Clicked.Raised += OfferToBuy;
    }

    public bool hasItem() => Owned > 0;

    void OfferToBuy()
    {
        var piece = new Item(EntryID, 1);
        UIDialog.Show(
            Language.Get("collection"), new UIDialog.ItemList([piece]),
            new UIDialog.ButtonDefault(Language.Get("naw_button"), () => Buy(piece), Item: new(Item.Gem, GamePricing.ItemPrice(piece))));
    }

    /// <summary>The player has none, so paying for one costs its price in gems.</summary>
    static void Buy(Item piece) => Payment.Pay(piece, () =>
    {
        PlayerItems.Current.AddItem(piece, null, ProcessMethod.NoCheck, DisplayType.Normal);
        Statistics.SetEvent("EVENT", ["buy_item", piece.Name]);
    }, null, null, showBuyDialog: false);
}
