namespace Tervik.Town.Recipes;

/// <summary>
/// The strip of icons along the bottom that opens for a tapped producer. The player drags one over the map, and each
/// entity under the pointer is dealt with once: fed, sown, harvested, cleared.
/// </summary>
public abstract partial class UIFeedBase : EntityWindowBase, ITargetedWindow
{
    /// <summary>A picture that all recipes of a definition have.</summary>
    public sealed class CustomEntityIcon
    {
        public CustomEntityIcon() { }

        public CustomEntityIcon(EntityData entity, Sprite icon) => (Entity, Icon) = (entity, icon);

        [Designer] public EntityData? Entity { get; private set; }
        [Designer] public Sprite? Icon { get; private set; }
    }

    /// <summary>By definition: the page on which the player left its recipes.</summary>
    static int[]? savedPages;

    /// <summary>The icons: the basket, then the recipes of the page.</summary>
    [Designer] GUIList recipeItems = null!;

    /// <summary>What hides while an icon is dragged.</summary>
    [Designer] SceneObject[] panelObjects = [];

    /// <summary>What is there only while an icon can be used.</summary>
    [Designer] SceneObject[] activeObjects = [];

    /// <summary>Tells of the boosters that help here.</summary>
    [Designer] SceneObject? bonusPanel;

    /// <summary>Whether a tap collects already.</summary>
    [Designer] bool CollectInTap;

    /// <summary>Whether the camera comes closer meanwhile.</summary>
    [Designer] bool AutoZoomIn;
    [Designer] List<CustomEntityIcon> customIcons = [];

    EntityBase? _openTarget;
    float originalZoom;

    static UIFeedBase() => Statics.OnReset(() => (savedPages, CurrentFeedWindow) = (null, null));

    /// <summary>The panel that is open.</summary>
    public static UIFeedBase? CurrentFeedWindow { get; private set; }

    /// <summary>Those for which the panel is open. The first one is what it is about.</summary>
    public EntityBase[]? targets { get; protected set; }

    public EntityBase? target
    {
        get => targets is [var first, ..] ? first : null;
        set
        {
            Deinit();
            targets = value == null ? null : [value];
        }
    }

    /// <summary>The queues of the targets, some of which may have none.</summary>
    public ComponentJobQueueData?[]? targetJobs { get; set; }
    public ComponentJobQueueData? targetJob => targetJobs is [var first, ..] ? first : null;
    public GUIList RecipeItems => recipeItems;

    protected EntityBase? OpenTarget => _openTarget;

    /// <summary>The icon of an item in the open panel, for those who point at it; without an item the basket.</summary>
    public static SceneObject? GetItemObject(ItemData? item, bool returnFirstIfNotFound)
    {
        var icons = CurrentFeedWindow?.Icons.ToList() ?? [];
        var found = icons.Find(icon => icon.EntryID == (item?.ID ?? -1)) ?? (returnFirstIfNotFound ? icons.FirstOrDefault() : null);
        return found?.SceneObject;
    }

    /// <summary>Whether the player's level allows any recipe. If not, he is told from which on it does.</summary>
    public bool GotEnableReceipe(EntityBase entity) =>
        JobsOf(entity)?.RecipeList.MinBy(recipe => recipe.Level) is not { } first || SoaringText.RequireLevel(first.Level, 0);

    public virtual EntityBase[] GetTargets() => targets ?? [];

    public override bool Open(EntityBase entity)
    {
        _openTarget = entity;
        return GotEnableReceipe(entity) && Open();
    }

    /// <summary>Fills the panel anew for an entity.</summary>
    public void Init(EntityBase? entity)
    {
        Deinit();
        (targets, targetJobs) = (null, null);
        if (entity != null)
            SetTargets(entity);
        if (target == null)
        {
            Close();
            return;
        }
        targetJobs = Array.ConvertAll(targets!, one => one.GetData<ComponentJobQueueData>());
        foreach (var jobs in targetJobs)
            Listen(jobs);
        UpdateUI();
        AfterInit();
        if (CollectInTap)
            CollectFromTarget();
        GameCamera.OnScrollBegin -= OnScrollBegin;
        if (IsOpened)
            GameCamera.OnScrollBegin += OnScrollBegin;
    }

    /// <summary>Stops listening to the targets.</summary>
    public void Deinit()
    {
        foreach (var jobs in targetJobs ?? [])
            Ignore(jobs);
    }

    /// <summary>Makes one of the targets the first.</summary>
    public void SwitchFirstTarget(EntityBase entity)
    {
        var index = Array.IndexOf(targets ?? [], entity);
        if (index < 0)
        {
            Log.Error($"{entity.name} is not in target list - can't move it to beginning");
            return;
        }
        MoveToFront(targets!, index);
        MoveToFront(targetJobs!, index);
    }

