namespace Tervik.World.Quests;

/// <summary>A quest that is running: it plays one step after the other.</summary>
public sealed class QuestActionsOrder : Component, ISerializable<JsonObject?>
{
    int stage;
    bool isStarted;

    /// <summary>The step with which the reward was settled.</summary>
    QuestActions? settled;

    static QuestActionsOrder() => Statics.OnReset(() =>
        (onGlobalActionBegin, onGlobalActionEnd, OnQuestBegin, OnQuestComplete) = (null, null, null, null));

    /// <summary>Told with the quest, and the number and the name of the step.</summary>
    public static event Action<string, int, string>? onGlobalActionBegin;

    /// <inheritdoc cref="onGlobalActionBegin"/>
    public static event Action<string, int, string>? onGlobalActionEnd;

    /// <summary>A quest is about to play its first step.</summary>
    public static event Action<QuestActionsOrder>? OnQuestBegin;

    /// <summary>A quest has stopped, for whatever reason.</summary>
    public static event Action<QuestActionsOrder>? OnQuestComplete;

    /// <summary>A step has begun; null if nothing is left running after it.</summary>
    public event Action<QuestActions?>? OnStartEvent;
    public event Action? OnStopEvent;

    [Designer] public QuestData? OwnerQuest { get; set; }
    [Designer] public List<QuestActions> Acts { get; set; } = [];

    /// <summary>The running step.</summary>
    public QuestActions? Active { get; private set; }

    /// <summary>The reward is settled, so that nobody else gives one.</summary>
    public bool IsComplete
    {
        get;
        set
        {
            field = value;
            settled = value ? Active : null;
        }
    }

    /// <summary>Whether it goes on from a saved game.</summary>
    public bool IsLoaded { get; set; }

    /// <summary>A copy to be played, with the goals that this template has chosen.</summary>
    public QuestActionsOrder Instantiate(Transform? parent = null)
    {
        var copy = SceneObject.Copy(parent).Get<QuestActionsOrder>()!;
        copy.SceneObject.Name = OwnerQuest?.Name ?? SceneObject.Name;
        for (var i = Acts.Count - 1; i >= 0; i--)
            for (var j = Acts[i].logic.Length - 1; j >= 0; j--)
            {
                var twin = copy.Acts[i].logic[j];
                twin.InitObjectives(true);
                Acts[i].logic[j].CopyObjectiveTo(twin);
            }
        return copy;
    }

    public void Begin()
    {
        if (Active != null)
            return;
        while (Acts.Get(stage) is { Skip: true })
            stage++;
        if (Acts.Get(stage) is not { } step)
        {
            Stop();
            return;
        }
        Active = step;
        if (!isStarted)
        {
            isStarted = true;
            // Objectives recognise their quest by this.
            foreach (var act in Acts)
                act.Orders = this;
            OnQuestBegin.Execute(this);
            // An objective that is impossible has ended the quest.
            if (Active != step)
                return;
        }
        onGlobalActionBegin.Execute(SceneObject.Name, stage, step.SceneObject.Name);
        step.OnStopEvent += OnStepStop;
        step.Begin();
        OnStartEvent.Execute(Active);
    }

    public void Stop()
    {
        (stage, IsLoaded) = (0, false);
        var step = Active;
        if (step != null)
        {
            step.OnStopEvent -= OnStepStop;
            step.Stop();
        }
        onGlobalActionEnd.Execute(SceneObject.Name, 0, step?.SceneObject.Name ?? "");
        Active = null;
        OnStopEvent.Execute();
        OnQuestComplete.Execute(this);
    }

    /// <summary>Stops without telling who listens here, and removes the object.</summary>
    public new void Destroy()
    {
        OnStopEvent = null;
        Stop();
        SceneObject.Destroy();
    }

    public JsonObject? Serialize()
    {
        if (Active == null)
            return null;
        // A weak step isn't played again, nor one whose reward the player has.
        var data = new JsonObject { ["s"] = Active.IsWeak || Active == settled ? stage + 1 : stage };
        if (IsComplete)
            data["cmp"] = true;
        data["da"] = new JsonArray([.. Acts.Select(act => act.Serialize())]);
        return data;
    }

    public void Deserialize(JsonObject? data)
    {
        (IsLoaded, stage, IsComplete) = (data != null, data.Get("s", 0), data.Get("cmp", false));
        // An older form has only the present step.
        if (data.Get<JsonObject>("d") is { } single)
            Acts.Get(stage)?.Deserialize(single);
        var steps = data.Get<JsonArray>("da");
        for (var i = 0; i < steps.CountSafe(); i++)
            Acts.Get(i)?.Deserialize(steps![i] as JsonObject);
    }

    /// <summary>Tells a template whose steps it holds.</summary>
    internal void BelongTo(QuestData quest)
    {
        if (OwnerQuest == quest)
            return;
        OwnerQuest = quest;
        foreach (var act in Acts)
            act.OwnerQuest = quest;
    }

    void OnStepStop(ITutorialStageController step)
    {
        step.OnStopEvent -= OnStepStop;
        if (Active != null)
            onGlobalActionEnd.Execute(SceneObject.Name, stage, Active.SceneObject.Name);
        Active = null;
        stage++;
        Begin();
    }
}
