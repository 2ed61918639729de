/*
 * Fills one pooled card of the shop list from the data the panel assigns to it. OnShow turns the
 * plain Info into a ShopItemInfo once, and Init then draws either the price or the reason why it
 * can't be bought yet. Since a card is used again for other things, Init sets each part anew
 * instead of trusting what the last one left. Enabling the card plays the pop-in, and a card
 * marked with Pump calls for attention a little later.
 */
namespace Tervik.Town.Shop;

/// <summary>A card of the build shop: what is sold, for how much, or why not yet.</summary>
public sealed partial class ShopItem : GUIItem, IPooledScrollPanelItem, IDragHandler, IClickHandler
{
    /// <summary>
    /// Both run past full size to 1.1 and settle at one, so that a card is left unscaled when the
    /// movement has ended.
    /// </summary>
    static readonly Vector3[] popIn = [new(0.1f), new(1.1f), Vector3.One];
    static readonly Vector3[] attention = [new(0.95f, 0.95f, 1), new(1.1f, 1.1f, 1), Vector3.One];

    /// <summary>
    /// The delay is longer than the pop-in, so that the two movements don't run into each other.
    /// </summary>
    const float PopInTime = 0.2f, AttentionDelay = 0.5f, AttentionTime = 0.5f;

    [Designer] Image image = null!;
    [Designer] SceneObject newBuildingImage = null!;
    [Designer] Text priceText = null!;
    [Designer] Image coinImage = null!;
    [Designer] SceneObject pricePanel = null!;
    [Designer] Text countText = null!;
    [Designer] Text nameText = null!;
    [Designer] Text descriptionText = null!;
    [Designer] Button infoButton = null!;
    [Designer] Graphic bg = null!;
    [Designer] Color disableColor = Color.Parse("#E3D6C2");
    [Designer] Color shadowColor = Color.Parse("#6B4630");

    /// <summary>Shown on what the player has enough of, and in grey on what comes later.</summary>
    [Designer] SpriteToggle tick = null!;

    Info? data;
    Color usualColor;
    TweenScaleMulti? tweener;

    static ShopItem() => Statics.OnReset(() => (Hides, lastBought, openShop) = (null, null, false));

    /// <summary>Answers whether something is still a secret, of which only the outline is shown.</summary>
    public static Func<EntityData, bool>? Hides { get; set; }

    /// <summary>Whether it can be bought.</summary>
    public bool Active { get; private set; }

    public EntityData? entity => data?.Data;

    /// <summary>
    /// Null is accepted, but an object that isn't an Info fails at the cast.
    /// </summary>
    object? IPooledScrollPanelItem.Data { get => data; set => data = (Info?)value; }

    public void OnShow()
    {
        // Data that was already turned into a ShopItemInfo is only drawn again, so scrolling a
        // card back doesn't repeat its animation.
        if (data is ShopItemInfo known)
        {
            Init(known);
            return;
        }
        // Read from the plain Info before data is replaced by the fuller one.
        var isPumped = data!.Pump;
        var info = new ShopItemInfo(data);
        data = info;
        Init(info);
        if (isPumped)
            ShowAnimation(info);
    }

    public void OnHide() { }

    public void Init(ShopItemInfo info)
    {
        base.Init();
        // An attention movement that was broken off may have left the card at another size.
        Transform.LocalScale = Vector3.One;
        Rest();
        image.Sprite = info.Data.Icon;
        (image.Material, image.Color) = info.IsHidden ? (Materials.Get(MaterialType.UISilhuette), shadowColor) : (Materials.Get(MaterialType.Noone), Color.White);
        nameText.Value = info.Name;
        Active = info.Buyable.Type == CanBuyResult.Success;
        bg.Color = Active ? usualColor : disableColor;
        newBuildingImage.IsOn = Active && info.IsNew;
        pricePanel.IsOn = Active;
        // Off for now; ShowReason, which runs later, turns it on where it belongs.
        tick.SceneObject.IsOn = false;
        descriptionText.Value = "";
        Write(countText, info.CountText);
        if (Active)
            ShowPrice(info);
        else
            ShowReason(info);
    }

