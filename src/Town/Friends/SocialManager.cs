using System.Globalization;

namespace Tervik.Town.Friends;

/// <summary>
/// Connects the player with his social network: logs in, posts, and keeps the list of his friends. With a login the saved game goes by the
/// account's id. Only the own player's component does anything.
/// </summary>
public sealed partial class SocialManager : PlayerStored<SocialManager>
{
    public const string NameShort = "sm";
    public const string NameFull = "SocialManager";

    static readonly string?[] friendFilters = [null, "app_users", "app_non_users"];

    static ISocialNetwork? network;

    /// <summary>From the first load until the network is ready.</summary>
    static bool isFirstLoad;

    [Designer] bool preventPostingFriends;
    [Designer] bool preventPostingSelf;

    static SocialManager() => Statics.OnReset(() =>
    {
        friends.Clear();
        (network, isFirstLoad, player) = (null, false, null);
        (OnLogin, OnFriendsLoaded, OnCurrentPlayerLoaded) = (null, null, null);
    });

    /// <summary>Whether the login worked.</summary>
    public static event Action<bool>? OnLogin;
    public static event Action<SocialData>? OnCurrentPlayerLoaded;

    /// <summary>Without one nobody can log in.</summary>
    public static ISocialNetwork? Network
    {
        get => network;
        set
        {
            network = value;
            if (Current is { Player.Loaded: true })
                Init();
        }
    }

    /// <summary>The player's own account; null before the first login.</summary>
    public static SocialData? player { get; private set; }

    /// <summary>The player's id in the network; empty when unknown.</summary>
    public static string id => network?.UserId is { Length: > 0 } user ? user : player?.Id ?? "";

    public static bool socialLoggedIn => network is { IsLoggedIn: true };

    /// <summary>Starts the network, or goes on with one that has started already.</summary>
    public static void Init()
    {
        if (network is { IsInitialized: true })
            OnSocialInitComplete();
        else
            network?.Initialize(OnSocialInitComplete);
    }

    /// <param name="callback">Called when the player is logged in.</param>
    public static void SocialLogin(Action? callback)
    {
        Player.Current.Save(forced: false);
        network?.LogIn(["public_profile", "user_friends"], error =>
        {
            if (error != null)
                Log.Warning($"Social login error {error}");
            var isLoggedIn = error == null && socialLoggedIn;
            if (isLoggedIn)
                callback?.Invoke();
            OnLogin?.Invoke(isLoggedIn);
            ProfileLoader.Instance?.ReturnProfileInfo(isLoggedIn);
            if (!isLoggedIn)
                return;
            GetAccount();
            GetFriends();
        });
    }

    /// <summary>The friends and the own account stay known.</summary>
    public static void SocialLogout() => network?.LogOut();

    public static void SocialPostLevelUp(int level)
    {
        if (!socialLoggedIn || Current.preventPostingSelf)
            return;
        Player.Current.Save(forced: false);
        var reached = level.ToString(CultureInfo.InvariantCulture);
        network!.Post(new(ServerConfig.FormumURL, Language.Get("lvl_up_post_title", reached), "", Language.Get("lvl_up_post", reached), ServerConfig.BannerURL), null, LogResult);
    }

    /// <summary>Asks a friend to come back to the game.</summary>
    public static void SocialPostFriendReminder(string userId)
    {
        if (!Current.preventPostingFriends)
            PostTo(userId, "friendRemindName", "friendRemindCaption", "friendRemindDescription");
    }

    /// <summary>Leaves a post for a friend, of which the texts have these tags.</summary>
    public static void PostTo(string userId, string title, string caption, string description)
    {
        if (socialLoggedIn)
            network!.Post(new(ServerConfig.FormumURL, Language.Get(title), Language.Get(caption), Language.Get(description), ServerConfig.BannerURL), userId, LogResult);
    }

    /// <summary>A post that failed may only have lacked the right to be made.</summary>
    public static void ShareResultCall(string? error)
    {
        LogResult(error);
        if (error != null)
            network?.AllowPosts(["publish_actions"], isAllowed =>
            {
                if (isAllowed)
                    SocialPostLevelUp(Player.Current.level);
            });
    }

    /// <summary>Asks others for help in the game. A stranger logs in first.</summary>
    public static void AppRequest()
    {
        Player.Current.Save(forced: false);
        if (socialLoggedIn)
            network!.SendRequest(new("social_help".Localize()));
        else
            SocialLogin(null);
    }

    /// <summary>Lets the player choose whom to invite; all that he likes when the most is 0.</summary>
    public static void FriendSelector(string title, string message, int max, FriendSelectionType selectionType) =>
        network?.SendRequest(new(message, title, "{}", friendFilters[(int)selectionType], max >= 1 ? max : null));

    public static void OpenGroupSocialApp() => ServerConfig.OpenForum();

    protected override void OnWake()
    {
        if (!Player.IsCurrent())
        {
            SceneObject.IsOn = false;
            return;
        }
        FriendsNetwork.Current = this;
        UISettingsInterface.Account = new OnlineAccount();
        Player.GetSocialID = _ => id;
        CurrentBundle.InfoCollector += AddAccount;
        Player.OnAfterLoaded += OnAfterLoaded;
        App.Paused += OnPause;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        CurrentBundle.InfoCollector -= AddAccount;
        Player.OnAfterLoaded -= OnAfterLoaded;
        App.Paused -= OnPause;
    }

    void OnAfterLoaded(Player loaded, bool firstLoad)
    {
        if (loaded.IsCurrent())
            AddBot();
        if (loaded.IsCurrent() && firstLoad)
        {
            isFirstLoad = true;
            Init();
        }
        else if (friends.Find(friend => friend.Id == loaded.UserId) is { } host)
            host.Level = loaded.level;
    }

    static void OnSocialInitComplete()
    {
        if (isFirstLoad)
            GetFriends();
        isFirstLoad = false;
        network!.ActivateApp();
        network.FetchAppLink(link => Log.Info($"The player came from {link ?? "nowhere"}."));
    }

    static void OnPause(bool isPaused)
    {
        if (isPaused)
            return;
        if (network is { IsInitialized: true })
            network.ActivateApp();
        else
            Init();
    }

    static void GetAccount() =>
        network!.Get("/me?fields=id,birthday,name,gender", answer =>
        {
            player = new(JSONHelper.Parse(answer) as JsonObject);
            OnCurrentPlayerLoaded?.Invoke(player);
            Player.Current.Save(forced: false);
        }, LogResult);

    static void AddAccount(ref string info) => info += $"\r\nSocial ID: {(id == "" ? "n/c" : id)}";

    static void LogResult(string? error)
    {
        if (error != null)
            Log.Info($"The social network answered: {error}");
    }
}

/// <summary>Whom the player can invite.</summary>
public enum FriendSelectionType { ALL, PLAYERS, NON_PLAYERS }
