/*
 * Carries the lesson from its start to the last purchase. OnBegin works out how many things are
 * wanted, prepares the anchor and the path, and subscribes to the events of map, windows, shop and
 * player's items. The handlers change the state where needed and call UpdateStage, which shows the
 * next step. Finisher hears how each purchase ended and either lets the lesson go on or starts
 * another round of shopping. OnEnd takes back the subscriptions, the anchor and the camera's
 * permissions.
 */
namespace Tervik.Town.Shop;

/// <summary>Leads the player through buying something in the build shop and placing it.</summary>
[StageName("Entities/BuyEntity")]
public sealed partial class TutorialPrefabBuyItem : TutorialPrefabLesson
{
    /// <summary>What the lesson does of the player's way by itself.</summary>
    public enum OpenType { Off = 0, CategorySelect = 1, OpenShop = 2 }

    enum State
    {
        /// <summary>The player can't buy it yet.</summary>
        WaitForAvailable = 0,
        /// <summary>
        /// Also the state to return to after a purchase was cancelled, or when more are still
        /// wanted.
        /// </summary>
        Shopping = 1,
        Placing = 2,
        End = 3,
    }

    State state;
    /// <summary>
    /// Looked up once in OnBegin; null if there was no shop window then, or if none of its pages
    /// holds the thing.
    /// </summary>
    ShopWindow.ShopItemPath? path;
    ComponentShopData? entityShopData;

    /// <summary>How many there are to be in the end.</summary>
    int desiredCountTemp;

    static TutorialPrefabBuyItem() => Statics.OnReset(() => TutorialPurchaseActionFail = null);

    /// <summary>The player has dropped it where it can't stand. Told with the name of the lesson.</summary>
    public static event Action<string>? TutorialPurchaseActionFail;

    [Designer] EntityData Entity { get; set; } = null!;

    /// <summary>Whether what was bought becomes the target.</summary>
    [Designer] bool AutoTarget { get; set; } = true;

    /// <summary>How many the player is to have; below 1, how many more than he has.</summary>
    [Designer] int DesiredCount { get; set; } = -1;

    /// <summary>Whether the lesson is over when the shop refuses.</summary>
    [Designer] bool QuitIsUnbuyable { get; set; }
    [Designer] StringLocale TextClickShop { get; set; } = new("");
    [Designer] StringLocale TextSelectCategory { get; set; } = new("");
    [Designer] StringLocale TextSelectSubcategory { get; set; } = new("");
    [Designer] StringLocale TextBuyObject { get; set; } = new("");
    [Designer] StringLocale TextConfirmBought { get; set; } = new("");

    /// <summary>Whether the player may do anything else until he has opened the shop.</summary>
    [Designer] bool UnblockOpenPart { get; set; }
    [Designer] bool AutoCloseShop { get; set; } = true;
    [Designer] OpenType AutoOpen { get; set; }

    /// <summary>
    /// False for a thing without shop data.
    /// </summary>
    bool IsBuyable => entityShopData?.CanBuy(Player.Current).Type == CanBuyResult.Success;

    /// <summary>
    /// Tells whether another purchase is still due. The shop itself is asked only with
    /// QuitIsUnbuyable; otherwise the lesson waits for a thing that is refused.
    /// </summary>
    bool CanBuy => PlayerEntities.Current.GetEntities(Entity).Count < desiredCountTemp && (!QuitIsUnbuyable || IsBuyable);

    protected override string Autoname() => Entity == null ? base.Autoname() : $"{base.Autoname()}: {Entity.Name}";

    protected override void OnBegin()
    {
        Targets.Clear();
        UITargets.Clear();
        entityShopData = Entity.GetData<ComponentShopData>();
        // Subtracting a number below 1 adds to what is there: with 2 owned, -1 asks for 3, and 0
        // asks for 2, which is met at once. A DesiredCount of 5 asks for 5 whatever is owned.
        desiredCountTemp = DesiredCount < 1 ? PlayerEntities.Current.GetEntities(Entity).Count - DesiredCount : DesiredCount;
        if (!CanBuy)
        {
            Complete();
            return;
        }
        MakeAnchor();
        // The anchor exists before this and the shop opens after it, so a handler called by the
        // opening finds the anchor in place.
        Subscribe();
        state = IsBuyable ? State.Shopping : State.WaitForAvailable;
        path = ShopWindow.instance?.GetItemPath(Entity);
        AddPause();
        if (AutoOpen == OpenType.OpenShop)
            ShopWindow.Show(Entity);
        // Gives the first hint even if no event has come.
        UpdateStage();
    }

