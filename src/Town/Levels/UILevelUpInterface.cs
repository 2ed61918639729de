/*
 * Takes each level-up from the player's event to a closed window. OnLevelUp waits for the
 * experience bar's animation, puts the level into a queue and has Delay.Queue call ShowNext, which
 * opens the window through Show. OnOpen settles the range of levels and fills the lists from it;
 * OnClose shares, lets the rewards take effect, forgets the range and asks for the next waiting
 * level. The range lives in fields, so it must be set before Open and last until the sharing is
 * done.
 */
using System.Globalization;

namespace Tervik.Town.Levels;

/// <summary>Congratulates the player on a new level and shows what it brings. The gifts fly to their counters when he closes it.</summary>
public sealed partial class UILevelUpInterface : WindowBase
{
    static readonly List<Delay.Condition> whenFree = [new QueueConditionMap(), new QueueConditionWindows()];

    [Designer] Button takeButton = null!;
    [Designer] Button fbButton = null!;

    /// <summary>Has the two boxes, and is shown to those who are logged in.</summary>
    [Designer] SceneObject sharePanel = null!;
    [Designer] CheckBoxButton checkBoxFB = null!;
    [Designer] CheckBoxButton checkBoxInstagram = null!;
    [Designer] GUIList newItemPanel = null!;
    [Designer] Text levelText = null!;
    [Designer] Text levelMessageText = null!;
    [Designer] GUIList rewardItems = null!;
    [Designer] MobPrefabPool? characterParent;
    [Designer] Text? dialogueText;
    [Designer] CharacterDialogue dialogueDefault = new();
    [Designer] LeveledCharacterDialogue[] dialoguesBylevel = [];

    /// <summary>Pictures for the story, of which chance takes one.</summary>
    [Designer] Texture[] storiesBG = [];

    /// <summary>Levels whose feast is still to come, since each has its own.</summary>
    readonly Queue<int> reached = [];

    /// <summary>
    /// Below 1 means not given. OnOpen then puts real levels in, and OnClose sets both back to -1
    /// so that the next opening doesn't inherit them.
    /// </summary>
    int fromLevel = -1, toLevel = -1;

    public static void Show() => Show(-1, -1);

    public static void Show(int level) => Show(-1, level);

    /// <summary>Shows what the levels from one to another have brought; of the player's own level without any.</summary>
    public static void Show(int fromLevel, int toLevel)
    {
        if (GUIManager.GetWindow<UILevelUpInterface>() is not { } window)
            return;
        (window.fromLevel, window.toLevel) = (fromLevel, toLevel);
        window.Open();
    }

    /// <summary>Opens the window when the experience bar has shown the new level and the screen is free.</summary>
    public void OpenLevelUpWindow(int level)
    {
        // Each call adds a handler of its own that keeps its level. If levels 5 and 6 come before
        // the bar's animation, both handlers answer the same event and queue 5, then 6.
        Player.OnLevelUpAnimation += OnShown;

        void OnShown(Player player, int shownLevel)
        {
            Player.OnLevelUpAnimation -= OnShown;
            reached.Enqueue(level);
            ShowNextWhenFree();
        }
    }

    public void AdjustFacebookButton()
    {
        var isOpen = FriendsNetwork.Current is { CanLogIn: true } && Player.FBAvailible;
        fbButton.SceneObject.IsOn = isOpen && !FriendsNetwork.IsLoggedIn;
        // Login button and share panel exclude each other, and with no usable network both are
        // off. The boxes follow the panel, so while nobody is logged in they are set inactive, and
        // ShareWithFriend returns early.
        sharePanel.IsOn = checkBoxFB.Active = checkBoxInstagram.Active = isOpen && FriendsNetwork.IsLoggedIn;
    }

    public CharacterDialogue GetDialogueForLevel(int level) =>
        Array.Find(dialoguesBylevel, dialogue => dialogue.Level == level) ?? dialogueDefault;

    public void ShareWithFriend()
    {
        if (!checkBoxFB.Active && !checkBoxInstagram.Active)
            return;
        if (storiesBG.Length > 0 && ShareManager.SaveTexture("stories", storiesBG[Chance.Range(0, storiesBG.Length)]) is { } picture)
            Stories.Share(picture, checkBoxFB.Active, checkBoxInstagram.Active);
        // Doesn't depend on a picture: with no backgrounds, or one that couldn't be saved,
        // PostLevelUp is still called.
        if (checkBoxFB.Active)
            FriendsNetwork.Current?.PostLevelUp(toLevel);
    }

