/*
 * Adds no state to an item, so saving and loading are left to the base class.
 */
namespace Tervik.SDK.Quests;

/// <summary>One line of what an order asks for.</summary>
public sealed class QuestTask : Item
{
    public QuestTask() { }

    public QuestTask(int itemID, double itemCount) : base(itemID, itemCount) { }

    /// <summary>
    /// Takes only id and count; a count changed later in the source doesn't reach the task.
    /// </summary>
    public QuestTask(Item source) : base(source.id, source.Count) { }

    public QuestTask(ItemData item, double count) : base(item, count) { }

    public QuestTask(JsonObject? data) : base(data) { }

    public int itemID { get => id; set => id = value; }
    public double itemCount { get => Count; set => Count = value; }
    public Item Item => this;
}
