namespace Tervik.World.Advertising;

/// <summary>
/// Offers videos for a reward. Each place in the game names itself with a tag: some tags have a number of videos a day,
/// all others share a pool that refills in time.
/// </summary>
public sealed partial class AdsTervik : AdManager<VideoAdsWrapper>
{
    public delegate void SkipVideoHandler(ref bool isAllowed, string actionID);

    static readonly int[] customEventPoints = [1, 5, 10, 15, 20, 25, 30, 40, 50];

    /// <summary>Who waits for the video on the screen.</summary>
    static Action<bool>? lastRequest;
    static string lastAction = "";

    [Designer] List<AdTagSettings> tagSettings = [];

    Routine? stateChecker;

    static AdsTervik() => Statics.OnReset(() =>
    {
        (lastRequest, lastAction, lastShow, poolSize) = (null, "", 0, 0);
        (AllowSkipVideos, OnVideoShown, OnVideoReady, OnVideoError, OnTotalAdsWatched) = (null, null, null, null, null);
    });

    public static AdsTervik? instance => (AdsTervik?)First;

    /// <summary>Lets an offer count as watched without a video.</summary>
    public static event SkipVideoHandler? AllowSkipVideos;

    /// <summary>Whether a video was watched to the end, for which tag, and whose it was.</summary>
    public static event Action<bool, string, string>? OnVideoShown;
    public static event Action? OnVideoReady;
    public static event Action<string, string>? OnVideoError;

    /// <summary>The player has seen as many as one of some numbers.</summary>
    public static event Action<int>? OnTotalAdsWatched;

    public int totalViews { get; private set; }
    public bool videoLoaded => Best != null;

    /// <summary>Whether to offer a video. It may be the first step to have one.</summary>
    public static bool RewardVideoReady(string tag)
    {
        if (instance is not { IsPlayerReady: true } manager)
            return false;
        if (IsVideoSkipEnabled(tag))
            return true;
        if (!manager.HasQuota(tag))
            return false;
        if (manager.videoLoaded)
            return true;
        manager.LoadVideo();
        return false;
    }

    /// <param name="onComplete">Told whether the player has earned the reward.</param>
    public static void ShowRewardVideo(Action<bool>? onComplete, string actionID)
    {
        if (instance?.Best is not { } source)
        {
            onComplete?.Invoke(IsVideoSkipEnabled(actionID));
            return;
        }
        (lastAction, lastRequest) = (actionID, onComplete ?? (_ => { }));
        SoundManager.ForceMute(true);
        source.Show();
    }

    public static bool IsVideoSkipEnabled(string actionID)
    {
        var isAllowed = false;
        AllowSkipVideos?.Invoke(ref isAllowed, actionID);
        return isAllowed;
    }

    /// <summary>How many videos are left for a tag now.</summary>
    public static int GetLeftCount(string adTag) =>
        instance == null ? 0 : instance.SettingsOf(adTag)?.showsLeft ?? currentPoolSize;

    /// <summary>How many there are at most.</summary>
    public static int GetPoolSize(string adTag) =>
        instance == null ? 0 : instance.SettingsOf(adTag)?.showsPerDay ?? instance.PoolSize;

    public void LoadVideo()
    {
        if (Sources.Count > 0 && !videoLoaded && stateChecker is not { IsRunning: true })
            stateChecker = Run(AwaitVideo());
        LoadAds();
    }

    protected override void OnStart()
    {
        foreach (var tag in tagSettings)
            tag.Refill();
        currentPoolSize = PoolSize;
        PlayerData.SerializationSubscribeOwn<JsonObject>(SaveKey, Save, Load, callBeforeDeserialize: false);
        CreateSources((BundleManager.GetData<BundleDataAds>()?.VideoAdPlacements ?? []).Where(placement => placement.expectedCPM > 0));
        if (Statistics.isFirstWaveLog)
            foreach (var source in Sources)
                source.LaunchPadTest();
        LoadVideo();
    }

    protected override void OnDestroy()
    {
        if (instance == this)
            PlayerData.SerializationUnsubscribe(SaveKey);
    }

    protected override void Connect(VideoAdsWrapper source)
    {
        source.VideoShown = Watched;
        source.VideoError = (error, network) => OnVideoError?.Invoke(error, network);
    }

    protected override void OnLoaded(bool isOK)
    {
        if (videoLoaded)
            OnVideoReady?.Invoke();
        LoadVideo();
    }

    IEnumerator AwaitVideo()
    {
        yield return null;
        while (!videoLoaded)
            yield return Wait.Seconds(1);
        OnVideoReady?.Invoke();
    }

    /// <summary>A video has ended. One that was watched is reported again when the player closes it.</summary>
    void Watched(bool isOK, string network)
    {
        if (lastRequest is not { } request)
        {
            OnVideoError?.Invoke("double_call", network);
            Delay.Call(LoadVideo);
            return;
        }
        var tag = lastAction;
        (lastRequest, lastAction) = (null, "");
        if (isOK)
            Charge(tag);
        Delay.Call(() =>
        {
            SoundManager.ForceMute(false);
            request(isOK);
            OnVideoShown?.Invoke(isOK, tag, network);
            if (customEventPoints.Contains(++totalViews))
                OnTotalAdsWatched?.Invoke(totalViews);
            LoadVideo();
        });
    }

    bool HasQuota(string tag) => SettingsOf(tag) is { } settings ? settings.showsLeft > 0 : UnlimitedAds || currentPoolSize > 0;

    void Charge(string tag)
    {
        if (SettingsOf(tag) is { } settings)
            settings.Charge();
        else if (!UnlimitedAds)
            currentPoolSize--;
    }

    AdTagSettings? SettingsOf(string tag) => tagSettings.Find(settings => settings.tag == tag);
}
