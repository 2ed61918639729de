namespace Tervik.Town.Fields;

/// <summary>Lays out what an entity has made, and perhaps what it is making, on the places of its view.</summary>
public sealed partial class ItemTableController : Component
{
    List<TableItem> icons = [];
    bool isSubscribed;

    /// <summary>Whether a tap finds the products.</summary>
    [Designer] bool isClickable;

    /// <summary>Whether they keep the size that designers gave their places.</summary>
    [Designer] bool disableAutoScale;

    /// <summary>Whether every piece has a place of its own, and is taken alone.</summary>
    [Designer] public bool SplitDrop { get; private set; }
    [Designer] bool UseGrowthAnimation;

    /// <summary>What grows, from just planted to ripe.</summary>
    [Designer] Sprite[] GrowthFrames = [];

    /// <summary>Shown in place of every product's own picture.</summary>
    [Designer] Sprite? CustomProductionSprite;

    public ComponentJobQueueData? Data { get; private set; }

    /// <summary>Lays out the drops. What is shown already stays where it is.</summary>
    public void UpdateTable(ComponentJobQueueData queue)
    {
        UpdateIcons(queue.GetDrop(), (icon, drop) => icon.Set(drop, CustomProductionSprite));
        AnimStart();
    }

    public void BeginGrowth(ComponentJobQueueData queue, EntityJob job)
    {
        UpdateIcons([job], (icon, grown) => icon.Set(grown));
        UpdateGrowth(queue, job);
    }

    public void UpdateGrowth(ComponentJobQueueData queue, EntityJob job)
    {
        var frame = GrowthFrames.Length - 1 - (int)MathF.Floor((job.Timer - 1f) / job.Length * GrowthFrames.Length);
        foreach (var icon in icons)
            if (icon.Drop == job)
                icon.Set(ExList.GetClamped(GrowthFrames, frame, null!));
    }

    public void EndGrowth(ComponentJobQueueData queue, EntityJob job)
    {
        foreach (var icon in icons)
            if (icon.Drop == job)
                icon.Reset();
    }

    protected override void OnWake()
    {
        icons = SceneObject.GetAllInChildren<TableItem>(withInactive: true);
        if (icons.Count == 0)
        {
            Log.Error($"No icons listed. You probably do not have any ItemTable objects inside or forgot to apply the prefab. ({SceneObject.Name})");
            Destroy();
            return;
        }
        foreach (var icon in icons)
        {
            (icon.Owner, icon.AutoScale, icon.IsClickable) = (this, !disableAutoScale, isClickable);
            icon.Reset();
        }
        if (Get<EntityView>()?.Entity is not { } entity)
        {
            Destroy();
            return;
        }
        Data = entity.GetData<ComponentJobQueueData>();
        if (Data == null)
        {
            Log.Error("Item Table Error! Entity does not have ComponentJobQueueData");
            Destroy();
            return;
        }
        if (UseGrowthAnimation && Data.GetCurrentJob() is { } job)
            BeginGrowth(Data, job);
        UpdateTable(Data);
    }

    protected override void OnEnable()
    {
        if (isSubscribed || Data == null)
            return;
        isSubscribed = true;
        Data.OnDropUpdate += UpdateTable;
        if (!UseGrowthAnimation)
            return;
        Data.OnProduceBegin += BeginGrowth;
        Data.OnProduceUpdate += UpdateGrowth;
        Data.OnProduceFinish += EndGrowth;
    }

    protected override void OnDisable()
    {
        AnimStop();
        if (!isSubscribed)
            return;
        isSubscribed = false;
        Data!.OnDropUpdate -= UpdateTable;
        Data.OnProduceBegin -= BeginGrowth;
        Data.OnProduceUpdate -= UpdateGrowth;
        Data.OnProduceFinish -= EndGrowth;
    }

    /// <summary>Shows one kind of production, drops or jobs. The other kind stays as it is.</summary>
    void UpdateIcons<T>(IReadOnlyList<T> list, Action<TableItem, T> apply) where T : EntityProduction
    {
        var left = list.ToDictionary(production => (EntityProduction)production, production => production.Count);
        foreach (var icon in icons)
            if (icon.Drop is { } shown && left.GetValueOrDefault(shown, shown is T ? 0 : shown.Count) is > 0 and var rest)
                left[shown] = rest - PartOf(shown);
            else
                icon.Reset();
        foreach (var production in list)
            for (; left[production] > 0 && icons.Find(icon => icon.Drop == null) is { } free; left[production] -= PartOf(production))
            {
                apply(free, production);
                free.Drop = production;
            }
    }

    double PartOf(EntityProduction production) => SplitDrop ? 1 : production.Count;
}
