namespace Tervik.World.Quests;

/// <summary>An objective whose goal is chosen by the player's level from a list of them.</summary>
public abstract class QuestLogic<T> : QuestLogic where T : Objective, new()
{
    [Designer] public List<T> Objectives { get; set; } = [];

    /// <summary>The goal that was chosen; null while none fits the player's level.</summary>
    public T? Obj { get; set; }

    public T FirstObjectvie
    {
        get => Objectives.GetOrInsert(0, new());
        set => Objectives.Set(0, value);
    }

    /// <summary>The last goal in the list that a player of this level may get.</summary>
    public T? GenerateQuest(int level)
    {
        if (Objectives.CountSafe() == 0)
            Log.Error("Quests Branch/Linear does not have any objectives!");
        return Objectives?.FindLast(goal => goal.Level <= level);
    }

    public void GenerateQuest() => Obj = GenerateQuest(OwnerActions is { LevelFixed: > 0 } step ? step.LevelFixed : Player.Current.level);

    public override void InitObjectives(bool forced)
    {
        if (Obj != null && !forced)
            return;
        GenerateQuest();
        Obj?.OnGenerate();
        OnGenerate();
    }

    /// <summary>Hands over a copy, because the goal may keep the progress.</summary>
    public override void CopyObjectiveTo(QuestLogic dest)
    {
        if (dest is QuestLogic<T> same)
            same.Obj = ExSystemObject.DeepClone(Obj);
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        InitObjectives(false);
        if (Obj?.Serialize() is { } goal)
            data["obj"] = goal;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        var goal = data.Get<JsonObject>("obj");
        // The progress belongs to the goal of that time, whatever level the player has reached since.
        if (goal.Get("l", 0) is > 0 and var level)
            Obj = GenerateQuest(level);
        else
            GenerateQuest();
        if (goal != null)
            Obj ??= new();
        Obj?.Deserialize(goal);
    }

    /// <summary>A new goal was chosen.</summary>
    protected virtual void OnGenerate() { }

    protected override void OnBegin()
    {
        InitObjectives(false);
        // So that only the objective itself says when it is done.
        AddPause();
        if (Obj != null)
            StartOrAbandon();
        else
            Player.OnLevelUp += OnLvlUP;
    }

    protected override void OnEnd()
    {
        Player.OnLevelUp -= OnLvlUP;
        base.OnEnd();
    }

    void OnLvlUP(Player player)
    {
        Player.OnLevelUp -= OnLvlUP;
        Obj = null;
        OnBegin();
    }
}
