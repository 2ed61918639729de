namespace Tervik.SDK.Quests;

/// <summary>An order that a designer wrote. It is offered once.</summary>
public sealed class PremadeQuest : QuestInfo
{
    /// <summary>The player's level from which it is offered.</summary>
    [Designer] public byte Level { get; set; } = 1;

    /// <summary>The ids of orders of the same generator that have to be done before.</summary>
    [Designer] public List<int> PreviousQuests { get; set; } = [];

    /// <summary>The ids of quests that have to be running or done.</summary>
    [Designer] public List<int> RequiredQuests { get; set; } = [];

    /// <summary>What it asks and pays stands in its generator, so that only its state is saved.</summary>
    public override JsonObject Serialize()
    {
        var data = new JsonObject { ["id"] = ID };
        if (OwnerID >= 0)
            data["ow"] = OwnerID;
        if (questGiver >= 0)
            data["g"] = questGiver;
        data["st"] = State.ToString();
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        (ID, OwnerID, questGiver) = (data.Get<short>("id", -1), data.Get<short>("ow", -1), data.Get<sbyte>("g", -1));
        State = data.Get("st", QuestState.Active);
    }
}