    public override void Initialize()
    {
        base.Initialize();
        takeButton.Clicked.Raised += Close;
        fbButton.Clicked.Raised += LogIn;
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void OnDestroy() => Player.OnLevelUp -= OnLevelUp;

    protected override void OnEnable() => GameCamera.Allow(this, GameCamera.Restrictions.None, [SceneObject]);

    protected override void OnDisable()
    {
        base.OnDisable();
        GameCamera.Disallow(this);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // toLevel comes first because fromLevel falls back on it. Show(3) arrives as -1 and 3 and
        // becomes 3 to 3; Show() at level 7 becomes 7 to 7.
        toLevel = toLevel < 1 ? Player.Current.level : toLevel;
        fromLevel = fromLevel < 1 ? toLevel : fromLevel;
        AudioController.Play("levelup", 1);
        AdjustFacebookButton();
        ShowRewards();
        ShowNews(NewsReport.CreateReport(toLevel));
        var dialogue = GetDialogueForLevel(toLevel);
        dialogueText?.Value = dialogue.Dialogue.Text ?? "";
        characterParent?.Init(dialogue.Prefab?.prefab?.Root);
        var level = toLevel.ToString(CultureInfo.InvariantCulture);
        (levelText.Value, levelMessageText.Value) = (level, Language.Get("new_level", level));
    }

    protected override void OnClose()
    {
        base.OnClose();
        ShareWithFriend();
        newItemPanel.Clear();
        PlayerExperience.ApplyRewardEffects(rewardItems.SceneObject);
        UIExpSlider.Refresh();
        (fromLevel, toLevel) = (-1, -1);
        if (reached.Count > 0)
            ShowNextWhenFree();
    }

    void OnLevelUp(Player player) => OpenLevelUpWindow(player.level);

    void ShowNextWhenFree() => Delay.Queue.CallInQueue(this, ShowNext, whenFree, Delay.Priority.Normal);

    void ShowNext()
    {
        // Calls can outnumber levels, since both OnShown and OnClose ask for one; a call that
        // finds the queue empty does nothing.
        if (reached.TryDequeue(out var level))
            Show(level);
    }

    void LogIn()
    {
        if (!FriendsNetwork.IsLoggedIn)
            FriendsNetwork.Current?.LogIn(AdjustFacebookButton);
    }

    void ShowRewards()
    {
        // Rewards are looked up one below the level reached: from 3 to 5, Range yields 3, 4, 5 and
        // the lookups take 2, 3, 4. fromLevel may not exceed toLevel + 1, or the count turns
        // negative and Range throws.
        var paid = Enumerable.Range(fromLevel, toLevel - fromLevel + 1).SelectMany(level => PlayerExperience.RewardsAtLevel(level - 1));
        rewardItems.Clear();
        foreach (var (row, item) in PlayerItems.AddItemsToListWithoutDuplicates(paid, new List<Item>()).Where(item => item.Count > 0).Index())
            rewardItems.GetItem<ItemPrefab>(row, true)!.Init(item, false, true, true);
    }

    void ShowNews(NewsReport report)
    {
        var isNew = Language.Get("new");
        // Distinct compares entry, icon and text together, so the same item found twice gets one
        // row, while "new" and "+2" for one building stay apart.
        var news = report.NewEntities.Select(data => (Entry: (DatabaseEntry)data, Icon: data.Icon, Text: isNew))
            .Concat(report.Unlocked.Select(entity => (Entry: (DatabaseEntry)entity.EntityData, Icon: entity.EntityData.IconGUI, Text: isNew)))
            .Concat(report.NewReceipes.Where(item => !item.Settings.IsCurrency).Select(item => (Entry: (DatabaseEntry)item, Icon: item.Icon, Text: isNew)))
            .Concat(report.IncreasedCapacity.Where(more => more.Count > 0).Select(more => (Entry: (DatabaseEntry)more.Entity, Icon: more.Entity.Icon, Text: $"+{more.Count}")));
        // Some things can be made in several places from now on.
        foreach (var (row, (entry, icon, text)) in news.Distinct().Index())
            newItemPanel.GetItem<ItemPrefab>(row, true)!.Init(icon, entry, text, true);
    }
}
