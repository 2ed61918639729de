namespace Tervik.SDK.BannerRouter;

/// <summary>Knows the maker's other games: fetches the news of them and their pictures, and says which one's turn it is.</summary>
public sealed class BannerRouter : Component
{
    const string Key = "marlo2";
    const float ConfigPause = 10, PicturePause = 0.5f, StartPause = 1;
    const int Attempts = 4, SmallestPicture = 100, LargestSide = 4096;

    /// <summary>Chance skips at most this part of all weights, so that what was just shown rarely comes again.</summary>
    const float Reach = 0.75f;

    static LoadedPromo? _curBanner;

    readonly List<GamePromo> _games = [];

    /// <summary>Pictures are fetched from the level before this one on.</summary>
    [Designer] int level = 5;

    /// <summary>Where the pictures lie; {0} is the name of one.</summary>
    string _baseImageURL = ServerConfig.ContentURL + "images/{0}.jpg";

    Routine? config, loadingPictures;

    static BannerRouter() => Statics.OnReset(() => (Instance, Initialized, OnInitialized, _curBanner) = (null, false, null, null));

    /// <summary>There is something to show.</summary>
    public static event Action? OnInitialized;

    public static BannerRouter? Instance { get; private set; }
    public static bool Initialized { get; private set; }

    /// <summary>What the player gets for another game that he installs.</summary>
    [Designer] public Item[] InstallRewards { get; private set; } = [];

    bool IsOldEnough => Player.Current is { } player && player.level >= level - 1;

    /// <summary>The next game's next picture; both null when there is none.</summary>
    public static void GetRandom(bool isIcon, out GamePromo? game, out LoadedPromo? promo)
    {
        var ready = Instance?._games.FindAll(game => game.PromoReady(isIcon)) ?? [];
        game = Choose([.. ready.OrderBy(game => game.MinShownTime(isIcon)).ThenBy(game => game.Percent)]);
        promo = game?.RandomPromo(isIcon);
    }

    public static void GetRandomBanner(out GamePromo? game, out LoadedPromo? promo)
    {
        _curBanner?.UnTexture();
        GetRandom(isIcon: false, out game, out promo);
        _curBanner = promo;
    }

    public static void GetRandomIcon(out GamePromo? game, out LoadedPromo? promo) => GetRandom(isIcon: true, out game, out promo);

    /// <summary>Begins the game if it is there, else leads to its page. Whoever goes there for the first time may earn the reward.</summary>
    public static void Click(GamePromo? game, LoadedPromo? promo)
    {
        if (game == null)
            return;
        if (game is { Rewarded: false, Installed: false, Clicked: false })
        {
            game.Clicked = true;
            Instance?.Serialize();
            Statistics.SetEvent(StatEvent.BANNER_STORE, promo?.Name);
        }
        ExternalAppTools.OpenAppOrLink(game.Bundle, game.StoreLink);
    }

    public GamePromo? GetGame(int id, bool create)
    {
        var game = _games.Find(game => game.GameID == id);
        if (game == null && create)
            _games.Add(game = new(id));
        return game;
    }

    /// <summary>Fetches the news, however often that takes.</summary>
    public void LoadConfig()
    {
        if (ServerConfig.ContentURL != "" && config is not { IsRunning: true })
            config = Run(FetchConfig());
    }

    /// <summary>Fetches the pictures that are missing, after whoever does so already.</summary>
    public void LoadBanners() => loadingPictures = Run(FetchPictures(loadingPictures));

    public void CheckRewards() => Run(BannerReward.Check(_games, InstallRewards));

    public void Serialize()
    {
        Note();
        Preferences.Flush();
    }

    public void Deserialize()
    {
        if (JSONHelper.Parse(Preferences.GetText(Key)) is JsonObject saved)
            Deserialize(saved);
    }

    /// <summary>Takes over news. What they don't mention stays.</summary>
    public void Deserialize(JsonObject news)
    {
        if (news.Get<JsonArray>("data") is not { } games)
            return;
        _baseImageURL = news.Get("store", _baseImageURL);
        foreach (var data in games.OfType<JsonObject>().Where(data => data.ContainsKey("game_id")))
            GetGame(data.Get("game_id", 0), create: true)!.Deserialize(data);
    }

    /// <summary>Has the list written together with whatever is saved next.</summary>
    internal void Note() =>
        Preferences.Set(Key, JSONHelper.ToText(new JsonObject { ["data"] = new JsonArray([.. Enumerable.Reverse(_games).Select(game => game.Serialize())]), ["store"] = _baseImageURL }));

    protected override void OnWake()
    {
        Instance = this;
        Player.OnLevelUp += OnLevelUp;
        App.Paused += OnPause;
    }

    protected override void OnStart()
    {
        Deserialize();
        LoadConfig();
        CheckRewards();
    }

    protected override void OnDestroy()
    {
        Player.OnLevelUp -= OnLevelUp;
        App.Paused -= OnPause;
    }

    void OnPause(bool isPaused)
    {
        if (isPaused)
            return;
        LoadConfig();
        CheckRewards();
    }

    void OnLevelUp(Player player)
    {
        if (!IsOldEnough)
            return;
        Player.OnLevelUp -= OnLevelUp;
        LoadBanners();
    }

    static GamePromo? Choose(List<GamePromo> games)
    {
        var target = games.Sum(game => (float)game.Percent) * Chance.Value * Reach;
        return games.Find(game => (target -= game.Percent) < 0) ?? games.LastOrDefault();
    }

    IEnumerator FetchConfig()
    {
        yield return Wait.Seconds(StartPause);
        while (true)
        {
            var asking = Http.Get($"{ServerConfig.ContentURL}{CurrentBundle.platform}/{CurrentBundle.identifier}/art.json");
            yield return asking;
            if (asking.Result.IsOk && JSONHelper.Parse(asking.Result.Text) is JsonObject news)
            {
                Deserialize(news);
                Serialize();
                if (IsOldEnough)
                    LoadBanners();
                yield break;
            }
            if (Statistics.isFirstWaveLog)
                Log.Error($"The news of other games can't be read: {asking.Result.Error}");
            yield return Wait.Seconds(ConfigPause);
        }
    }

    IEnumerator FetchPictures(Routine? before)
    {
        if (before != null)
            yield return before;
        yield return Wait.Seconds(StartPause);
        foreach (var game in Enumerable.Reverse(_games).ToList())
        {
            var missing = game.NotLoadedPromos().ToList();
            if (missing.Count == 0)
                Initialize();
            foreach (var promo in missing)
                yield return FetchPicture(promo);
        }
        GCF.Collect();
    }

    IEnumerator FetchPicture(LoadedPromo promo)
    {
        for (var attempt = 0; attempt < Attempts && !promo.IsLoaded; attempt++)
        {
            var asking = Http.Get(_baseImageURL.Replace("{0}", Uri.EscapeDataString(promo.Name)));
            yield return asking;
            if (asking.Result is { IsOk: true, Body: { Length: >= SmallestPicture } file })
            {
                var decoding = Task.Run(() => PictureFile.Read(file, LargestSide));
                yield return decoding;
                yield return promo.Save(decoding.Result);
                if (decoding.Result != null)
                {
                    Initialize();
                    yield break;
                }
            }
            yield return Wait.Seconds(2 * PicturePause);
        }
    }

    static void Initialize()
    {
        if (Initialized)
            return;
        Initialized = true;
        OnInitialized?.Invoke();
    }
}
