namespace Tervik.SDK.World.Areas;

/// <summary>Prices from a table: the first area that is bought has the first, wherever it lies, and so on. The last holds for all others.</summary>
public sealed class AreaInfoByOrder : AreaInfoController, IChecked
{
    public sealed class UnlockInfo : IChecked
    {
        /// <summary>The player's level from which it can be bought.</summary>
        [Designer] public int Level { get; set; }

        /// <summary>Seconds for the clearing.</summary>
        [Designer(Min = 0)] public int UnlockTime { get; set; }

        [Designer] public List<Item> Price { get; set; } = [];
        [Designer] public List<Item> Rewards { get; set; } = [];

        IEnumerable<string> IChecked.FindMistakes() => Price.Count > 0 && Price.TrueForAll(item => item.Count > 0) ? [] : ["land needs a \"price\""];
    }

    [Designer] public StringLocale LevelNeededTag { get; set; } = "Level_needed";

    [Designer] public UnlockInfo[] OrderedInfo { get; set; } = [];

    public override string? GetAreaUnlockable(Area area) =>
        Player.Current.level < GetAreaLevel(area) ? LevelNeededTag.Get($"{GetAreaLevel(area)}") : null;

    public override int GetAreaLevel(Area area) => Find(area)?.Level ?? 0;

    public override List<Item> GetAreaPrice(Area area, List<Item>? customPrice) =>
        customPrice is { Count: > 0 } ? customPrice : Find(area)?.Price ?? [];

    public override List<Item> GetAreaReward(Area area, List<Item>? customReward) =>
        customReward is { Count: > 0 } ? customReward : Find(area)?.Rewards ?? [];

    public override int GetAreaUnlockTime(Area area, int customTime) => Find(area)?.UnlockTime ?? 0;

    /// <summary>What holds for it after the land that was bought before, so that its reward is the one that was promised with its price.</summary>
    UnlockInfo? Find(Area area)
    {
        var bought = area.BoughtBefore ?? AreaManager.Instance.CountBought(area);
        return OrderedInfo.Length == 0 ? null : OrderedInfo[Math.Clamp(bought, 0, OrderedInfo.Length - 1)];
    }

    IEnumerable<string> IChecked.FindMistakes() => OrderedInfo.Length == 0 ? ["land needs an \"orderedInfo\" with its prices"] : [];
}
