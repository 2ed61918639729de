namespace Tervik.Town.Friends;

/// <summary>Leads the player to the towns of his friends and home again. The own town waits meanwhile as it was.</summary>
public sealed class Players : Component
{
    static readonly List<Player> playersToUnload = [];

    /// <summary>The friend whose town is shown or on its way; null at home.</summary>
    static Player? host;
    static bool isLoading;

    /// <summary>The way to another town or home. Whoever turns round while that town still appears is on a new one.</summary>
    static Routine? trip;

    static Players() => Statics.OnReset(() =>
    {
        playersToUnload.Clear();
        (Instance, host, isLoading, trip, OnLoadFailed) = (null!, null, false, null, null);
    });

    /// <summary>The player with this id has no town that could be shown.</summary>
    public static event Action<string>? OnLoadFailed;

    public static Players Instance { get; private set; } = null!;

    public static Player ActiveOrLoading => host ?? Player.Current;

    /// <summary>Whether the player has set out for this friend and isn't there yet.</summary>
    internal static bool IsOnTheWayTo(IFriend friend) => isLoading && host?.UserId == friend.Id;

    /// <summary>Visits a friend. The player stays where he is until that town has come.</summary>
    public static void LoadFriend(string id, string? name)
    {
        if (isLoading)
            return;
        if (ProfilePreview.IsOn)
        {
            SoaringText.Show(Language.Get("preview_first"), 2);
            return;
        }
        LeaveWithNextLoad();
        host = Player.Create();
        host.SceneObject.Name = name ?? id;
        Instance.StartCoroutine(Load(PlayerNetworkUtilities.LoadWebProfile(host, id, loadDefaultOnError: false)), ref trip);
    }

    /// <param name="check">Does nothing for somebody who is at home or on his way.</param>
    public static void ReturnHome(bool check)
    {
        if (check && (isLoading || host == null))
            return;
        Player.Current.Save(forced: true);
        LeaveWithNextLoad();
        host = null;
        Player.Current.SetEnabled(true);
        Instance.StartCoroutine(Load(Player.Current.Load()), ref trip);
    }

    protected override void OnWake()
    {
        Instance = this;
        OnLoadFailed += ShowLoadErrorMessage;
        ShopButton.HomeRequested += GoHome;
        GUIManager.OnReturn += GoHome;
        WindowBase.CanOpenGlobal += MayOpen;
    }

    protected override void OnDestroy()
    {
        OnLoadFailed -= ShowLoadErrorMessage;
        ShopButton.HomeRequested -= GoHome;
        GUIManager.OnReturn -= GoHome;
        WindowBase.CanOpenGlobal -= MayOpen;
    }

    /// <summary>The own town is not saved during a visit, and on the way home what is left of it lasts until its saved game has been read.</summary>
    static bool MayOpen(WindowBase window) =>
        window is not IHomeWindow || Player.Active.IsCurrent() && Player.Current.LoadingPhase != Player.LoadPhase.BeforeLoad;

    static void GoHome() => ReturnHome(check: true);

    static void GoHome(bool wasWindowOpened)
    {
        if (!wasWindowOpened)
            GoHome();
    }

    static void LeaveWithNextLoad()
    {
        playersToUnload.Add(ActiveOrLoading);
        Player.OnBeforeLoad -= Unload;
        Player.OnBeforeLoad += Unload;
    }

    static void Unload(Player next, bool isFirst)
    {
        Player.OnBeforeLoad -= Unload;
        // One of those that were closed for the trip may have opened the next.
        foreach (var window in WindowBase.Opened.FindAll(window => !MayOpen(window)))
            window.Close(forced: true);
        foreach (var left in playersToUnload.Where(left => left.IsAlive()))
        {
            left.SetEnabled(false);
            if (!left.IsCurrent())
                left.SceneObject.Destroy();
        }
        playersToUnload.Clear();
        GCF.CollectLate(1);
    }

    static IEnumerator Load(Routine? loading)
    {
        isLoading = PlayerEntities.IsArriving = true;
        yield return loading;
        isLoading = false;
        if (ActiveOrLoading.Loaded)
        {
            yield return Wait.Until(static () => !PlayerEntities.Loading);
            PlayerEntities.IsArriving = false;
            yield break;
        }
        PlayerEntities.IsArriving = false;
        OnLoadFailed?.Invoke(ActiveOrLoading.UserId);
        if (host == null)
            yield break;
        if (Player.Active.IsCurrent())
            StayAtHome();
        else
            ReturnHome(check: true);
    }

    /// <summary>The own town was never left, so there is nothing to load.</summary>
    static void StayAtHome()
    {
        Player.OnBeforeLoad -= Unload;
        playersToUnload.Clear();
        host!.SceneObject.Destroy();
        host = null;
    }

    static void ShowLoadErrorMessage(string userId)
    {
        if (SocialManager.IsBot(userId) || userId == Player.Current.UserId)
            Messages.ShowDialog("Error".Localize(), null, "frienderror".Localize(), "ok".Localize());
        else if (!SocialManager.socialLoggedIn)
            Messages.ShowDialog("Error".Localize(), null, "friend_missing".Localize(), "ok".Localize());
        else
            Messages.ShowDialog("Error".Localize(), answer =>
            {
                if (answer == 0)
                    SocialManager.SocialPostFriendReminder(userId);
            }, "friend_missing".Localize(), "friend_remind".Localize());
    }
}
