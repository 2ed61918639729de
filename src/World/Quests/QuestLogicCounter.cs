namespace Tervik.World.Quests;

/// <summary>An objective that is met when something has happened so many times since the quest began.</summary>
public abstract class QuestLogicCounter : QuestLogic
{
    protected int Progress { get; private set; }

    /// <summary>How many times.</summary>
    protected abstract int Goal { get; }

    public override bool IsMet() => Progress >= Goal;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = Progress;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        Progress = data.Get("p", 0);
    }

    protected void Counted()
    {
        Progress++;
        Progressed();
    }
}
