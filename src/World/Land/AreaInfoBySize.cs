namespace Tervik.SDK.World.Areas;

/// <summary>
/// Prices from formulas, in which C is how many areas are open or being cleared, S how large this one is, and T how much land was bought before.
/// </summary>
public sealed class AreaInfoBySize : AreaInfoController, IChecked
{
    [Designer] readonly List<ItemDynamic> areaPrice = [];
    [Designer] readonly List<ItemDynamic> areaReward = [];

    /// <summary>In seconds.</summary>
    [Designer] public Expression UnlockTime { get; set; } = new("(S + T/50) * 180");

    static float TotalSpaceUnlocked =>
        AreaManager.Instance.AreasUnlocked.Where(area => !area.UnlockedByDefault).Concat(AreaManager.Instance.AreasInProgress).Sum(area => area.Space);

    public override List<Item> GetAreaPrice(Area area, List<Item>? customPrice) =>
        customPrice is { Count: > 0 } ? customPrice : areaPrice.ConvertAll(item => item.AsItem(ArgumentsOf(area))).FindAll(item => item.Count > 0);

    public override List<Item> GetAreaReward(Area area, List<Item>? customReward) =>
        customReward is { Count: > 0 } ? customReward : areaReward.ConvertAll(item => item.AsItem([new("S", area.Space)]));

    public override int GetAreaUnlockTime(Area area, int customTime) => customTime >= 0 ? customTime : (int)UnlockTime.Evaluate(ArgumentsOf(area));

    static Expression.Arg[] ArgumentsOf(Area area) =>
    [
        new("C", AreaManager.Instance.AreasUnlocked.Count + AreaManager.Instance.AreasInProgress.Count),
        new("S", area.Space),
        new("T", TotalSpaceUnlocked),
    ];

    IEnumerable<string> IChecked.FindMistakes() => areaPrice.Count == 0 ? ["land needs an \"areaPrice\""] : [];
}
