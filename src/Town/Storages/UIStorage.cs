namespace Tervik.Town.Storages;

/// <summary>Shows the goods of a storage and how full it is. Others let the player choose goods here.</summary>
public sealed partial class UIStorage : EntityWindowBase
{
    public enum StorageMode { Browsing, Selecting, SingleSelecting }

    const float UpdateTime = 3, MostFillTime = 2, FillTimePerItem = 0.2f;

    [Designer] Button extendButton = null!;
    [Designer] GUIList items = null!;
    [Designer] ScrollView scroller = null!;

    /// <summary>In place of the goods where there are none.</summary>
    [Designer] Text emptyNotice = null!;

    [Designer] GUIList tabs = null!;
    [Designer] UIValueSlider progressBar = null!;

    /// <summary>The bar of subscribers.</summary>
    [Designer] UIValueSlider vipProgressBar = null!;
    [Designer] SceneObject vipBadge = null!;
    [Designer] SceneObject vipIndicator = null!;

    [Designer] Button leftButton = null!;
    [Designer] Button rightButton = null!;
    [Designer] Text storeName = null!;
    [Designer] Image storeIcon = null!;

    /// <summary>A look for each <see cref="StorageMode"/>.</summary>
    [Designer] ModeSwitcher storeModeSwitch = null!;

    [Designer] UILoadGoods loadGoodsWindow = null!;
    [Designer] StorageCategories[] Categories = [];

    /// <summary>What the bars showed last, from where they run on.</summary>
    readonly Dictionary<PlayerItems.Storage, double> lastFill = [];

    bool isVIP, showZeroCount;
    StorageCategories? currentCategory;

    /// <summary>Shown in place of the storage's goods.</summary>
    IList<Item>? customItemList;

    Func<ItemData, bool>? isItemVisible;
    Routine? loadItemRoutine, animRoutine;

    static UIStorage() => Statics.OnReset(() => TargetStorage = null);

    /// <summary>The storage that is shown; null while the window is closed.</summary>
    public static PlayerItems.Storage? TargetStorage { get; private set; }

    UIValueSlider ProgressBar => isVIP ? vipProgressBar : progressBar;

    StorageMode Mode { get => (StorageMode)storeModeSwitch.Mode; set => storeModeSwitch.Mode = (int)value; }

    static PlayerItems.Storage[] Storages => PlayerItems.Current.Storages;

    /// <summary>Shows a storage; the first one for null.</summary>
    public static UIStorage? Show(PlayerItems.Storage? storage) =>
        Open(storage ?? Storages[0], StorageMode.Browsing, WindowSettings.Normal, null, null);

    /// <summary>Lets the player choose an item and how many of it. The choice is written into the item.</summary>
    /// <param name="itemLimiter">The most that may be taken of an item; of which none may be, those are hidden.</param>
    /// <param name="loadedCount">How many are taken already, elsewhere.</param>
    public static UIStorage? GetItem(
        Item item, Action? onSelected, Action? onCanceled,
        Func<ItemData, double>? itemLimiter, Func<Item, Item>? priceCalculator, Func<ItemData, Item, double>? loadedCount)
    {
        var window = Open(PlayerItems.Current.GetStorage(item.id), StorageMode.Selecting, WindowSettings.HideMainUI, null, itemLimiter == null ? null : other => itemLimiter(other) > 0);
        window?.loadGoodsWindow.Init(item, true, onSelected, onCanceled, itemLimiter, priceCalculator, loadedCount);
        window?.ShowTabOf(item);
        return window;
    }

    /// <summary>Lets the player choose a kind of item, among these if they are given.</summary>
    public static UIStorage? GetItemData(Item item, Action? onSelected, Action? onCanceled, IList<Item>? allowedItems)
    {
        var window = Open(PlayerItems.Current.GetStorage(item.id), StorageMode.SingleSelecting, WindowSettings.HideMainUI, allowedItems, null);
        window?.loadGoodsWindow.Init(item, false, onSelected, onCanceled, null, null, null);
        window?.ShowTabOf(item);
        return window;
    }

