namespace Tervik.World.Advertising;

/// <summary>Shows an advertisement over the whole screen when the player has closed certain windows, but not often.</summary>
public sealed class InterstitialsTervik : AdManager<InterstitialsWrapper>
{
    const string SaveKey = "interad", NextKey = "next", ForceKey = "force";

    /// <summary>The time of the game clock before which none is shown.</summary>
    static Moment nextShow;

    /// <summary>Whether they are shown whatever the settings say.</summary>
    static bool forceEnabled;
    static string lastWindow = "";

    [Designer] List<TypeSerialized> trackedWindows = [];
    [Designer] bool disabled;

    /// <summary>Seconds after one was shown.</summary>
    [Designer] int cooldownTime = 7200;

    /// <summary>Seconds for a new player.</summary>
    [Designer] int initialCooldown = 1800;

    /// <summary>Seconds for whoever comes back after the time.</summary>
    [Designer] int onLoadCooldown = 180;
    [Designer] List<FilteredAdSettings> filteredSettings = [];

    static InterstitialsTervik() => Statics.OnReset(() =>
    {
        (nextShow, forceEnabled, lastWindow) = (0, false, "");
        (OnInterShown, OnInterReady) = (null, null);
    });

    public static InterstitialsTervik? instance => (InterstitialsTervik?)First;

    /// <summary>Whether one was seen, after which window, and whose it was.</summary>
    public static event Action<bool, string, string>? OnInterShown;
    public static event Action? OnInterReady;

    /// <summary>Setting it to false shows them whatever the settings say.</summary>
    public static bool Disabled
    {
        get => !forceEnabled && instance != null
            && (instance.filteredSettings.Find(settings => settings.isApplicable)?.disabled ?? instance.disabled);
        set => forceEnabled = !value;
    }

    /// <summary>Whether the player may be shown one now, if there is any.</summary>
    public static bool IsInterstitialAdReady() =>
        instance is { IsPlayerReady: true } && !Disabled && Clocks.time >= nextShow;

    public static void ShowInterstitial(string windowName)
    {
        if (instance is not { Sources.Count: > 0 } manager)
            return;
        lastWindow = windowName;
        manager.Best?.Show();
    }

    protected override void OnStart()
    {
        PlayerData.SerializationSubscribeOwn<JsonObject>(SaveKey, Save, Load, callBeforeDeserialize: false);
        if (BundleManager.GetData<BundleDataAds>() is not { InterstitialAdPlacements: { Length: > 0 } placements })
            return;
        CreateSources(placements);
        GUIManager.OnWindowClosed += OnWindowClosed;
        LoadAds();
    }

    protected override void OnDestroy()
    {
        GUIManager.OnWindowClosed -= OnWindowClosed;
        if (instance == this)
            PlayerData.SerializationUnsubscribe(SaveKey);
    }

    protected override void Connect(InterstitialsWrapper source) => source.InterShown = Shown;

    protected override void OnLoaded(bool isOK)
    {
        if (isOK)
            OnInterReady?.Invoke();
        LoadAds();
    }

    void OnWindowClosed(WindowBase window)
    {
        var type = window.GetType();
        if (IsInterstitialAdReady() && trackedWindows.Exists(tracked => tracked.Type == type))
            ShowInterstitial(type.Name);
    }

    void Shown(bool isOK, string network)
    {
        if (isOK)
            nextShow = Clocks.time + cooldownTime;
        Delay.Call(() =>
        {
            OnInterShown?.Invoke(isOK, lastWindow, network);
            lastWindow = "";
            LoadAds();
        });
    }

    static JsonObject? Save(Player player)
    {
        var data = new JsonObject { [NextKey] = (long)nextShow };
        if (forceEnabled)
            data[ForceKey] = "1";
        return data;
    }

    void Load(Player player, JsonObject? data)
    {
        nextShow = Moment.Saved(data.Get(NextKey, Clocks.time + initialCooldown));
        forceEnabled = data?.ContainsKey(ForceKey) ?? false;
        if (Clocks.time >= nextShow)
            nextShow = Clocks.time + onLoadCooldown;
    }

    public sealed class FilteredAdSettings : AdSegment
    {
        [Designer] public bool disabled { get; private set; }
    }
}
