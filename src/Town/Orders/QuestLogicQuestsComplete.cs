/*
 * Counts filled orders whose generator matches a single number, Type, which is compared with the
 * generator's id or its category depending on filterType. The base class does the counting and
 * asks IsRightTask which orders and givers matter.
 */
using System.Globalization;

namespace Tervik.Town.Orders;

/// <summary>Asks the player to fill orders of a category, or of one generator.</summary>
[StageName("Quests/CompleteTasks")]
public sealed class QuestLogicQuestsComplete : QuestLogicOrders
{
    public enum Kind { ByCategory, ById }

    [Designer] public Kind filterType { get; private set; }

    /// <summary>The category's number, or the generator's id.</summary>
    [Designer] public int Type { get => category == "" ? field : Database.GetCategoryHash(category); private set; }

    /// <summary>The category by its name.</summary>
    [Designer] string category = "";
    [Designer] public int Count { get; private set; } = 5;

    protected override int Goal => Count;

    /// <summary>
    /// Null when filtering by category; the objective then falls back to the citizen icon.
    /// </summary>
    TaskData? Generator => filterType == Kind.ById ? TaskDatabase.Instance[Type] : null;
    string Label => filterType == Kind.ById ? Generator?.Name ?? "" : TaskDatabase.Instance.GetCategoryName(Type);

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this, Language.Get("QuestCompleteQuests") + (Label == "" ? "" : $": {Label.CapitalLocalize()}"), Language.Get("QuestCompleteQuests_hint"),
        Generator?.Icon ?? Icons.citizen.GetSprite(), Progress, Count);

    /// <summary>
    /// Once category has a name, Type is its hash in ById mode too, so a typed id matches only
    /// while no name is set.
    /// </summary>
    protected override bool IsRightTask(TaskData? generator) =>
        generator != null && Type == (filterType == Kind.ById ? generator.ID : generator.Category);

    protected override string Autoname() => string.Create(CultureInfo.InvariantCulture, $"CompleteTasks: {Label} x {Count}");
}
