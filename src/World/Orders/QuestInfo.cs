namespace Tervik.SDK.Quests;

/// <summary>An order: somebody asks for goods and pays for them.</summary>
public class QuestInfo : ISerializable<JsonObject>
{
    const int IdBits = 16;

    Moment moment = -1;

    /// <summary>Which of its holder's givers asks for it; -1 for none.</summary>
    public sbyte questGiver { get; set; } = -1;

    [Designer] public List<QuestTask> Tasks { get; set; } = [];

    /// <summary>Null stands between the rewards of one line and the next in an order that is to be split.</summary>
    [Designer] public List<QuestReward?> Rewards { get; set; } = [];

    /// <summary>Whether it may be rejected.</summary>
    [Designer] public bool IsSkipable { get; set; } = true;
    [Designer] public bool IsBuyable { get; set; } = true;

    /// <summary>The id of the generator that made it.</summary>
    public int OwnerID { get; set; } = -1;

    /// <summary>The id among the generator's premade orders; -1 for a generated one.</summary>
    [Designer] public short ID { get; set; } = -1;

    /// <summary>A moment of the game clock that the holder sets, such as the end of a wait.</summary>
    public long time { get => moment; set => moment = value; }

    public QuestState State { get; set; }

    public TaskData? Owner { get => TaskDatabase.Instance?[OwnerID]; set => OwnerID = value?.ID ?? -1; }

    /// <summary>The id of a premade order among those of all generators.</summary>
    public int ComplexID => MakeComplexID(ID, OwnerID);

    public bool IsComplete => State == QuestState.Complete;

    /// <summary>Whether it can be handed in.</summary>
    public bool Ready => IsComplete || PlayerItems.Current.CanRemoveItems(Tasks);

    public bool IsValid => Tasks.Concat<Item?>(Rewards).All(item => item is null || item.Data != null);

    public static int MakeComplexID(int id, int owner) => id | owner + 1 << IdBits;

    public static int GetOwnerID(int complexId) => (complexId >> IdBits) - 1;

    public static int GetQuestID(int complexId) => (ushort)complexId;

    /// <summary>A copy that shares the lists.</summary>
    public QuestInfo Clone() => (QuestInfo)MemberwiseClone();

    public virtual string GetLabel()
    {
        var label = $"Quest [{ID}]";
        if (Tasks.Count > 0)
            label += $" [ tasks: {Names(Tasks)} ]";
        if (Rewards.Count > 0)
            label += $" [ reward: {Names(Rewards)} ]";
        return label;
    }

    public virtual JsonObject Serialize()
    {
        var data = new JsonObject();
        if (ID >= 0)
            data["id"] = ID;
        if (OwnerID >= 0)
            data["ow"] = OwnerID;
        if (questGiver >= 0)
            data["g"] = questGiver;
        if (State != QuestState.None)
            data["st"] = State.ToString();
        if (time > Clocks.time)
            data["tm"] = time;
        data["task"] = _ISerializeableHelpers.Serialize(Tasks);
        data["rew"] = _ISerializeableHelpers.Serialize(Rewards);
        return data;
    }

    public virtual void Deserialize(JsonObject? data)
    {
        (ID, OwnerID, questGiver) = (data.Get<short>("id", -1), data.Get("ow", -1), data.Get<sbyte>("g", -1));
        (State, moment) = (data.Get("st", QuestState.Active), Moment.Saved(data.Get("tm", -1L)));
        if (data.Get<JsonArray>("task") is { } tasks)
            Tasks = [.. tasks.Select(task => new QuestTask(task as JsonObject))];
        if (data.Get<JsonArray>("rew") is { } rewards)
            Rewards = [.. rewards.Select(reward => new QuestReward(reward as JsonObject))];
    }

    public override string ToString() => string.Join('\n', [$"Quest from {questGiver}", "Tasks: ", .. Tasks, "Reward: ", .. Rewards]);

    static string Names(IEnumerable<Item?> items) => string.Join(", ", items.OfType<Item>().Select(item => item.Name));
}
