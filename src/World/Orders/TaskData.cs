namespace Tervik.SDK.Quests;

/// <summary>Makes orders for one kind of holder: from what goods, and for what rewards. First it offers those that a designer wrote.</summary>
public sealed partial class TaskData : DatabaseEntry<TaskDatabase, TaskData, TaskDatabase.CategorySettings>
{
    [Designer] public WeightedList RequestList { get; private set; } = new();
    [Designer] public WeightedList RewardList { get; private set; } = new() { CheckItemLevels = false };

    /// <summary>Known to every formula of its orders.</summary>
    [Designer] public List<Expression.Arg> Arguments { get; private set; } = [];

    /// <summary>In the order in which they are offered.</summary>
    [Designer] public List<PremadeQuest> PremadeQuests { get; private set; } = [];

    public override void Init()
    {
        foreach (var premade in PremadeQuests)
            premade.OwnerID = ID;
    }

    public override IEnumerable<string> FindMistakes()
    {
        foreach (var mistake in base.FindMistakes())
            yield return mistake;
        if (PremadeQuests.Count > 0 && ID >= short.MaxValue)
            yield return $"the id of a generator with premade orders must be less than {short.MaxValue}";
        foreach (var same in PremadeQuests.GroupBy(premade => premade.ID).Where(same => same.Key < 0 || same.Count() > 1))
            yield return same.Key < 0 ? "every premade order needs an \"id\"" : $"several premade orders have the id {same.Key}";
    }
}
