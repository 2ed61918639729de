namespace Tervik.World.Advertising;

/// <summary>What the managers of all kinds of advertisements have in common: their sources, which they keep loaded.</summary>
public abstract class AdManager<TSource> : Component where TSource : AdBase
{
    const float RetryDelay = 45;

    static AdManager<TSource>? first;

    readonly List<TSource> sources = [];

    Routine? waitAndLoad;

    static AdManager() => Statics.OnReset(() => first = null);

    /// <summary>The manager of this kind; a later one gives way to it.</summary>
    protected static AdManager<TSource>? First => first.OrNull();

    /// <summary>No advertisements below this level of the player.</summary>
    [Designer] protected int minLevel { get; private set; }

    /// <summary>In the order of their places.</summary>
    public IReadOnlyList<TSource> Sources => sources;

    /// <summary>The best of those that have something to show; of equals, the last.</summary>
    protected TSource? Best => sources.Where(source => source.IsReady).Reverse().MaxBy(source => source.ShowSequencer);

    /// <summary>Whether the player is far enough and in his own town.</summary>
    protected bool IsPlayerReady => Player.Current is { } player && Player.Active == player && player.level >= minLevel;

    /// <summary>Has whatever is empty load, one after the other; or looks again later, when all are at it.</summary>
    public virtual void LoadAds()
    {
        var empty = sources.FindAll(source => !source.IsReady);
        if (empty.Count == 0)
            return;
        var idle = empty.FindAll(source => !source.IsLoading);
        idle.ForEach(source => source.EnqueueLoad());
        if (idle.Count == 0 && waitAndLoad is not { IsRunning: true })
            waitAndLoad = this.CallTimeout(LoadAds, RetryDelay);
    }

    protected override void OnWake()
    {
        if (First == null)
            first = this;
        else
            Destroy();
    }

    protected void CreateSources(IEnumerable<AdPlacementData> placements)
    {
        foreach (var placement in placements)
        {
            if (placement.wrapperType?.Type is not { } type || !typeof(TSource).IsAssignableFrom(type))
                continue;
            var source = (TSource)SceneObject.Add(type);
            sources.Add(source);
            source.Loaded = OnLoaded;
            Connect(source);
            source.Init(placement);
        }
    }

    /// <summary>Listens to a new source.</summary>
    protected abstract void Connect(TSource source);

    protected abstract void OnLoaded(bool isOK);
}
