namespace Tervik.Town.Quests;

/// <summary>So many of one item.</summary>
public sealed class QuestLogicGetDrop_Objective : Objective
{
    Item? target;

    /// <summary>How many deeds it should take to find them all.</summary>
    [Designer] public float Koef { get; private set; } = 30;

    public Item Target => target ??= new(Item.Coin, 1);

    /// <param name="dropChance">How likely one deed finds one.</param>
    public void Generate(ItemData? item, float dropChance)
    {
        if (item != null)
            target = new(item, Math.Max(1, Math.Ceiling(Koef * dropChance)));
    }

    public override JsonObject? Serialize()
    {
        var data = base.Serialize()!;
        data["i"] = Target.Serialize();
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        base.Deserialize(data);
        var saved = data.Get<JsonObject>("i");
        target = new(saved.Get("n", -1), saved.Get("c", 0.0));
    }
}