    public Sprite? GetSawingIcon(EntityBase? entity) => customIcons.Find(custom => custom.Entity == entity?.EntityData)?.Icon;

    protected IEnumerable<DragItemPrefab> Icons => recipeItems.Cast<DragItemPrefab>();

    /// <summary>What the entity that was tapped can make.</summary>
    protected virtual ComponentJobQueueData? JobsOf(EntityBase entity) => entity.GetData<ComponentJobQueueData>();

    /// <summary>Sets <see cref="targets"/> for the entity that was tapped.</summary>
    protected virtual void SetTargets(EntityBase entity) => targets = [entity];

    /// <summary>Says what the panel shows now.</summary>
    protected abstract void SetUIInfo(FeedUIResult info);

    protected virtual void AfterInit() { }

    /// <summary>Has an entity begin with what is paid for already.</summary>
    protected virtual void AddJob(ItemCraftData recipe, EntityBase entity)
    {
        if (entity is EntityProducer producer)
            producer.AddPaidJob(recipe);
        else
            entity.GetData<ComponentJobQueueData>()!.AddJob(recipe);
    }

    protected virtual void OnProduceEnqueue(ComponentJobQueueData queue, EntityJob job) { }

    protected virtual void OnProduceBegin(ComponentJobQueueData queue, EntityJob job) { }

    protected virtual void OnProduceEnd(ComponentJobQueueData queue, EntityJob job) { }

    protected virtual void OnQueueUpdate() { }

    protected override void OnWake()
    {
        base.OnWake();
        savedPages ??= new int[EntityDatabase.Instance.MaxID + 1];
        HidePanel();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        bonusPanel?.IsOn = true;
        CurrentFeedWindow = this;
        currentPageNumber = savedPages!.Get(_openTarget!.EntityData.ID);
        DragItemPrefab.OnDragStart += RecipeDragStart;
        DragItemPrefab.OnDragEnd += RecipeeDragEnd;
        GUIManager.OnDimentionChangeGlobal += UpdateUI;
        if (AutoZoomIn)
        {
            originalZoom = GameCamera.Instance.zoom;
            GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Close, false);
        }
        Init(_openTarget);
    }

    protected override void OnClose()
    {
        base.OnClose();
        bonusPanel?.IsOn = false;
        StopDragRoutine();
        savedPages![_openTarget!.EntityData.ID] = currentPageNumber;
        ClearIcons();
        collected.Clear();
        currentPageNumber = 0;
        StartQueueClear();
        HidePanel();
        GUIManager.CloseWindow<UIProgressInterface>();
        GameCamera.OnScrollBegin -= OnScrollBegin;
        DragItemPrefab.OnDragStart -= RecipeDragStart;
        DragItemPrefab.OnDragEnd -= RecipeeDragEnd;
        GUIManager.OnDimentionChangeGlobal -= UpdateUI;
        if (AutoZoomIn)
            GameCamera.Instance.Zoom(originalZoom, false);
    }

    protected override void OnAfterClose()
    {
        if (CurrentFeedWindow == this)
            CurrentFeedWindow = null;
        Deinit();
        (targets, targetJobs) = (null, null);
        collected.Clear();
    }

    void OnScrollBegin()
    {
        if (!Settings.IsManualCloseOnly())
            Close();
    }

    void CollectFromTarget()
    {
        if (target is EntityProducer producer)
            producer.TryCollect(null);
        else
            targetJob?.ClaimDropAll(onlyAll: true, null, DisplayType.Normal, ProcessMethod.Reject);
    }

    void Listen(ComponentJobQueueData? jobs)
    {
        if (jobs == null)
            return;
        jobs.OnProduceEnqueue += OnProduceEnqueue;
        jobs.OnProduceBegin += OnProduceBegin;
        jobs.OnProduceFinish += OnProduceEnd;
        jobs.OnQueueUpdate += OnQueueUpdate;
    }

    void Ignore(ComponentJobQueueData? jobs)
    {
        if (jobs == null)
            return;
        jobs.OnProduceEnqueue -= OnProduceEnqueue;
        jobs.OnProduceBegin -= OnProduceBegin;
        jobs.OnProduceFinish -= OnProduceEnd;
        jobs.OnQueueUpdate -= OnQueueUpdate;
    }

    static void MoveToFront<T>(T[] list, int index)
    {
        var moved = list[index];
        Array.Copy(list, 0, list, 1, index);
        list[0] = moved;
    }
}
