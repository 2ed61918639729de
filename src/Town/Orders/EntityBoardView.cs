/*
 * Keeps a row of notes in step with the board's places, matched by index. Listen hooks item
 * changes, repair and the board's order events, which all lead to a full Refresh, and Ignore has
 * to take off the same handlers.
 */
namespace Tervik.Town.Orders;

/// <summary>Pins a small note onto the board for every order, and marks those that can be delivered.</summary>
public sealed class EntityBoardView : ViewOf<EntityBoard>
{
    [Designer] BoardTaskView[] tasks = [];

    protected override void Listen(EntityBoard owner)
    {
        PlayerItems.Current.ItemsUpdatedEvent += OnItems;
        owner.OnRepaired += OnRepaired;
        owner.OnGenerateTasks += OnGenerated;
        owner.OnQuestComplete += OnOrder;
        // The board sets the order's wait time before it raises this, so Refresh already sees the
        // order as waiting.
        owner.OnQuestRejected += OnOrder;
        Refresh();
    }

    protected override void Ignore(EntityBoard owner)
    {
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItems;
        owner.OnRepaired -= OnRepaired;
        owner.OnGenerateTasks -= OnGenerated;
        owner.OnQuestComplete -= OnOrder;
        owner.OnQuestRejected -= OnOrder;
    }

    void OnItems(int id, double count) => Refresh();
    void OnRepaired(IUnlockable board) => Refresh();
    void OnGenerated(EntityBoard board) => Refresh();
    void OnOrder(EntityBoard board, QuestInfo order) => Refresh();

    void Refresh()
    {
        for (var i = 0; i < tasks.Length; i++)
        {
            var order = Owner!.Tasks.Get(i);
            tasks[i].SceneObject.IsOn = order is { State: QuestState.Active or QuestState.Complete, Tasks.Count: > 0 };
            // A rejected order keeps its place with a time above 0, so it stays unmarked even if
            // the goods are there.
            tasks[i].Ready = order is { Ready: true, time: <= 0 };
        }
    }
}
