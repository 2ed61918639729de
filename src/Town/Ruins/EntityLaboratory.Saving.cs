/*
 * Saves the laboratory's state as arrays of small records and restores it in two steps.
 * Deserialize reads what needs only ids; AfterDeserialize reads the researches, which refer to
 * ruins.
 */
namespace Tervik.Town.Ruins;

partial class EntityLaboratory
{
    /// <summary>
    /// These names are in the players' saves; changing one loses what was stored under it.
    /// </summary>
    const string ResearchesKey = "cR", ItemsKey = "ci", DecorKey = "cd", RewardsKey = "rw";

    public override JsonObject? Serialize()
    {
        var data = base.Serialize()!;
        data[ResearchesKey] = ToArray(currentResearches, research => research.Serialize());
        data[ItemsKey] = ToArray(collectedItems, id => new() { ["id"] = id });
        data[DecorKey] = ToArray(collectedDecor, decor => new() { ["id"] = decor.Key, ["c"] = decor.Value });
        data[RewardsKey] = ToArray(rewards, reward => new() { ["a_id"] = reward.Key, ["i"] = _ISerializeableHelpers.Serialize(reward.Value) });
        return data;
    }

    public override void Deserialize(JsonObject? data)
    {
        if (data == null)
            return;
        base.Deserialize(data);
        foreach (var saved in Records(data, ItemsKey))
            collectedItems.AddOnce(saved.Get("id", 0));
        // A negative count is read as 0, and a repeated id keeps its last count.
        foreach (var saved in Records(data, DecorKey))
            collectedDecor[saved.Get("id", 0)] = Math.Max(0, saved.Get("c", 0));
        // Items without data or with no count are dropped. A list left empty counts as no reward,
        // so GetReward draws a new one.
        foreach (var saved in Records(data, RewardsKey))
            rewards[saved.Get<ushort>("a_id")] = [.. _ISerializeableHelpers.Deserialize<Item>(saved, "i").Where(item => item is { Data: not null, Count: > 0 })];
    }

    /// <summary>By now there are the ruins too.</summary>
    public override void AfterDeserialize(JsonObject data)
    {
        base.AfterDeserialize(data);
        var saved = Records(data, ResearchesKey).ToList();
        // Cleared first, so that reading again doesn't double the entries.
        currentResearches.Clear();
        currentResearches.AddRange(saved.Select(research => Research.Read(research, Controller)).OfType<Research>());
        // Unreadable records were filtered out above: 3 saved and 2 read reports 1.
        if (currentResearches.Count < saved.Count)
            Log.Warning($"{saved.Count - currentResearches.Count} explorers came home, since their ruins or they themselves are unknown.");
    }

    static IEnumerable<JsonObject> Records(JsonObject data, string key) => _ISerializeableHelpers.Records(data.GetWhole<JsonArray>(key));

    static JsonArray ToArray<T>(IEnumerable<T> list, Func<T, JsonObject> write) => [.. list.Select(write)];
}
