/*
 * Fills the strip with icons for its target and splits the recipes into pages. UpdateUI clears the
 * old icons, lets SetUIInfo fill a fresh FeedUIResult, brings the page number into range, and adds
 * the basket and then the recipes of that page. The panel and the page indicators come last, since
 * they depend on the icons and the page count. NextPage only moves the page number and runs
 * UpdateUI again.
 */
namespace Tervik.Town.Recipes;

// The icons of a page, and the way to the other pages.
partial class UIFeedBase
{
    /// <summary>Younger players see a locked recipe only where there is nothing else.</summary>
    const int minLevelShowNext = 4;

    /// <summary>The way to other pages; without it there is only one.</summary>
    [Designer] SceneObject? pagesPanel;
    [Designer] GUIList? pagesIndicators;
    [Designer] Button? nextPageButton;

    /// <summary>Looks back on the last page.</summary>
    [Designer] Transform? nextArrowImage;

    /// <summary>
    /// Counts from 0. OnOpen takes it from savedPages, and OnClose stores it there before setting
    /// it back to 0.
    /// </summary>
    int currentPageNumber;
    /// <summary>
    /// How many pages there were at the last update, not the page shown. It stays 0 without a
    /// pagesPanel.
    /// </summary>
    int pageNumber;

    /// <summary>How many icons a page has.</summary>
    public static int ItemOnPagesCount => GUIManager.IsLandscape ? 5 : 4;

    /// <summary>Offers a tool that a bonus of the player brings.</summary>
    public static void AddBonusToRecipes(FeedUIResult info, ItemData? item) => AddBonusToRecipes(info, FindBonus(item));

    /// <inheritdoc cref="AddBonusToRecipes(FeedUIResult, ItemData)"/>
    public static void AddBonusToRecipes(FeedUIResult info, BonusItem? bonusItem)
    {
        if (bonusItem?.Item is not { } item)
            return;
        (info.Receipes ??= []).Add(new(new Item(item, 1)));
        // A bonus that can't be used is still listed, but inactive, with a text in place of its
        // count.
        var isUsable = bonusItem.IsActive || bonusItem.Count >= 1;
        info.ItemSetActive(item.ID, isUsable);
        if (!isUsable)
        {
            info.ItemSetInactiveText(item.ID, "vip".Localize());
            info.ItemShowItemCount(item.ID, false);
        }
        else if (bonusItem.NextTimer > Clocks.time)
            info.ItemSetTimer(item.ID, bonusItem.NextTimer, bonusItem.Cooldown);
    }

    /// <summary>Shows what there is to do now.</summary>
    public void UpdateUI()
    {
        // Comes before the check for a target, so that a strip without one is left empty.
        ClearIcons();
        if (target == null)
            return;
        var info = new FeedUIResult();
        SetUIInfo(info);
        // The page may be gone since, as when the screen is turned: 9 open recipes make 3 pages of
        // 4 but only 2 of 5, so page 2 becomes page 1. Without pages it is 0.
        currentPageNumber = Math.Clamp(currentPageNumber, 0, Math.Max(0, GetPageCount(info) - 1));
        if (info.HarvestSprite != null)
        {
            var basket = NextIcon();
            basket.Init(info.HarvestSprite, target.EntityData.Settings, info.HarvestActive);
            basket.Tapped = CollectFromChosen;
        }
        if (info.Receipes != null)
            InitReciept(info);
        ShowPanel();
        UpdatePageIndicators(info);
        // Only a missing list closes the strip; a list that is there but empty keeps it open.
        if (info.AutoClose && info.HarvestSprite == null && info.Receipes == null)
            Close();
        if (info.ProgressbarTargets != null)
            GUIManager.GetWindow<UIProgressInterface>()?.OpenBeside(this, info.ProgressbarTargets, info.AutoMainTarget);
    }

    public void NextPage(FeedUIResult info)
    {
        // After the last page comes the first: with 2 pages, page 1 leads to (1 + 1) % 2 = 0. Max
        // keeps the divisor from being 0 when there are no pages.
        currentPageNumber = (currentPageNumber + 1) % Math.Max(1, GetPageCount(info));
        UpdateUI();
    }

    /// <summary>Shows the panel again after a drag.</summary>
    protected virtual void ShowPanelAndItems()
    {
        ShowPanel();
        foreach (var icon in Icons)
        {
            icon.SceneObject.IsOn = true;
            icon.ShowBG(true);
        }
    }

    /// <summary>Only what the player drags stays in sight.</summary>
    protected virtual void HidePanelAndItems()
    {
        HidePanel();
        foreach (var icon in Icons)
            if (icon.IsDragging)
                icon.ShowBG(false);
            else
                icon.SceneObject.IsOn = false;
    }

