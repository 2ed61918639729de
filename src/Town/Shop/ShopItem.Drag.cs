namespace Tervik.Town.Shop;

// How a card leaves the shop, and how the shop comes back.
partial class ShopItem
{
    /// <summary>The part of the window's width at which a card pops out onto the map, and that of a high window, which the shop fills more.</summary>
    const float popTreshold = 0.35f, PortraitThreshold = 0.6f;

    /// <summary>How slowly a card gives way, and what remains of its offset in each frame of the way back.</summary>
    const float Stiffness = 0.65f, Return = 0.1f;

    const float NudgeWay = 46;

    static readonly Vector2 dragDelta = new(2, 0.1f);

    static EntityData? lastBought;

    /// <summary>Whether the shop came back since a card popped out.</summary>
    static bool openShop;

    [Designer] RectTransform dragger = null!;

    /// <summary>Whether what is taken out has to be paid.</summary>
    [Designer] bool takeMoney = true;

    ScrollView? scroller;
    Routine? returning;

    /// <summary>What the player took hold of. The list may have given the card to something else since.</summary>
    EntityData? held;

    public bool IsDragging { get; private set; }

    ScrollView? Scroller => scroller = scroller.OrNull() ?? GetInParents<ScrollView>();

    /// <summary>After a site was placed and paid the shop comes back, once, for another one.</summary>
    public static void EntityBuilder_OnGlobalBuilt(EntityBase site, bool isAccepted)
    {
        if (lastBought == null)
            return;
        if (GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.UI))
            lastBought = null;
        else if (isAccepted && site.EntityData == lastBought)
            OpenShop(lastBought);
    }

    public static void OpenShop(EntityData entity)
    {
        if (openShop || entity.Buyable().Type != CanBuyResult.Success)
            return;
        openShop = true;
        ShopWindow.Show(entity);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        (IsDragging, held) = (true, entity);
        Scroller?.OnBeginDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging)
            return;
        Scroller?.OnDrag(pointer);
        if (!Active || IsBlocked || entity != held)
            return;
        this.StopCoroutine(ref returning);
        if (pointer.Position.X / Screen.Size.X > (GUIManager.IsLandscape ? popTreshold : PortraitThreshold))
            Pop(pointer);
        else
            Follow(Canvas.FromScreen((RectTransform)Transform, pointer.Position) - Canvas.FromScreen((RectTransform)Transform, pointer.PressPosition));
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!IsDragging)
            return;
        Scroller?.OnEndDrag(pointer);
        IsDragging = false;
        if (Active && IsActive)
            this.StartCoroutine(ReturnToRest(), ref returning);
    }

    internal static void ForgetLastBought() => lastBought = null;

    bool IsBlocked => GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.UI) && GameCamera.CheckUIClickBlocked(SceneObject, true);

    void Pop(PointerEvent pointer)
    {
        openShop = false;
        OnEndDrag(pointer);
        Rest();
        lastBought = entity;
        EntityBuilder.CreateDraggable(entity!, takeMoney);
        ShopWindow.instance?.Close();
    }

    void Follow(Vector2 way) =>
        dragger.AnchoredPosition = dragDelta * new Vector2(MathF.Sign(way.X) * MathF.Pow(MathF.Abs(way.X), Stiffness), way.Y);

    void Nudge()
    {
        dragger.AnchoredPosition = new(NudgeWay, 0);
        this.StartCoroutine(ReturnToRest(), ref returning);
        SoaringText.Show("shop_drag".Localize(), 1);
    }

    void Rest()
    {
        this.StopCoroutine(ref returning);
        dragger.AnchoredPosition = Vector2.Zero;
    }

    IEnumerator ReturnToRest()
    {
        while (dragger.AnchoredPosition.Length() > 0.1f)
        {
            dragger.AnchoredPosition *= MathF.Pow(Return, 20 * Time.Delta);
            yield return null;
        }
        dragger.AnchoredPosition = Vector2.Zero;
    }
}