    public override bool Open(EntityBase entity)
    {
        Show(entity.Player.Items()?.GetStorage(entity.EntityData.Name));
        return IsOpened;
    }

    public override void _OpenUGUI() => Show(null);

    public override void Initialize()
    {
        base.Initialize();
        extendButton.Clicked.Raised += ExtendStorage;
        leftButton.Clicked.Raised += () => SwitchStorage(-1, Storages.Length - 1);
        rightButton.Clicked.Raised += () => SwitchStorage(1, 0);
        foreach (var category in Categories)
            category.Init();
        PlayerItems.Storage.OnUpgradeRequested -= TellFull;
        PlayerItems.Storage.OnUpgradeRequested += TellFull;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        ShowStorage();
    }

    protected override void OnClose()
    {
        this.StopCoroutine(ref animRoutine);
        this.StopCoroutine(ref loadItemRoutine);
        items.Clear();
        if (TargetStorage is { } storage)
            lastFill[storage] = storage.CurrentAmount;
        (isItemVisible, customItemList, TargetStorage) = (null, null, null);
        base.OnClose();
    }

    /// <summary>The panel that is loaded with goods goes with the window, not before it.</summary>
    protected override void OnAnimatorFinish() => Mode = StorageMode.Browsing;

    static UIStorage? Open(PlayerItems.Storage storage, StorageMode mode, WindowSettings settings, IList<Item>? customItems, Func<ItemData, bool>? filter)
    {
        if (GUIManager.GetWindow<UIStorage>() is not { } window)
            return null;
        // Whoever asks while the window is open takes it over; the present one is told that nothing was chosen.
        window.Close();
        TargetStorage = storage;
        (window.Mode, window.showZeroCount, window.Settings) = (mode, mode == StorageMode.SingleSelecting, settings);
        (window.customItemList, window.isItemVisible) = (customItems, filter);
        window.Open();
        return window;
    }

    void ShowStorage()
    {
        if (TargetStorage is not { } storage)
            return;
        SetActiveVIPElements(VIP.BoosterIsUnlocked(VIP.BoosterType.Subscribtion));
        (storeIcon.Sprite, storeName.Value) = (storage.StorageIcon, storage.StorageName.CapitalLocalize());
        extendButton.SceneObject.IsOn = Mode == StorageMode.Browsing && !storage.Unlimited && storage.Size.CanUpgrade();
        leftButton.SceneObject.IsOn = rightButton.SceneObject.IsOn = customItemList == null && Storages.Length > 1;
        lastFill.TryAdd(storage, storage.CurrentAmount);
        ProgressBar.Set(lastFill[storage], storage.Unlimited ? 0 : storage.Size.Value, _instant: true);
        ShowFillAnimation(lastFill[storage], storage.CurrentAmount);
        ChangeCategory(null);
    }

    /// <param name="unknown">Where to go from a storage that isn't the player's own.</param>
    void SwitchStorage(int step, int unknown)
    {
        var shown = Array.LastIndexOf(Storages, TargetStorage);
        SwitchStorage(shown < 0 ? unknown : (shown + step + Storages.Length) % Storages.Length);
    }

    void SwitchStorage(int index)
    {
        if (!Storages.IsInRange(index))
            return;
        TargetStorage = Storages[index];
        ShowStorage();
    }

    /// <summary>Shows a tab; for null the first that has something to do with the storage.</summary>
    void ChangeCategory(StorageCategories? category) =>
        OnTabClick(Array.IndexOf(Categories, category ?? Array.Find(Categories, Concerns)));

    void ShowTabOf(Item item)
    {
        if (Array.Find(Categories, category => category.FilteredItems.Contains(item.id)) is { } own)
            ChangeCategory(own);
    }

