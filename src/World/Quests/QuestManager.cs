/*
 * Holds one player's lines of quests and the lists they share. After a load, OnLoaded sets
 * IsEnabled, which lets each line begin what it restored and then look for more; ended sequences,
 * level-ups and accepted quests make the lines look again. A line puts quests that need consent
 * into questsQueued, and QuestPendingBegin hands them back to a line. Lines count activeQuests and
 * questsQueued against MaxQuestsActive, so both must be kept true. Rewards put up with PutReward
 * stay in pendingReward until GetReward hands them over.
 */
namespace Tervik.World.Quests;

/// <summary>The player's quests: those that run, those that wait to be accepted, and those whose reward waits to be collected.</summary>
public sealed partial class QuestManager : PlayerStored<QuestManager>, IChecked
{
    public const string NameShort = "qm";
    public const string NameFull = "Quests";

    /// <summary>
    /// While false, MayChoose keeps the lines from giving out quests by themselves. QuestBegin and
    /// QuestPendingBegin don't ask it.
    /// </summary>
    [Designer] bool isEnabled;

    /// <summary>How many may run or wait together, apart from the lines that don't count.</summary>
    [Designer] public int MaxQuestsActive { get; set; } = 3;
    [Designer] public QuestList[] QuestGroups { get; set; } = [new()];

    /// <summary>
    /// The events are static and lose all their listeners on a reset, so whoever still needs them
    /// must subscribe again, as OnWake does for the relays from QuestLogic.
    /// </summary>
    static QuestManager() => Statics.OnReset(() =>
    {
        (OnQuestPending, OnQuestBegin, OnQuestStage, OnQuestUpdateProgress) = (null, null, null, null);
        (OnQuestProgressReady, OnQuestComplete, OnQuestWaitForClaim, OnQuestClaimed) = (null, null, null, null);
    });

    /// <summary>The first of those that wait for the player to accept them.</summary>
    public static event Action<QuestData>? OnQuestPending;

    /// <summary>Told whether the quest is new, and not from a saved game.</summary>
    public static event Action<QuestActionsOrder, bool>? OnQuestBegin;
    public static event Action<QuestActionsOrder, QuestActions?>? OnQuestStage;
    /// <summary>
    /// The step is null for an objective whose root isn't a QuestActions.
    /// </summary>
    public static event Action<QuestActions?, QuestLogic>? OnQuestUpdateProgress;
    public static event Action<QuestActions?, QuestLogic, bool>? OnQuestProgressReady;
    /// <summary>
    /// Raised when the quest has left activeQuests and its line's active list, but before its scene
    /// object is destroyed, so listeners can still read the order.
    /// </summary>
    public static event Action<QuestActionsOrder>? OnQuestComplete;
    public static event Action<QuestData>? OnQuestWaitForClaim;
    public static event Action<QuestData, List<Item>>? OnQuestClaimed;

    /// <summary>The running quests of all lines, in the order in which they began.</summary>
    public List<QuestActionsOrder> activeQuests { get; } = new(5);

    /// <summary>Those that wait for the player to accept them.</summary>
    public List<QuestData> questsQueued { get; } = [];

    /// <summary>
    /// True once the lines are filled, which is before their quests begin in OnLoaded.
    /// </summary>
    public bool IsLoaded { get; private set; }

    public QuestList[] AllQuests => QuestGroups;

    public QuestData? QuestPending => questsQueued.FirstOrDefault();

    List<QuestActionsOrder> pendingReward { get; } = [];

    /// <summary>Whether the lines give out quests. Setting it, even to what it is, makes them look for the next ones.</summary>
    public new bool IsEnabled
    {
        get => isEnabled;
        set
        {
            // Has to be stored before the lines are asked, because MayChoose reads it.
            isEnabled = value;
            if (QuestGroups == null)
            {
                Log.Error("AllQuest Null Link Detected!");
                return;
            }
            // Goes from the last line to the first, so here the later lines get the shared places
            // first, unlike in BeginLines.
            for (var i = QuestGroups.Length - 1; i >= 0; i--)
                if (QuestGroups[i] is not { } line)
                    Log.Error($"One fo AllQuest Link is Null at {i} quest");
                else if (value)
                    line.Begin(false);
                else
                    line.Stop();
        }
    }

    /// <summary>The lines that are there.</summary>
    IEnumerable<QuestList> Lines => QuestGroups?.Where(line => line != null) ?? [];

    /// <summary>
    /// The list itself, not a copy: a change to it decides what GetReward will pay.
    /// </summary>
    public List<QuestActionsOrder> GetRewardsPending() => pendingReward;

    public bool IsPlaying(QuestData? quest) => GetActive(quest) != null;

    public bool IsComplete(QuestData? quest) => quest != null && Lines.Any(line => line.IsComplete(quest));

    public bool IsPlayingOrComplete(QuestData? quest) => IsPlaying(quest) || IsComplete(quest);

