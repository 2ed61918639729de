namespace Tervik.SDK.World.Areas;

/// <summary>Keeps which land the player has bought, and what is being cleared.</summary>
public sealed class AreaSavedata : PlayerStored<AreaSavedata>
{
    public const string NameShort = "zn";
    public const string NameFull = "Zones";

    /// <summary>What the player owned of land that this version of the game doesn't have. Another may, so it is saved again.</summary>
    readonly List<JsonObject> unknownAreas = [];

    static IReadOnlyList<Area> Areas => AreaManager.Instance?.Areas ?? [];

    /// <summary>Until the first land is bought.</summary>
    public override bool CanBeEmpty => true;

    public override JsonObject? Serialize()
    {
        JsonNode[] entries = [.. Areas.Select(area => area.Serialize()).OfType<JsonObject>(), .. unknownAreas.Select(entry => entry.DeepClone())];
        return entries.Length > 0 ? new() { ["o"] = new JsonArray(entries) } : null;
    }

    public override void Deserialize(JsonObject? _data)
    {
        unknownAreas.Clear();
        Area.UnlockingBegin();
        foreach (var area in Areas)
            area.BeforeDeserialize();
        foreach (var entry in _ISerializeableHelpers.Records(_data.GetWhole<JsonArray>("o", isOptional: false)).Reverse())
            Deserialize(entry.Get("i", -1), entry);
        Area.UnlockingEnd();
    }

    public override bool LaunchPadTest()
    {
        var hasFailed = false;
        if (AreaManager.Controller is AreaInfoByOrder { OrderedInfo: var info })
            for (var i = info.Length - 1; i >= 0; i--)
            {
                foreach (var _ in info[i].Price.Where(IsMissing))
                    Fail($"Zones. 1. Price of area with index {i} in AreaInfoByOrder contains null");
                foreach (var _ in info[i].Rewards.Where(IsMissing))
                    Fail($"Zones. 2. Rewards of area with index {i} in AreaInfoByOrder contains null");
            }
        if (!hasFailed)
            Log.Info("Zones is Ok.");
        return hasFailed;

        void Fail(string problem)
        {
            Log.Error(problem);
            hasFailed = true;
        }
    }

    static bool IsMissing(Item? item) => item?.Data == null;

    /// <summary>An area that took the place of one that is gone belongs to whoever had that.</summary>
    void Deserialize(int index, JsonObject entry)
    {
        if (index < 0)
            return;
        if (AreaManager.GetArea(index) is { } known)
        {
            known.Deserialize(entry);
            return;
        }
        var heirs = Areas.Where(area => area.OwnerIndex == index).ToList();
        heirs.ForEach(area => area.Unlocked = true);
        if (heirs.Count > 0)
            return;
        Log.Warning($"Area {index}, which the player owned, is gone from the town. It is kept until the game knows it.");
        unknownAreas.Insert(0, entry);
    }
}
