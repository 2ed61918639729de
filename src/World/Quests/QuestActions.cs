using System.Globalization;

namespace Tervik.World.Quests;

/// <summary>One step of a quest: a script with the objectives that the player has to meet before it goes on.</summary>
public sealed partial class QuestActions : TutorialBase
{
    /// <summary>Whether the list of quests on the screen shows the step.</summary>
    public enum QuestWindowStatus : byte
    {
        /// <summary>If it has objectives.</summary>
        Normal,
        ForcedVisible,
        ForcedHidden,
    }

    /// <summary>Objectives weigh so much against the other stages in the mark of a step's design.</summary>
    const int LogicWeight = 100;

    QuestLogic[]? allLogic;
    QuestRewardReciever? _putRewardRef;

    static QuestActions() => Statics.OnReset(() => (OnGlobalQuestActionBegin, OnGlobalQuestActionEnd) = (null, null));

    /// <summary>Told with the name of the quest and the number of the step.</summary>
    public static event Action<string, int>? OnGlobalQuestActionBegin;

    /// <inheritdoc cref="OnGlobalQuestActionBegin"/>
    public static event Action<string, int>? OnGlobalQuestActionEnd;

    /// <summary>The level for which goals are chosen; 0 for that of the player.</summary>
    [Designer] public int LevelFixed { get; set; }
    [Designer] public QuestData? OwnerQuest { get; set; }
    [Designer] public QuestWindowStatus WindowStatus { get; set; }

    /// <summary>Whether the quest passes over this step.</summary>
    [Designer] public bool Skip { get; set; }

    /// <summary>Whether the stage that collects the reward is put where it belongs by itself.</summary>
    [Designer] public bool EasyMode { get; set; }

    [Designer]
    public bool EasyModeAllowed
    {
        get;
        set
        {
            field = value;
            EasyMode &= value;
        }
    }

    /// <summary>The running quest; null in a template.</summary>
    public QuestActionsOrder? Orders { get; internal set; }

    /// <summary>The objectives among the stages, also those inside branches.</summary>
    public QuestLogic[] logic => allLogic ??= [.. LogicIn(this)];

    public QuestLogic[] AllObjectives => logic;
    public bool IsConditionalStage => logic.Length > 0;

    /// <summary>The stage that collects the reward.</summary>
    public QuestRewardReciever? putRewardRef
    {
        get
        {
            if (_putRewardRef == null)
                AutoCollectRefresh();
            return _putRewardRef;
        }
    }

    public AutoCollectMode AutoCollect
    {
        get => putRewardRef?.CollectMode ?? AutoCollectMode.Manual;
        set => putRewardRef?.CollectMode = value;
    }

    protected internal override string InstancePrefix => string.Create(CultureInfo.InvariantCulture, $"{OwnerQuest?.ID ?? -1}_{Index}");

    /// <summary>The place in the quest; -1 without one.</summary>
    int Index => Orders?.Acts.IndexOf(this) ?? -1;

    /// <summary>Whether a scene is playing in which the player only watches.</summary>
    public static bool IsCutsceneActive()
    {
        if (Active.Count == 0 || !GameCamera.currentRestrictions.HasFlag(GameCamera.Restrictions.Clicks))
            return false;
        return Active[0] is QuestActions step ? !step.IsConditionalStage && step.IsWeak : !Active[0].IsWeak;
    }

    /// <summary>Whether two marks stand for designs with the same objectives.</summary>
    public static bool CompareHash(int hash1, int hash2) => hash1 / LogicWeight == hash2 / LogicWeight;

    /// <summary>A mark of the step's design. A saved game of another design can't be read into it.</summary>
    public int GetSaveHash() => Stages.Count + LogicWeight * logic.Length;

    public QuestLogic[] GetTasks() => logic;

    public List<Objective> GetObjectives() => [.. logic.Select(task => task.GetObjectivesInfo()).OfType<Objective>()];

    public bool IsComplete() => GetObjectives().TrueForAll(objective => objective.IsComplete);

    /// <summary>The quest's reward, with what the objectives put on top.</summary>
    public List<Item> GetReward()
    {
        var reward = PlayerItems.AddItemsToListWithoutDuplicates<Item>(OwnerQuest?.Reward, null);
        foreach (var item in reward)
            if (item.id == Item.ExperienceID && item.Count <= 0)
                item.Count = Player.Current.ExpNeedToLevel();
        foreach (var task in logic)
            PlayerItems.AddItemsToListWithoutDuplicates(task.GetBonusReward(), reward);
        return reward;
    }

    /// <summary>Shows the player where to act.</summary>
    public void Show()
    {
        if ((Stage as QuestLogic ?? Array.Find(logic, task => task.IsPlaying)) is { } task)
            task.Show();
        else
            Log.Warning("No targets or logic. Can't say what to show");
    }

    /// <summary>Ends the whole quest without a reward.</summary>
    public void Abandon()
    {
        if (Orders.IsAlive())
        {
            Orders.IsComplete = true;
            Orders.Stop();
        }
        Stop();
    }

    public void AutoCollectRefresh()
    {
        if (!EasyMode)
            return;
        _putRewardRef = Stages.OfType<QuestRewardReciever>().FirstOrDefault();
        if (_putRewardRef == null)
            return;
        Stages.Remove(_putRewardRef);
        if (IsConditionalStage)
            Stages.Add(_putRewardRef);
        else
            _putRewardRef.Destroy();
    }

    public JsonObject? Serialize() => !IsConditionalStage ? null : new()
    {
        ["d"] = new JsonArray([.. logic.Select(task => task.Serialize())]),
        ["h"] = GetSaveHash(),
        ["l"] = LevelFixed,
    };

    public void Deserialize(JsonObject? data)
    {
        LevelFixed = data.Get("l", Player.Current.level);
        if (data.Get<JsonArray>("d") is not { } tasks || !CompareHash(data.Get("h", 0), GetSaveHash()))
            return;
        for (var i = 0; i < logic.Length; i++)
            logic[i].Deserialize(tasks.Get(i) as JsonObject);
    }

    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{OwnerQuest?.Name} STG[{(Orders == null ? "?" : Index)}]");

    protected override void OnBegin()
    {
        OnGlobalQuestActionBegin.Execute(OwnerQuest?.Name ?? "", Index);
        base.OnBegin();
    }

    protected override void OnStop()
    {
        OnGlobalQuestActionEnd.Execute(OwnerQuest?.Name ?? "", Index);
        FloatingGUI.ClearVisible(this);
        base.OnStop();
    }

    static IEnumerable<QuestLogic> LogicIn(ITutorialStageController controller)
    {
        foreach (var stage in controller.GetStages())
            if (stage is QuestLogic task)
                yield return task;
            else if (stage is ITutorialStageController branch)
                foreach (var inside in LogicIn(branch))
                    yield return inside;
    }
}