    public QuestActionsOrder? GetActive(QuestData? quest) => Lines.Select(line => line.GetActive(quest)).FirstOrDefault(order => order != null);

    /// <summary>Whether the quest belongs to a line that doesn't count.</summary>
    public bool IsIgnoredInCommonCount(QuestData? quest) => Lines.Any(line => line.IgnoreCommonMaxCount && line.Quests.Contains(quest));

    /// <summary>
    /// A line adds the quest to its finished ones only if it contains it, but stops it wherever it
    /// runs, even in a line that merely took it in through QuestBegin.
    /// </summary>
    public void MarkComplete(QuestData? quest)
    {
        if (quest == null)
            return;
        foreach (var line in Lines)
            line.MarkComplete(quest);
    }

    public void QuestComplete(QuestActionsOrder order) => OnQuestComplete.Execute(order);

    /// <summary>Lets a quest wait until the player accepts it.</summary>
    public void PendingEnqueue(QuestData quest)
    {
        questsQueued.Add(quest);
        // Only the front of the queue is announced. With A waiting, B is added silently, and
        // QuestPendingBegin announces it when A has been accepted.
        if (questsQueued.Count == 1)
            OnQuestPending.Execute(quest);
    }

    /// <summary>The player accepts the quest that has waited longest.</summary>
    public bool QuestPendingBegin()
    {
        if (QuestPending is not { } quest)
        {
            Log.Error("Trying to begin NULL quest!");
            return false;
        }
        // Taken out first, so that the quest isn't counted as waiting and running at once while it
        // begins.
        questsQueued.RemoveAt(0);
        // Any ends at the first line that accepts, so a quest that stands in two lines begins
        // once.
        if (!Lines.Any(line => line.BeginPending(quest)))
            return false;
        if (QuestPending is { } next)
            OnQuestPending.Execute(next);
        BeginLines(false);
        return true;
    }

    /// <summary>Starts a quest whatever else is running.</summary>
    public bool QuestBegin(QuestData? quest)
    {
        if (quest == null)
            return false;
        // A quest that is in no line runs in the first one.
        if ((Lines.FirstOrDefault(line => line.Quests.Contains(quest)) ?? Lines.FirstOrDefault()) is not { } target)
        {
            Log.Error($"Couldn't find QuestList for {quest}");
            return false;
        }
        if (target.IsActive(quest))
            return false;
        // BeginQuest checks neither MaxActive nor MaxQuestsActive, and with true it starts no
        // timer. The quest still takes a place when the lines count later.
        target.BeginQuest(quest, true);
        return true;
    }

    /// <summary>Puts a reward up to be collected.</summary>
    public void PutReward(QuestActionsOrder? order)
    {
        if (order == null)
            return;
        // An order put up twice is listed once, yet announced each time.
        pendingReward.AddOnce(order);
        OnQuestWaitForClaim.Execute(order.OwnerQuest!);
    }

    /// <summary>Collects a reward. False while something of the step is left to do.</summary>
    /// <param name="rewards">Filled with what the player gets.</param>
    public bool GetReward(QuestActionsOrder? order, List<Item>? rewards)
    {
        if (order?.Active is not { } step)
        {
            if (order != null)
                Log.Error($"Trying to get reward for quest {order.SceneObject.Name}, but it's inacive!");
            return false;
        }
        rewards?.Clear();
        if (!step.IsComplete())
            return false;
        // Removal comes first, and Collect puts the order back if the items can't be added, so the
        // player can try again. An order that wasn't put up skips Collect and gets no items here.
        if (pendingReward.Remove(order) && !Collect(order, step.GetReward(), rewards))
            return false;
        // OnQuestDone pays the quest's Reward only while this is false, so what was collected
        // isn't paid again at the end.
        order.IsComplete = true;
        return true;
    }

    public override bool CanSave() => true;

    public override JsonObject Serialize()
    {
        var section = new JsonObject();
        // If two lines share a key, the later write wins; going backwards, that is the line that
        // comes first in QuestGroups.
        foreach (var line in Lines.Reverse())
            section[line.Key] = line.Serialize();
        return section;
    }

    public override void BeforeDeserialize(JsonObject? data)
    {
        IsLoaded = false;
        // What stops now must not make the lines look for the next quest.
        TutorialBase.OnGlobalStopEvent -= OnTutorEnd;
        foreach (var line in Lines)
            line.Stop();
        pendingReward.Clear();
        questsQueued.Clear();
        activeQuests.Clear();
        TutorialBase.OnGlobalStopEvent += OnTutorEnd;
        // The waits between quests run on this component and end here without clearing their
        // line's timer. ForgetTimer must follow, since MayChoose refuses as long as timer is set.
        StopRoutines();
        foreach (var line in Lines)
            line.ForgetTimer();
    }