    public void ShowHint() => ShopWindow.instance?.HintShow(entity!, Transform.Position);

    /// <summary>Whoever taps a card instead of dragging it is shown which way it goes.</summary>
    public void OnPointerClick(PointerEvent pointer)
    {
        newBuildingImage.IsOn = false;
        if (Active)
            Nudge();
    }

    protected override void OnWake()
    {
        // Has to be read before the first Init, which may paint the background with disableColor.
        usualColor = bg.Color;
        infoButton.Clicked.Raised += ShowHint;
        tweener = TweenScaleMulti.Begin(dragger.SceneObject, PopInTime, Vector3.One, popIn);
    }

    protected override void OnEnable()
    {
        tweener?.ResetToBeginning();
        tweener?.PlayForward();
    }

    /// <summary>
    /// Without a pack the coin has no picture.
    /// </summary>
    void ShowPrice(ShopItemInfo info) => (priceText.Value, coinImage.Sprite) = (info.PriceText, info.Pack?.Item.Icon);

    /// <summary>
    /// Picks one reason by rank: a missing parent counts only if the level suffices, then comes the
    /// case with no further pack, and last what a later pack will bring. The count written by Init
    /// is hidden first, and ShowWhatComes may write it again.
    /// </summary>
    void ShowReason(ShopItemInfo info)
    {
        var type = info.Buyable.Type;
        Write(countText, null);
        if (type.HasFlag(CanBuyResult.FailNeedParent) && !type.HasFlag(CanBuyResult.FailInsufficientLevel))
            descriptionText.Value = Language.Get("FailNeedParent");
        else if (info.ClosestPack == null)
        {
            // The comparison is exact, unlike HasFlag: FailCustom joined with another flag gets
            // the text of the limit, and the full tick appears only when the limit is the sole
            // reason.
            descriptionText.Value = Language.Get(type == CanBuyResult.FailCustom ? info.Buyable.Message : "FailLimitReached");
            if (type == CanBuyResult.FailLimitReached)
                Tick(isComplete: true);
        }
        else
            ShowWhatComes(info);
    }

    void ShowWhatComes(ShopItemInfo info)
    {
        var first = info.ShopData.ShopPacks.FirstOrDefault();
        if (first == null)
            Log.Error($"First pack for {info.Data} is null!");
        Tick(isComplete: false);
        // HasFlag with two flags asks for both of them. If only one is set, the message is split
        // at its commas and each part is looked up as a key of its own, so "A, B" gives the texts
        // of A and B, each followed by a space.
        descriptionText.Value = info.Buyable.Type.HasFlag(CanBuyResult.FailInsufficientLevel | CanBuyResult.FailLimitReached)
            ? Language.Get("FailInsufficientLevel", $"{info.ClosestPack!.level}")
            : string.Concat(info.Buyable.Message.Split(',').Select(part => Language.Get(part.Trim(), $"{first?.level ?? 1}") + " "));
        // The limit so far is reached, so the number owned stands on both sides: 3 owned gives
        // "3/3".
        if (first != null && Player.Current.level >= first.level)
            Write(countText, $"{info.Owned}/{info.Owned}");
    }

    void Tick(bool isComplete)
    {
        tick.SceneObject.IsOn = true;
        tick.Active = isComplete;
    }

    void ShowAnimation(ShopItemInfo info)
    {
        // Here one of the two flags is enough. With limits of 2, 4 and 6 and 4 owned, the pack
        // with 6 is found and its level is shown.
        if ((info.Buyable.Type & (CanBuyResult.FailLimitReached | CanBuyResult.FailInsufficientLevel)) != 0
            && Array.Find(info.ShopData.ShopPacks, pack => pack.maxSelfCount > info.Owned) is { level: > 0 } next)
            SoaringText.Show(next.level, 0);
        this.CallTimeout(() => TweenScaleMulti.Begin(SceneObject, AttentionTime, Vector3.One, attention), AttentionDelay);
    }

    /// <summary>
    /// Null hides the whole text object, while an empty string leaves it on.
    /// </summary>
    static void Write(Text text, string? value)
    {
        text.SceneObject.IsOn = value != null;
        text.Value = value ?? "";
    }
}
