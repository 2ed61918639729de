/*
 * Runs the shop window from opening to the filled list. Initialize sorts what is sold into the
 * categories and hooks up the static events, and Show notes the wanted thing before the window
 * opens. Every change of page ends in changeCategory with a category and a page, which sets the
 * current ones and calls Load. Load then builds and sorts the cards, refreshes tabs and news, and
 * raises the events once the list stands. The wanted thing stays in currentEntityData until a load
 * has found its card or the window closes.
 */
namespace Tervik.Town.Shop;

/// <summary>The build shop: tabs with cards, which the player drags out onto the map. It shows what a new level has brought until that was seen.</summary>
public sealed partial class ShopWindow : WindowBase, IHomeWindow
{
    /// <summary>What can't be bought stands below what can, and what the player has enough of at the end.</summary>
    const float Locked = 500, Complete = 1000, IdShare = 1000;

    [Designer] GUIList tabs = null!;
    [Designer] PooledScrollPanel items = null!;

    /// <summary>By <see cref="SpritesEnum"/>.</summary>
    [Designer] Sprite[] priceImages = [];

    /// <summary>Its parent is the badge.</summary>
    [Designer] Text newInShopCountText = null!;

    [Designer] Text titleText = null!;
    [Designer] ShopHint hint = null!;

    /// <summary>Turns the pages of a tab that has several.</summary>
    [Designer] ShopSubCategoryItem? subCategories;

    /// <summary>The cards in sight.</summary>
    readonly List<IPooledScrollPanelItem> allItems = [];

    /// <summary>
    /// prevCategory is the tab the player just left by a click, whose news the next Load strikes
    /// off.
    /// </summary>
    ShopCategory? prevCategory, currentCat;
    ShopSubCategory? currentSubCat;
    int currentCatNo;

    /// <summary>What the next load is to show.</summary>
    EntityData? currentEntityData;

    /// <summary>
    /// False makes FillTabs set the tabs up in full; true lets it refresh only their selection and
    /// count.
    /// </summary>
    bool allTabsLoad;
    int countOfNew;

    static ShopWindow() => Statics.OnReset(() => (instance, OnCategoryChanged, OnSubcategoryChanged, OnAllItemsLoad) = (null, null, null, null));

    public static event Action? OnCategoryChanged;
    public static event Action? OnSubcategoryChanged;
    public static event Action? OnAllItemsLoad;

    /// <summary>
    /// Null until Initialize has run, and until then Show does nothing.
    /// </summary>
    public static ShopWindow? instance { get; private set; }

    /// <summary>Those of which nothing is sold are left out.</summary>
    [Designer] public ShopCategory[] Categories { get; private set; } = [];

    public static void Show() => Show(null);

    /// <summary>Opens the shop where something is sold.</summary>
    public static void Show(EntityData? entity)
    {
        if (instance.OrNull() is not { } shop)
            return;
        // Set before Open, because OnOpen chooses the page by it. A shop that is open already is
        // turned to the thing directly, and with no thing given it stays where it is.
        shop.currentEntityData = entity;
        if (!shop.Open() && shop.IsOpened && entity != null)
            shop.changeCategory(entity);
    }

    /// <summary>Opens the shop at the first thing of a category.</summary>
    public static void Show(int category) => Show(EntityDatabase.Instance.GetByCategory(category).FirstOrDefault());

    public static Sprite? GetPriceSprite(SpritesEnum sprite) => instance?.priceImages.Get((int)sprite);

    public void Init(EntityData? entity) => Show(entity);

    public override void _OpenUGUI() => Show();

    /// <summary>
    /// If the thing is on no page, the path is null and the first page is shown.
    /// </summary>
    public void changeCategory(EntityData entity)
    {
        currentEntityData = entity;
        changeCategory(GetItemPath(entity));
    }

    public void changeCategory(int category) => changeCategory(GetItemPath(category));

    /// <summary>Shows a page; the first one for null.</summary>
    public void changeCategory(ShopCategory? category, ShopSubCategory? subCategory)
    {
        isLoading = true;
        // With no categories at all both stay null, the title is empty and Load shows an empty
        // list.
        currentCat = category ?? Categories.FirstOrDefault();
        currentSubCat = subCategory ?? currentCat?.SubCategories.FirstOrDefault();
        currentCatNo = Array.IndexOf(Categories, currentCat);
        titleText.Value = currentCat?.name.Text ?? "";
        Load();
    }

    public int GetCountOfNew() => NewsReport.CurrentReport.NewEntities.Count + NewsReport.CurrentReport.IncreasedCapacity.Count;

    /// <summary>Shows more about something beside its card. Beside a high card it hangs down and beside a low one it stands up, so that all of it is seen.</summary>
    public void HintShow(EntityData entity, Vector3 position)
    {
        var place = (RectTransform)hint.Transform;
        var room = ((RectTransform)place.Parent!).Rect;
        place.Position = place.Position with { Y = position.Y };
        // The height within the parent, from 0 at its bottom to 1 at its top, becomes the pivot,
        // so Y has to be moved first. In a room from -300 to 300, a card at 300 gives 1 and the
        // hint hangs down, one at 0 gives 0.5, and one at -300 gives 0.
        place.Pivot = place.Pivot with { Y = Math.Clamp((place.LocalPosition.Y - room.Y) / room.Height, 0, 1) };
        hint.Init(entity);
    }

    public void HintHide() => hint.Hide();

