namespace Tervik.World.Quests;

/// <summary>A goal of so many deeds, which remembers how many are done.</summary>
public abstract class CountingObjective : Objective
{
    /// <summary>The key under which the number of deeds is saved.</summary>
    protected virtual string CountKey => "t";

    public int Count { get; protected set; }
    public int Progress { get; set; }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize()!;
        (data["p"], data[CountKey]) = (Progress, Count);
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        (Progress, Count) = (data.Get("p", 0), data.Get(CountKey, 1));
    }
}