    /// <summary>Whether anything of the tab could lie here or, where only some items can be chosen, whether one of them does.</summary>
    bool Concerns(StorageCategories category) => category.FilteredItems.Overlaps(
        customItemList?.Select(item => item.id)
        ?? (isItemVisible == null ? TargetStorage!.FilteredItems : TargetStorage!.GetItems().Where(IsOffered).Select(item => item.id)));

    void OnTabClick(int category)
    {
        currentCategory = Categories.Get(category);
        FillTabs(category);
        FillItems();
    }

    void FillTabs(int chosen)
    {
        tabs.Clear();
        var count = 0;
        for (var i = 0; i < Categories.Length; i++)
            if (Concerns(Categories[i]))
                tabs.GetItem<TabItem>(count++, true)!.Init(Categories[i].Icon, Categories[i].Name.Text ?? "", i == chosen, i, OnTabClick);
        tabs.SceneObject.IsOn = count > 1;
    }

    void FillItems()
    {
        items.Clear();
        scroller.NormalizedPosition = Vector2.One;
        var source = customItemList ?? TargetStorage?.GetItems() ?? [];
        List<Item> shown = [.. source.Where(IsShown)];
        emptyNotice.SceneObject.IsOn = shown.Count == 0;
        this.StartCoroutine(LoadItems(shown), ref loadItemRoutine);
    }

    bool IsShown(Item item) => currentCategory != null && currentCategory.FilteredItems.Contains(item.id) && IsOffered(item);

    bool IsOffered(Item item) => item.Data is { } data && (item.Count > 0 || showZeroCount) && isItemVisible?.Invoke(data) != false;

    /// <summary>One icon a frame, so that a full storage opens at once.</summary>
    IEnumerator LoadItems(List<Item> shown)
    {
        for (var i = 0; i < shown.Count; i++)
        {
            var icon = items.GetItem<ItemPrefab>(i, true)!;
            icon.Init(shown[i], false, true, true);
            icon.OnTapCustom -= LoadOnTap;
            if (Mode != StorageMode.Browsing)
                icon.OnTapCustom += LoadOnTap;
            yield return null;
        }
    }

    void LoadOnTap(ItemPrefab icon)
    {
        if (loadGoodsWindow.IsActive && icon.Entry is ItemData item)
            loadGoodsWindow.SelectItem(item);
        else
            icon.ShowHint();
    }

    /// <summary>Runs the bar from one amount to another.</summary>
    public void ShowFillAnimation(double from, double to) =>
        Animate(MathF.Min((float)Math.Abs(to - from) * FillTimePerItem, MostFillTime), from, to, amount => ProgressBar.Set(amount, _instant: true));

    /// <summary>Runs the bar's end from one capacity to another.</summary>
    public void ShowUpdateAnimation(int from, int to)
    {
        var amount = TargetStorage!.CurrentAmount;
        Animate(UpdateTime, from, to, capacity => ProgressBar.Set(amount, capacity, _instant: true));
    }

    void Animate(float time, double from, double to, Action<double> show) => this.StartCoroutine(RunTo(time, from, to, show), ref animRoutine);

    static IEnumerator RunTo(float time, double from, double to, Action<double> show)
    {
        for (var passed = 0f; passed < time; passed += Time.Delta)
        {
            show(Math.Round(from + (to - from) * Circular(passed / time)));
            yield return null;
        }
        show(to);
    }

    /// <summary>Begins and ends slowly, along two quarters of a circle.</summary>
    static double Circular(double way) => way < 0.5
        ? (1 - Math.Sqrt(1 - 4 * way * way)) / 2
        : (Math.Sqrt(1 - (2 * way - 2) * (2 * way - 2)) + 1) / 2;

    void SetActiveVIPElements(bool active)
    {
        isVIP = active;
        vipIndicator.IsOn = vipBadge.IsOn = vipProgressBar.SceneObject.IsOn = active;
        progressBar.SceneObject.IsOn = !active;
    }
}
