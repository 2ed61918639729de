/*
 * Runs a cycle of banners over the sources made from the bundle's placements. Each load report
 * asks for further loading and tries ShowBanner, which has the best source shown once the pause is
 * over. The source answers through Shown, which sets nextShow and plans Hide; hiding makes the
 * source report through Hidden, which queues ShowBanner for nextShow. A loaded player or a new
 * level also calls ShowBanner, so a banner refused for want of a player or a level gets another
 * chance.
 */
namespace Tervik.World.Advertising;

/// <summary>Shows a banner for a while, takes it away and after a pause shows the next.</summary>
public sealed class BannersTervik : AdManager<BannersWrapper>
{
    /// <summary>The time of the game clock before which none is shown.</summary>
    static Moment nextShow;

    [Designer] bool disabled;

    /// <summary>Seconds.</summary>
    [Designer] int showTime = 120;
    [Designer] int cooldownTime = 10;
    [Designer] Color backgroundColor = Color.Clear;
    [Designer] List<FilteredAdSettings> filteredSettings = [];

    static BannersTervik() => Statics.OnReset(() => (nextShow, OnShown, OnHidden, onReady) = (0, null, null, null));

    public static BannersTervik? instance => (BannersTervik?)First;

    /// <summary>Raised with the height of the banner.</summary>
    public static event Action<float>? OnShown;
    public static event Action? OnHidden;
    public static event Action? onReady;

    public static Color BackgroundColor => instance?.backgroundColor ?? Color.Clear;

    /// <summary>
    /// The first filter that fits decides alone: its false allows banners even where the
    /// component's own field is true.
    /// </summary>
    public bool Disabled => filteredSettings.Find(settings => settings.isApplicable)?.disabled ?? disabled;

    /// <summary>Shows a banner, or will when the pause is over.</summary>
    public void ShowBanner()
    {
        if (Sources.Count == 0 || Disabled || Player.Current == null || Player.Current.level < minLevel)
            return;
        if (Clocks.time < nextShow)
            AwaitNext();
        else
            Best?.Show();
    }

    public void Hide()
    {
        foreach (var source in Sources)
            source.Hide();
        LoadAds();
    }

    public override void LoadAds()
    {
        if (Sources.Count == 0 || Disabled)
            return;
        if (Sources.All(source => source.IsReady))
            ShowBanner();
        else
            base.LoadAds();
    }

    protected override void OnStart()
    {
        if (BundleManager.GetData<BundleDataAds>() is not { BannerAdPlacements: { Length: > 0 } placements })
            return;
        CreateSources(placements);
        LoadAds();
        // Reached only when there are placements. OnDestroy may still remove both handlers, since
        // removing one that was never added does nothing.
        Player.OnAfterLoaded += OnPlayerLoaded;
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void OnDestroy()
    {
        Player.OnAfterLoaded -= OnPlayerLoaded;
        Player.OnLevelUp -= OnLevelUp;
    }

    protected override void Connect(BannersWrapper source) => (source.BannerShown, source.BannerHidden) = (Shown, Hidden);

    protected override void OnLoaded(bool isOK)
    {
        if (isOK)
            onReady?.Invoke();
        LoadAds();
        ShowBanner();
    }

    void Shown(float size)
    {
        // The pause counts from the planned end of the show: with the defaults, a banner shown at
        // 1000 is hidden at 1120 and the next may come from 1130.
        nextShow = Clocks.time + cooldownTime + showTime;
        Delay.Call(() => OnShown?.Invoke(size));
        Delay.CallIn(Hide, showTime);
    }

    void Hidden()
    {
        OnHidden?.Invoke();
        AwaitNext();
    }

    void AwaitNext() => Delay.CallInQueueAt(ShowBanner, this, nextShow, null, Delay.Priority.Normal);

    void OnPlayerLoaded(Player player, bool firstLoad) => ShowBanner();

    void OnLevelUp(Player player) => ShowBanner();

    public sealed class FilteredAdSettings : AdSegment
    {
        [Designer] public bool disabled { get; private set; }
    }
}