    public override void Initialize()
    {
        base.Initialize();
        instance = this;
        // These events are static, so each handler is removed before it is added; a second
        // Initialize would otherwise make it run twice.
        GUIController.CallShop -= ShowWanted;
        GUIController.CallShop += ShowWanted;
        EntityBuilder.OnGlobalConfirm -= ShopItem.EntityBuilder_OnGlobalBuilt;
        EntityBuilder.OnGlobalConfirm += ShopItem.EntityBuilder_OnGlobalBuilt;
        hint.SceneObject.IsOn = false;
        // Keeps allItems equal to what the panel shows, which IsInSight relies on.
        items.OnItemShow += allItems.Add;
        items.OnItemHide += card => allItems.Remove(card);
        foreach (var category in Categories)
            Fill(category);
        // Done after filling and before any tab is made, since tabs and currentCatNo count by the
        // index in this array.
        Categories = Array.FindAll(Categories, category => category.SubCategories.Length > 0);
    }

    static void ShowWanted(object? data) => Show(data as EntityData);

    protected override void OnOpen()
    {
        base.OnOpen();
        ShopItem.ForgetLastBought();
        (prevCategory, allTabsLoad) = (null, false);
        // The tabs start anew, so allTabsLoad has to be false by now, or they would be refreshed
        // without ever getting an icon and a click handler. With nothing wanted, the page shown
        // last is opened again.
        tabs.Clear();
        if (currentEntityData != null)
            changeCategory(currentEntityData);
        else
            changeCategory(currentCat, currentSubCat);
    }

    protected override void OnClose()
    {
        currentEntityData = null;
        // The open tab counts as seen when the window closes; those left by a click were dealt
        // with in Load.
        ForgetNews(currentCat);
        base.OnClose();
    }

    void changeCategory(ShopItemPath? path) => changeCategory(path?.Category, path?.Subcategory);

    /// <summary>
    /// Puts all that is sold in a category on a single page, with the icon of the first. If nothing
    /// is sold, the pages stay as they were.
    /// </summary>
    static void Fill(ShopCategory category)
    {
        var sold = category.Category.SelectMany(EntityDatabase.Instance.GetByCategory).Where(IsSold).ToList();
        if (sold.Count > 0)
            category.SubCategories = [new() { icon = sold[0].Icon, entetys = [.. sold.Select(entity => entity.ID)] }];
    }

    void Load()
    {
        // IDs that the database doesn't know, or that aren't sold, drop out here, before MakeCard
        // reads their packs.
        var cards = (currentSubCat?.entetys ?? []).Select(id => EntityDatabase.Instance[id]).Where(IsSold).Select(MakeCard).OrderBy(card => card.Priority).ToList();
        // Comes before FillTabs, so that the counts no longer include what was just seen.
        ForgetNews(prevCategory);
        FillTabs();
        // The index is taken after sorting, since ScrollTo needs the place in the finished list;
        // -1 means nothing to point out.
        var focus = currentEntityData == null ? -1 : cards.FindLastIndex(card => card.Data == currentEntityData);
        if (focus >= 0)
            cards[focus].Pump = true;
        // Pump has to be set by now, because a card reads it when it is shown. Scrolling has to
        // follow, as this call puts the list back to its start.
        items.Set(cards, _resetScroll: true);
        if (focus >= 0)
        {
            items.ScrollTo(focus);
            currentEntityData = null;
        }
        ShowCountOfNew();
        // Ends the loading before the events, so that listeners meet a finished page.
        isLoading = false;
        OnAllItemsLoad?.Invoke();
        OnCategoryChanged?.Invoke();
    }

    /// <summary>
    /// MakeCard takes the first pack without asking, so at least one is required here.
    /// </summary>
    static bool IsSold(EntityData? entity) => entity?.GetData<ComponentShopData>() is { ShopPacks.Length: > 0 };

    static ShopItem.Info MakeCard(EntityData? entity)
    {
        var card = new ShopItem.Info(entity!, pump: false);
        var place = card.Buyable.Type == CanBuyResult.Success ? 0 : card.Buyable.Type.HasFlag(CanBuyResult.FailLimitReached) ? Complete : Locked;
        // Lower comes first: the group, then the level, then the ID as a small share. A thing with
        // ID 250 and level 7 gets 7.25 if it can be bought, 507.25 if locked and 1007.25 if its
        // limit is reached.
        card.Priority = card.Data.ID / IdShare + (card.Pack ?? card.ShopData.ShopPacks[0]).level + place;
        return card;
    }

    void FillTabs()
    {
        var news = NewsReport.CurrentReport;
        countOfNew = 0;
        for (var i = 0; i < Categories.Length; i++)
        {
            // New things and raised limits are added up, so one that is in both lists counts
            // twice.
            var count = news.NewEntities.Count(Categories[i].Contains) + news.IncreasedCapacity.Count(capacity => Categories[i].Contains(capacity.Entity));
            countOfNew += count;
            var tab = tabs.GetItem<TabItem>(i, true)!;
            if (allTabsLoad)
                tab.Reset(i == currentCatNo, count);
            else
                tab.Init(Categories[i].icon, count, i == currentCatNo, i, OnTabClick, "");
        }
        allTabsLoad = true;
    }

    void OnTabClick(int category)
    {
        // Has to be kept before changeCategory replaces currentCat, or the news of the wrong tab
        // would be struck off.
        prevCategory = currentCat;
        changeCategory(Categories[category], null);
    }

    void ShowCountOfNew()
    {
        // The parent is switched, so that the badge goes along with its number at 0.
        newInShopCountText.Transform.Parent!.SceneObject.IsOn = countOfNew > 0;
        newInShopCountText.Value = $"{countOfNew}";
    }

    /// <summary>The player has seen what is new there.</summary>
    static void ForgetNews(ShopCategory? category)
    {
        // Null, as in the first load after opening, forgets nothing.
        foreach (var hash in category?.Category ?? [])
            NewsReport.CurrentReport.RemoveFromNews(hash);
    }
}
