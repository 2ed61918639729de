/*
 * Shows one offer of the bank, either a good or an exchange of items, and starts its purchase on a
 * tap. Both public Init overloads go through Fill, which sets texts, pictures and the tap action;
 * then they swap the copied picture and badge. An entry can be filled again, since each Init
 * replaces what the last one left.
 */
namespace Tervik.Town.Bank;

/// <summary>A bundle of the bank: its picture, how much is in it and its price.</summary>
public sealed class BankItem : GUIItem
{
    [Designer] Image typeImage = null!;
    [Designer] Text countText = null!;
    [Designer] Text priceText = null!;

    /// <summary>The item in which an exchange is paid.</summary>
    [Designer] Image priceImage = null!;

    [Designer] Button buyButton = null!;

    /// <summary>Hold copies of the bundle's picture and badge.</summary>
    [Designer] Transform itemContainer = null!;
    [Designer] Transform bagePlace = null!;

    /// <summary>Says that the player may do without advertisements.</summary>
    [Designer] SceneObject? adsSticker;

    Action? onTap;
    SceneObject? itemObject;
    SceneObject? currentBadge;

    public void Init(int id, VirtualGood good, Sprite? typeSprite, SceneObject? picture, SceneObject? badge, string price, double amount, bool ads)
    {
        Fill(typeSprite, amount, price, null, () => UIBank.Buy(good));
        itemObject = Replace(itemObject, picture, itemContainer);
        typeImage.IsEnabled = picture == null;
        // The copy bears its template's name, so an equal name means the right badge is already
        // there and is kept; two nulls count as equal too. The picture, by contrast, is copied
        // anew each time.
        currentBadge = currentBadge?.Name == badge?.Name ? currentBadge : Replace(currentBadge, badge, bagePlace);
        if (adsSticker != null)
            adsSticker.IsOn = ads;
    }

    public void Init(BankExchange exchange)
    {
        Fill(exchange.Icon, exchange.Item.Count, exchange.Price.Count.ToStringShortened(), exchange.Price.Icon, () => UIBank.Buy(exchange, SceneObject));
        // An exchange has neither a picture copy nor a badge, so leftovers of an earlier good are
        // removed.
        itemObject = Replace(itemObject, null, itemContainer);
        typeImage.IsEnabled = true;
        currentBadge = Replace(currentBadge, null, bagePlace);
        if (adsSticker != null)
            adsSticker.IsOn = false;
    }

    protected override void OnEnable() => buyButton.Clicked.Raised += Tap;
    protected override void OnDisable() => buyButton.Clicked.Raised -= Tap;

    void Tap() => onTap?.Invoke();

    void Fill(Sprite? icon, double amount, string price, Sprite? priceIcon, Action tap)
    {
        Init();
        (typeImage.Sprite, countText.Value, priceText.Value, onTap) = (icon, amount.ToStringShortened(), price, tap);
        (priceImage.Sprite, priceImage.SceneObject.IsOn) = (priceIcon, priceIcon != null);
    }

    static SceneObject? Replace(SceneObject? present, SceneObject? template, Transform place)
    {
        // The old copy goes even when nothing follows it.
        present?.Destroy();
        if (template == null)
            return null;
        var copy = template.Copy(place);
        (copy.Name, copy.Transform.LocalScale, copy.Transform.LocalPosition) = (template.Name, Vector3.One, Vector3.Zero);
        return copy;
    }
}