    static BonusItem? FindBonus(ItemData? item)
    {
        // The subscription goes first; the multitool is looked up only while that one isn't
        // unlocked.
        var type = VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion) ? VIP.BoosterType.Subscribtion : VIP.BoosterType.Multitool;
        return VIP.GetBonusInfo<BonusItem>(type, bonus => bonus.Item == item);
    }

    /// <summary>One that is being dragged comes to its end first.</summary>
    void ClearIcons()
    {
        foreach (var icon in Icons.ToList())
            if (icon.IsDragging)
                icon.OnEndDrag(null);
        recipeItems.Clear();
    }

    DragItemPrefab NextIcon()
    {
        var icon = (DragItemPrefab)recipeItems.GetItem(customCondition: null, true)!;
        icon.DragParent = Transform;
        return icon;
    }

    void InitReciept(FeedUIResult info)
    {
        var place = 0;
        foreach (var recipe in info.Receipes!.Skip(currentPageNumber * ItemOnPagesCount).Take(ItemOnPagesCount))
        {
            var isLocked = info.HideHighLevelItems && recipe.Level > Player.Current.level;
            // The place counts within the page, so below level 4 a locked recipe appears only as
            // the first recipe of its page.
            if (isLocked && place > 0 && Player.Current.level < minLevelShowNext)
                return;
            var icon = NextIcon();
            icon.index = place++;
            Fill(icon, recipe, info);
            // The first locked recipe ends the page, whatever follows it in the list.
            if (isLocked)
                return;
        }
    }

    void Fill(DragItemPrefab icon, ItemCraftData recipe, FeedUIResult info)
    {
        var custom = info.ItemFindSettings(recipe.Item.id);
        // What is set for the single item wins over what holds for all recipes.
        var isCounted = custom?.ShowItemCount ?? info.ShowRecipeItemCount;
        // What takes neither components nor time is shown as a plain item, without a recipe.
        if (recipe.Components.Count == 0 && recipe.Time <= 0)
            InitPlain(icon, recipe.Item, isCounted, custom?.IsActive);
        else
            icon.Init(recipe, target!.EntityData.Settings, isCounted, info.ShowRecipeComponent ? 0 : -1, custom?.IsActive);
        if (GetSawingIcon(target) is { } picture)
            icon.SetImage(picture);
        // Has to come before Apply, so that an item's own IsActive can still switch its icon on.
        if (!info.RecipesActive)
            icon.Active = false;
        if (custom != null)
            Apply(icon, custom);
    }

    static void InitPlain(DragItemPrefab icon, Item item, bool isCounted, bool? isActive)
    {
        var count = isCounted ? PlayerItems.Current.ItemCount(item.id).ToStringShortened() : "";
        // Without a setting of its own, the item is active from its level on.
        icon.Init(item.Data, Color.White, count, isActive ?? Player.Current.level >= item.Data!.Level, true);
        icon.UpdateTextOnDrag();
    }

    void Apply(DragItemPrefab icon, FeedUIResult.CustomSettings custom)
    {
        icon.Active = custom.IsActive ?? icon.Active;
        if (!icon.Active && custom.CustomInactiveText is { } reason)
            icon.SetInactiveText(reason);
        // The callback fills the whole strip anew for the entity that was tapped, not only this
        // icon.
        if (custom.Timer >= Clocks.time && custom.TimerLength > 0)
            icon.StartTimer(custom.Timer, custom.TimerLength, () => Init(_openTarget));
    }

    int GetPageCount(FeedUIResult info)
    {
        var recipes = info.Receipes ?? [];
        // Gives -1 when nothing is locked, and then all recipes count. Otherwise they count up to
        // and including the first locked one.
        var locked = recipes.FindIndex(recipe => recipe.Level > Player.Current.level);
        var count = (locked < 0 ? recipes.Count : locked + 1) + (info.HarvestSprite != null ? 1 : 0);
        // Rounds up: with 5 to a page, 7 entries give (7 + 4) / 5 = 2 pages, and none give 0.
        return (count + ItemOnPagesCount - 1) / ItemOnPagesCount;
    }

    void UpdatePageIndicators(FeedUIResult info)
    {
        if (pagesPanel == null)
            return;
        // Each update adds a handler again below. Without clearing, one tap would turn several
        // pages.
        nextPageButton!.Clicked.Clear();
        pageNumber = GetPageCount(info);
        pagesPanel.IsOn = pageNumber >= 2;
        if (pageNumber < 2)
            return;
        pagesIndicators!.Clear();
        nextArrowImage!.LocalScale = new(currentPageNumber < pageNumber - 1 ? 1 : -1, 1, 1);
        for (var page = 0; page < pageNumber; page++)
            pagesIndicators.GetItem<SpriteToggle>(page, true)!.Active = page == currentPageNumber;
        nextPageButton.Clicked.Raised += () => NextPage(info);
    }

    void ShowPanel()
    {
        // Reads the icons as they are now, so they have to be filled before this is called.
        var isAnyActive = Icons.Any(icon => icon.Active);
        foreach (var part in panelObjects)
            part.IsOn = true;
        foreach (var part in activeObjects)
            part.IsOn = isAnyActive;
        // Uses the count from the last update; in UpdateUI the indicators set it right straight
        // afterwards.
        pagesPanel?.IsOn = pageNumber >= 2;
    }

    void HidePanel()
    {
        foreach (var part in panelObjects.Concat(activeObjects))
            part.IsOn = false;
        pagesPanel?.IsOn = false;
    }
}
