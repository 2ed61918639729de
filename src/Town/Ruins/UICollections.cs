/*
 * Runs the laboratory's window that pages through decorations made of collected pieces. Initialize
 * gathers the decorations, Open takes the laboratory, and OnOpen picks the decoration to show.
 * Turn and Refresh fill the window, while ShowPiece notes in notCollectedNow what the player
 * lacks; that list decides the price, the visible button and the path in TryCollect. With nothing
 * lacking, Collect spends the pieces; otherwise Buy adds them first and then collects. While the
 * window is open, item events of the current player refresh it.
 */
namespace Tervik.Town.Ruins;

/// <summary>Leads through the collections: what of each was found, what is missing, and what becomes of it.</summary>
public sealed class UICollections : EntityWindowBase
{
    const float PulseDelay = 0.5f, DropDelay = 1;

    /// <summary>
    /// One entry of count 1 for each piece the player doesn't hold now. Refresh rebuilds it, so
    /// whoever needs it for longer has to copy it.
    /// </summary>
    readonly List<Item> notCollectedNow = [];

    [Designer] Text title = null!;
    [Designer] Text description = null!;
    [Designer] Text collectionProgress = null!;
    [Designer] Button arrowLeft = null!;
    [Designer] Button arrowRight = null!;

    /// <summary>A <see cref="CollectionItemPrefab"/> for each piece.</summary>
    [Designer] GUIList items = null!;
    [Designer] Image resultImage = null!;

    /// <summary>Of the picture while a piece was never found.</summary>
    [Designer] Color shadowColor = Color.Parse("#6B4630");
    [Designer] Button infoButton = null!;
    [Designer] Button showButton = null!;
    [Designer] Button collectButton = null!;
    [Designer] Button BuyButton = null!;
    [Designer] CounterText BuyButtonPrice = null!;

    List<EntityData> collectionDecorEntities = [];
    EntityLaboratory? entityLaboratory;
    EntityData? currentDecorData;
    /// <summary>
    /// Stays true until the pulse in ShowPiece has been started, however often the window opens
    /// before.
    /// </summary>
    bool isFirstOpen = true;

    SceneObject? Source => entityLaboratory?.ViewGameObject;
    /// <summary>
    /// The cast holds for entries of collectionDecorEntities, which Initialize filters by this
    /// type.
    /// </summary>
    EntityCollectionDecor CurrentDecor => (EntityCollectionDecor)currentDecorData!.SerializedBahaviour;

    public override bool Open(EntityBase entity)
    {
        entityLaboratory = entity as EntityLaboratory;
        // An empty list is refused here because OnOpen falls back to its first entry and the
        // arrows index into it.
        return entityLaboratory != null && collectionDecorEntities.Count > 0 && base.Open(entity);
    }

    public override void Initialize()
    {
        base.Initialize();
        collectionDecorEntities = [.. EntityDatabase.Instance.Where(data => data.SerializedBahaviour is EntityCollectionDecor { Elements.Length: > 0 })];
        arrowLeft.Clicked.Raised += () => Turn(GetPrevElement(collectionDecorEntities));
        arrowRight.Clicked.Raised += () => Turn(GetNextElement(collectionDecorEntities));
        collectButton.Clicked.Raised += TryCollect;
        BuyButton.Clicked.Raised += TryCollect;
        showButton.Clicked.Raised += ShowRuin;
        infoButton.Clicked.Raised += () => ShowHint(CurrentDecor.GetBonusDescription());
    }

    /// <summary>
    /// Index 0 and -1 (not in the list) both lead to the last entry. The list must not be empty.
    /// </summary>
    public EntityData GetPrevElement(List<EntityData> list) => list.IndexOf(currentDecorData!) is > 0 and var at ? list[at - 1] : list[^1];

    /// <summary>
    /// Wraps at the end: of 4 entries, index 3 gives (3 + 1) % 4 = 0. An entry not in the list has
    /// index -1 and so leads to the first.
    /// </summary>
    public EntityData GetNextElement(List<EntityData> list) => list[(list.IndexOf(currentDecorData!) + 1) % list.Count];

    /// <summary>
    /// Prices all pieces, held or not. Turn calls it before Refresh, whose RunCounter then goes on
    /// to the price of the missing ones.
    /// </summary>
    public void SetFullPrice(EntityData data) => BuyButtonPrice.Set(PriceOf(((EntityCollectionDecor)data.SerializedBahaviour).Elements.Select(piece => new Item(piece, 1))));

    public void Refresh()
    {
        if (currentDecorData != null)
            Refresh(currentDecorData);
    }

    public void Refresh(EntityData decorData)
    {
        currentDecorData = decorData;
        (title.Value, description.Value, resultImage.Sprite) = (decorData.Name.Localize(), $"{decorData.Name}_info".Localize(), decorData.Icon);
        // Both are emptied together, as ShowPiece fills them again row by row; without that,
        // missing pieces would add up with each refresh.
        items.Clear();
        notCollectedNow.Clear();
        var elements = CurrentDecor.Elements;
        foreach (var (row, piece) in elements.Index())
            ShowPiece(row, piece);
        // Counts what is held now: with 5 pieces and 2 of them missing it tells 3 of 5.
        collectionProgress.Value = Language.Get("collection_found", $"{elements.Length - notCollectedNow.Count}", $"{elements.Length}");
        // Asks whether each piece was ever found, not whether it is held. So the picture can be in
        // full colour while pieces are still to be bought.
        var isKnown = Array.TrueForAll(elements, entityLaboratory!.IsCollected);
        (resultImage.Color, resultImage.Material) = isKnown ? (Color.White, null) : (shadowColor, Materials.Get(MaterialType.UISilhuette));
        BuyButton.SceneObject.IsOn = notCollectedNow.Count > 0;
        collectButton.SceneObject.IsOn = notCollectedNow.Count == 0;
        BuyButtonPrice.RunCounter(PriceOf(notCollectedNow));
    }

