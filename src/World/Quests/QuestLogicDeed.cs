namespace Tervik.World.Quests;

/// <summary>An objective that is met once something has happened while the quest was on, whatever becomes of it afterwards.</summary>
public abstract class QuestLogicDeed : QuestLogic
{
    bool isDone;

    public override bool IsMet() => isDone;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["d"] = isDone;
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        isDone = data.Get("d", false);
    }

    protected void Done()
    {
        isDone = true;
        Progressed();
    }
}
