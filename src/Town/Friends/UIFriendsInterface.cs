namespace Tervik.Town.Friends;

/// <summary>The player's friends, whom he can visit.</summary>
public sealed class UIFriendsInterface : WindowBase
{
    [Designer] Button closeButton = null!;

    /// <summary>Logs in, or invites more friends. Its looks are those for strangers and for members.</summary>
    [Designer] Button facebookButton = null!;
    [Designer] ModeSwitcher facebookButtonMode = null!;

    /// <summary>Its rows are <see cref="FriendsIcon"/>s.</summary>
    [Designer] PooledScrollPanel friendsList = null!;

    /// <summary>Shown instead of an empty list.</summary>
    [Designer] SceneObject nobody = null!;

    /// <summary>In the place of the button when there is no network.</summary>
    [Designer] SceneObject neighboursOnly = null!;

    /// <summary>Seconds after which a friend's profile is looked for again.</summary>
    [Designer] long ProfileLoadCooldown = 86400;

    Routine? checkProfiles;

    public static void Show() => GUIManager.OpenWindow<UIFriendsInterface>();

    public void Init()
    {
        if (!IsOpened)
            return;
        facebookButton.SceneObject.IsOn = FriendsNetwork.Current is { CanLogIn: true };
        neighboursOnly.IsOn = !facebookButton.SceneObject.IsOn;
        facebookButtonMode.Mode = FriendsNetwork.IsLoggedIn ? 1 : 0;
        IFriend[] friends = [.. FriendsNetwork.Current?.Friends ?? []];
        friendsList.Set(friends, true);
        nobody.IsOn = friends.Length == 0;
        this.StartCoroutine(CheckProfiles(friends), ref checkProfiles);
    }

    public override void Initialize()
    {
        base.Initialize();
        closeButton.Clicked.Raised += Close;
        facebookButton.Clicked.Raised += LogInOrInvite;
    }

    protected override bool TryOpen() => SoaringText.RequireLevel(Player.FBLevel);

    protected override void OnOpen()
    {
        base.OnOpen();
        Player.OnActiveChanged += OnActiveChanged;
        Players.OnLoadFailed += OnLoadFailed;
        FriendsNetwork.Current?.OnFriendsLoaded += Init;
        Init();
    }

    protected override void OnClose()
    {
        Player.OnActiveChanged -= OnActiveChanged;
        Players.OnLoadFailed -= OnLoadFailed;
        FriendsNetwork.Current?.OnFriendsLoaded -= Init;
        base.OnClose();
    }

    void OnActiveChanged(Player player) => Close();

    void OnLoadFailed(string userId) => RowOf(userId)?.RefreshStatus();

    void LogInOrInvite()
    {
        if (FriendsNetwork.Current is not { } network)
            return;
        if (!network.IsLoggedIn)
        {
            network.LogIn(Init);
            return;
        }
        network.Invite();
        network.ReloadFriends();
    }

    IEnumerator CheckProfiles(IFriend[] friends)
    {
        foreach (var friend in friends)
        {
            if (friend.LastLoadTime + ProfileLoadCooldown < Clocks.time)
            {
                var isAnswered = false;
                FriendsNetwork.Current!.CheckProfile(friend, isFound =>
                {
                    isAnswered = true;
                    // Less than 0 is a friend whose town will be fetched anyway.
                    if (isFound && friend.LastLoadTime >= 0)
                        friend.LastLoadTime = Clocks.time;
                });
                yield return Wait.Until(() => isAnswered);
            }
            RowOf(friend.Id)?.RefreshStatus();
            yield return null;
        }
    }

    FriendsIcon? RowOf(string userId) => (FriendsIcon?)friendsList.Find<IFriend>(friend => friend.Id == userId, false);
}