    protected override void OnEnd()
    {
        // Comes first, because closing the shop below raises window events that would otherwise
        // lead back into UpdateStage.
        Unsubscribe();
        DropAnchor();
        if (AutoCloseShop && ShopWindow.instance is { IsOpened: true } shop)
            shop.Close();
        GameCamera.Disallow(this);
        base.OnEnd();
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal, false);
    }

    protected override StateRes OnStageChangedLast()
    {
        UITutorialInterface.Hide(false);
        return StateRes.Continue;
    }

    /// <summary>
    /// Whatever is added here has to be removed in Unsubscribe, as most of these events are static
    /// and would go on calling a finished lesson.
    /// </summary>
    void Subscribe()
    {
        Map.BeforeDragCancel += NotAllowed;
        Map.BeforeDragCancel += OnMissplaced;
        EntityBuilder.OnGlobalPlaced += OnPlaced;
        // Below 1 the lesson waits until the thing is built, otherwise only until the purchase is
        // confirmed: 0 takes OnBuilt and 30 takes OnBought. Without shop data the comparison is
        // false, which means OnBought.
        if (entityShopData?.GetBuildTime(Player.Current) < 1)
            EntityBuilder.OnGlobalBuilt += OnBuilt;
        else
            EntityBuilder.OnGlobalConfirm += OnBought;
        GUIManager.OnWindowOpened += OnWindow;
        GUIManager.OnWindowClosed += OnWindow;
        ShopWindow.OnCategoryChanged += UpdateStage;
        ShopWindow.OnSubcategoryChanged += UpdateStage;
        ShopWindow.instance?.Items.OnItemShow += OnCard;
        ShopWindow.instance?.Items.OnItemHide += OnCard;
        PlayerItems.OnGlobalItemsUpdate += CheckAvailable;
    }

    void Unsubscribe()
    {
        Map.BeforeDragCancel -= NotAllowed;
        Map.BeforeDragCancel -= OnMissplaced;
        EntityBuilder.OnGlobalPlaced -= OnPlaced;
        // Both are removed without asking which was chosen, since removing a handler that was
        // never added does nothing.
        EntityBuilder.OnGlobalBuilt -= OnBuilt;
        EntityBuilder.OnGlobalConfirm -= OnBought;
        GUIManager.OnWindowOpened -= OnWindow;
        GUIManager.OnWindowClosed -= OnWindow;
        ShopWindow.OnCategoryChanged -= UpdateStage;
        ShopWindow.OnSubcategoryChanged -= UpdateStage;
        // The window may be gone by now, and its list with it.
        ShopWindow.instance.OrNull()?.Items.OnItemShow -= OnCard;
        ShopWindow.instance.OrNull()?.Items.OnItemHide -= OnCard;
        PlayerItems.OnGlobalItemsUpdate -= CheckAvailable;
    }

    void OnWindow(WindowBase window)
    {
        // Something else came over it: said again once that has closed.
        if (WindowBase.Opened.Exists(other => other is not ShopWindow && !other.Settings.IsSecondary()))
        {
            Hush();
            return;
        }
        // A window that is open and got past the check above is a secondary one and changes
        // nothing. One that has closed goes on, which brings back the hints hushed because of it.
        if (window is not ShopWindow && window.IsOpened)
            return;
        // Turned to the right page before UpdateStage looks, so that the steps for tab and page
        // fall away.
        if (window is ShopWindow { IsOpened: true } shop && AutoOpen == OpenType.CategorySelect)
            shop.changeCategory(Entity);
        UpdateStage();
    }

    /// <summary>
    /// Called for showing and hiding alike, since either changes the answer of IsInSight; other
    /// cards don't matter to the hint.
    /// </summary>
    void OnCard(IPooledScrollPanelItem card)
    {
        if ((card as ShopItem)?.entity == Entity)
            UpdateStage();
    }

    void CheckAvailable(int id, double change, SceneObject? source)
    {
        // Leaves only the waiting state, so a change of items can't disturb a purchase under way.
        if (state != State.WaitForAvailable || !IsBuyable)
            return;
        state = State.Shopping;
        UpdateStage();
    }

    void OnPlaced(EntityBuilder site)
    {
        if (site.Entity != Entity)
            return;
        GameCamera.Disallow(this);
        state = State.Placing;
        // The anchor has to move first, because UpdateStage points the hand at it.
        MoveAnchor(site);
        UpdateStage();
    }

    void OnBought(EntityBuilder site, bool isBought)
    {
        if (site.Entity == Entity)
            Finisher(site, isBought);
    }

    void OnBuilt(EntityBase building, bool isBuilt)
    {
        // What arrives may be the building site or the finished building, so both are compared
        // with the wanted thing.
        if ((building as EntityBuilder)?.Entity == Entity || building.EntityData == Entity)
            Finisher(building, isBuilt);
    }

    /// <summary>What is dragged isn't dropped while the player can use nothing else.</summary>
    static void NotAllowed(ref bool _isAllowed, bool _failedToAccept) => _isAllowed &= !GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.UI);

    void OnMissplaced(ref bool _isAllowed, bool _failedToAccept)
    {
        // Only reports the drop and leaves _isAllowed as it is. It counts just for a site of the
        // wanted thing that hasn't been set yet.
        if (_failedToAccept && Map.DraggedObject is MapObject { View.Entity: EntityBuilder { IsSet: false } site } && site.Entity == Entity)
            TutorialPurchaseActionFail.Execute(instanceName);
    }

    void Finisher(EntityBase target, bool success)
    {
        ShowPosition(false);
        if (success && AutoTarget)
        {
            // Each success replaces the target, so after several purchases the last one remains.
            Targets.Clear();
            Targets.Add(target);
        }
        // CanBuy is asked anew, after the purchase. If 3 are wanted and 2 are there, it goes back
        // to shopping; with the third the lesson ends. With QuitIsUnbuyable it also ends early
        // once the shop refuses more.
        if (success && !CanBuy)
        {
            SnapToAnchor(target);
            // Set before going on, so that an UpdateStage called meanwhile shows no further step.
            state = State.End;
            TryContinue();
            return;
        }
        if (!success)
            Log.Info("It was cancelled! Damn it!");
        state = State.Shopping;
        UpdateStage();
    }
}
