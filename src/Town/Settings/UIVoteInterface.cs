namespace Tervik.Town.Settings;

/// <summary>Asks once a day, until the player has done it or was asked often enough, whether he would like to rate the game.</summary>
public sealed class UIVoteInterface : WindowBase, IHomeWindow
{
    const string Section = "vote";
    const int AskDelay = 5;

    [Designer] Button closeButton = null!;
    [Designer] Button reportButton = null!;
    [Designer] Button voteButton = null!;
    [Designer] Text hintText = null!;

    /// <summary>From this level on the player knows the game; on the level itself it takes some experience too.</summary>
    [Designer] int ShowAtLevel = 6;
    [Designer] int ShowAtExperience = 20;

    /// <summary>No limit below 1.</summary>
    [Designer] int maxShowCount = -1;

    static bool didVote, shownToday;
    static int showCount;

    static UIVoteInterface() => Statics.OnReset(() => (didVote, shownToday, showCount) = (false, false, 0));

    /// <summary>Runs when the player votes.</summary>
    public event Action? onClose;

    public static void Show(Action vote)
    {
        if (!QuestActions.IsCutsceneActive())
            GUIManager.GetWindow<UIVoteInterface>()?.LoadData(vote);
    }

    public void LoadData(Action vote)
    {
        if (!Open())
            return;
        onClose = vote;
        onClose += () => NativeTools.OpenURL(BundleDataBilling.StoreAppLink);
    }

    public bool IsVoteLevelReached() =>
        Player.Current.level > ShowAtLevel || Player.Current.level == ShowAtLevel && PlayerItems.Current.Experience.Count >= ShowAtExperience;

    /// <summary>Asks in a moment, if it is time to and there is a place to vote.</summary>
    public void ShowVoteInterface()
    {
        if (BundleDataBilling.StoreAppLink != "" && !didVote && !shownToday && IsVoteLevelReached())
            Delay.CallInQueueLate(() => Show(() => didVote = true), this, AskDelay, [], Delay.Priority.Normal);
    }

    public void Help() => UISettingsInterface.Help();

    public override void Initialize()
    {
        base.Initialize();
        PlayerData.SerializationSubscribeOwn<JsonObject>(Section, Serialize, Deserialize, false);
        closeButton.Clicked.Raised += Close;
        reportButton.Clicked.Raised += () =>
        {
            Help();
            Close();
        };
        voteButton.Clicked.Raised += Vote;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        reportButton.SceneObject.IsOn = UISettingsInterface.CanHelp;
        hintText.Value = Language.Get("rate_hint", CurrentBundle.PlatformName);
        shownToday = true;
        showCount++;
        UITutorialInterface.onTutorialOpen += MakeWay;
    }

    /// <summary>Whoever only leaves has not voted.</summary>
    protected override void OnClose()
    {
        UITutorialInterface.onTutorialOpen -= MakeWay;
        base.OnClose();
        onClose = null;
    }

    /// <summary>Nobody is asked while somebody else speaks to him.</summary>
    void MakeWay(UITutorialInterface speaker) => Close();

    void Vote()
    {
        var vote = onClose;
        Close();
        vote?.Invoke();
    }

    JsonObject Serialize(Player player)
    {
        if (!didVote && player.IsDateChangedNow)
            shownToday = false;
        var data = new JsonObject { ["s"] = shownToday };
        if (didVote || maxShowCount > 0 && showCount >= maxShowCount)
            data["v"] = "1";
        else
            data["cnt"] = showCount;
        return data;
    }

    void Deserialize(Player player, JsonObject? data)
    {
        PlayerItems.Current.ItemsUpdatedEvent -= WatchExperience;
        (showCount, shownToday, didVote) = (data.Get("cnt", 0), !player.IsDateChanged && data.Get("s", false), data?.ContainsKey("v") ?? false);
        if (!didVote && !IsVoteLevelReached())
            PlayerItems.Current.ItemsUpdatedEvent += WatchExperience;
    }

    void WatchExperience(int id, double count)
    {
        if (id != Item.ExperienceID)
            return;
        PlayerItems.Current.ItemsUpdatedEvent -= WatchExperience;
        ShowVoteInterface();
    }
}