    /// <summary>
    /// Both buttons lead here, and the list alone decides between collecting and the offer to buy.
    /// </summary>
    public void TryCollect()
    {
        if (notCollectedNow.Count == 0)
        {
            Collect();
            return;
        }
        // A copy, because an item event may refresh the window and clear the list while the dialog
        // is open. What is paid for stays what was offered.
        List<Item> missing = [.. notCollectedNow];
        UIDialog.Show(Language.Get("collection_buy"), new UIDialog.ItemListBuy(missing, ""), new UIDialog.ButtonDefault(Language.Get("complete"), () => Buy(missing)));
    }

    /// <summary>Spends one of each piece. What comes of it can be built then.</summary>
    public void Collect()
    {
        // Kept in a local for the delayed part below, which runs after the window has closed and
        // must not depend on the field.
        if (currentDecorData is not { } decor)
            return;
        foreach (var piece in CurrentDecor.Elements)
            PlayerItems.Current.RemoveItem(piece, 1, Source, DisplayType.Normal);
        entityLaboratory!.AddCollectionsDecor(decor.ID);
        Close();
        Delay.CallIn(() =>
        {
            if (ItemDropInterface.instance is not { } news)
                return;
            news.OnThisClosed += Closed;
            news.Show(decor, true);

            void Closed()
            {
                // Unsubscribes itself, so that closing this interface later for other news doesn't
                // open the shop again.
                news.OnThisClosed -= Closed;
                ShopWindow.Show(decor);
            }
        }, DropDelay);
    }

    /// <summary>Leads to where the pieces are found, or to what has to be searched before, or to the shop if that isn't built yet.</summary>
    public void ShowRuin()
    {
        if (entityLaboratory!.IsCollected(currentDecorData!))
        {
            ShopWindow.Show(currentDecorData!);
            return;
        }
        // OfType also drops sources for which no entity was found.
        var places = entityLaboratory.SourcesOf(CurrentDecor).Select(source => PlayerEntities.Current.GetEntity(source)).OfType<EntityRuins>().ToList();
        // Prefers the last ruins that can be searched, then the last of all. With no places, or
        // nothing next on the way, it ends in the warning and the window stays open.
        if ((places.FindLast(ruins => ruins.AvailiableForResearhes) ?? places.LastOrDefault())?.NextOnTheWay is not { } next)
        {
            Log.Warning($"There are no ruins on the map to lead to for {currentDecorData!.Name}.");
            return;
        }
        GameCamera.Instance.ShowObject(this, next, false);
        Close();
    }

    public void ShowHint(string info) => GUIManager.GetWindow<UIItemHint>()?.Init(null, info, null, infoButton.Transform);

    protected override void OnOpen()
    {
        base.OnOpen();
        // These events are static, so OnClose has to remove both handlers, or a closed window
        // would go on refreshing.
        PlayerItems.ItemsUpdatedEventGlobal += OnItems;
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemShown;
        // Returns to the decoration shown last; else takes the last one in the list with a piece
        // found, else the first.
        Turn(currentDecorData ?? collectionDecorEntities.FindLast(data => ((EntityCollectionDecor)data.SerializedBahaviour).GetColelctedElementsCount() > 0) ?? collectionDecorEntities[0]);
    }

    protected override void OnClose()
    {
        PlayerItems.ItemsUpdatedEventGlobal -= OnItems;
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemShown;
        base.OnClose();
    }

    /// <summary>
    /// The cast drops any fraction of the price.
    /// </summary>
    static int PriceOf(IEnumerable<Item> pieces) => (int)GamePricing.ItemPrice(pieces);

    void Turn(EntityData decor)
    {
        SetFullPrice(decor);
        Refresh(decor);
    }

    void ShowPiece(int row, ItemData piece)
    {
        var isFound = entityLaboratory!.IsCollected(piece);
        var icon = items.GetItem<CollectionItemPrefab>(row, true)!;
        icon.Init(piece, !isFound);
        // Pulses for the very first piece ever found, and only once for this window.
        if (isFirstOpen && isFound && entityLaboratory!.CollectedItemsCount == 1)
        {
            isFirstOpen = false;
            this.CallTimeout(() => icon.PlayAnimation("pulse"), PulseDelay);
        }
        // Asked after Init, which gives the icon its piece.
        if (!icon.hasItem())
            notCollectedNow.Add(new(piece, 1));
    }

    /// <summary>The pieces are bought with the payment, so they only have to be handed over.</summary>
    void Buy(List<Item> missing) => Payment.Pay(missing, () =>
    {
        // Has to come before Collect, which removes one of each piece.
        PlayerItems.Current.AddItems(missing, Source, ProcessMethod.NoCheck, DisplayType.Normal);
        // Several pieces are reported as the collection with their count, a single one by its own
        // name.
        Statistics.SetEvent("EVENT", missing.Count > 1 ? [$"collection_{currentDecorData!.Name}", $"{missing.Count}"] : ["buy_element", missing[0].Name]);
        Refresh();
        Collect();
    }, null, Source, showBuyDialog: false, DisplayType.Normal);

    /// <summary>Only now a piece counts as found.</summary>
    void OnItemShown(Player player, int id, double count, SceneObject? source, DisplayType display, bool isFirst) => OnItems(player, id, count);

    void OnItems(Player player, int id, double count)
    {
        // The events are raised for other players too, whose items don't matter here.
        if (player.IsCurrent())
            Refresh();
    }
}