    public override void Deserialize(JsonObject? data)
    {
        foreach (var line in Lines.Reverse())
        {
            // Without an owner a line gives out nothing, so this has to be set before the first
            // Begin.
            line.Owner = this;
            line.Deserialize(data.GetWhole<JsonObject>(line.Key));
        }
        IsLoaded = true;
    }

    /// <summary>
    /// Serialize stores each line under its key, so equal keys would overwrite each other. Two
    /// lines left at the default "qst" are reported together by their names.
    /// </summary>
    IEnumerable<string> IChecked.FindMistakes() =>
        QuestGroups.GroupBy(line => line.Key).Where(lines => lines.Count() > 1)
            .Select(lines => $"the lines {string.Join(", ", lines.Select(line => $"\"{line.Name}\""))} need a \"key\" each, which stands for them in saved games");

    /// <summary>
    /// Returns true when something is wrong, the reverse of TestLine.
    /// </summary>
    public override bool LaunchPadTest()
    {
        if (QuestGroups == null)
        {
            Log.Error("Quests. 1. AllQuest id Null!");
            return true;
        }
        var isSound = true;
        // The &= calls TestLine even after a failure, so one run logs the mistakes of all lines.
        for (var i = QuestGroups.Length - 1; i >= 0; i--)
            isSound &= TestLine(i);
        if (isSound)
            Log.Info($"{NameFull} is Ok. Total: {Lines.Sum(line => line.Quests.Count(quest => quest != null))} quests in {QuestGroups.Length} groups");
        return !isSound;
    }

    protected override void OnWake()
    {
        Player.OnAfterLoaded += OnLoaded;
        Player.OnLevelUpAnimation += OnStartNoTimeout;
        // Every player has such a component, but one relay is enough.
        QuestLogic.OnGlobalProgressUpdate -= TellProgress;
        QuestLogic.OnGlobalProgressUpdate += TellProgress;
        QuestLogic.OnGlobalProgressReady -= TellReady;
        QuestLogic.OnGlobalProgressReady += TellReady;
    }

    protected override void OnEnable() => TutorialBase.OnGlobalStopEvent += OnTutorEnd;

    protected override void OnDisable() => TutorialBase.OnGlobalStopEvent -= OnTutorEnd;

    /// <summary>
    /// The static relays stay subscribed, because the components of other players depend on them
    /// too.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        Player.OnAfterLoaded -= OnLoaded;
        Player.OnLevelUpAnimation -= OnStartNoTimeout;
    }

    static void TellProgress(QuestLogic logic) => OnQuestUpdateProgress.Execute(logic.OwnerActions, logic);

    static void TellReady(QuestLogic logic, bool isReady) => OnQuestProgressReady.Execute(logic.OwnerActions, logic, isReady);

    void OnLoaded(Player player, bool isFirstLoad)
    {
        // Assigning the value to itself is deliberate: the setter is what starts the restored
        // quests.
        if (player == Player)
            IsEnabled = isEnabled;
    }

    /// <summary>
    /// With true several quests may begin together and no new wait starts, but a line whose timer
    /// is already running still gives out nothing.
    /// </summary>
    void OnStartNoTimeout(Player player, int level)
    {
        if (isEnabled)
            BeginLines(true);
    }

    /// <summary>
    /// Lines hold back during a cutscene, so the end of a sequence may be what lets them go on.
    /// </summary>
    void OnTutorEnd(TutorialBase sequence) => BeginLines(false);

    void BeginLines(bool ignoreTimeouts)
    {
        // Earlier lines take the shared places first: with MaxQuestsActive at 3, a first line that
        // fills 2 leaves one for the others that count.
        foreach (var line in Lines)
            line.Begin(ignoreTimeouts);
    }

    bool Collect(QuestActionsOrder order, List<Item> items, List<Item>? rewards)
    {
        // Clones go to the caller before the items are added, so the list is filled even when
        // Collect returns false.
        rewards?.AddRange(items.Select(item => item.Clone()));
        if (!PlayerItems.Current.AddItems(items, null, ProcessMethod.NoCheck, DisplayType.Normal))
        {
            pendingReward.Add(order);
            return false;
        }
        OnQuestClaimed.Execute(order.OwnerQuest!, items);
        return true;
    }

    bool TestLine(int place)
    {
        if (QuestGroups[place] is not { } line)
        {
            Log.Error($"Quests. 2. One of AllQuest Link is Null at {place} quest");
            return false;
        }
        if (line.quests == null)
        {
            Log.Error($"Quests. 3. Quests in list is Null at {place} position");
            return false;
        }
        var isSound = true;
        // Goes on after a null entry, so that each one is logged with its position.
        for (var i = 0; i < line.quests.Length; i++)
            if (line.quests[i] == null)
            {
                Log.Error($"{NameFull}. 4. One of quest in list {place} is Null at {i}");
                isSound = false;
            }
        return isSound;
    }
}
