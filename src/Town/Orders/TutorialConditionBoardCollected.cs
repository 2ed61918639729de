namespace Tervik.Town.Orders;

/// <summary>Waits until the order board is as a lesson needs it.</summary>
[StageName("Behaviour/EntityBoard_CheckState")]
public sealed class TutorialConditionBoardCollected : TutorialCondition
{
    public enum Mode
    {
        /// <summary>An order can be sent.</summary>
        OrderReady,

        /// <summary>Rewards wait on the board.</summary>
        GotReward,

        /// <summary>None do any more.</summary>
        RewardCollected,

        /// <summary>No order can be sent.</summary>
        OrderNotReady,

        /// <summary>An order was sent.</summary>
        QuestDone,

        /// <summary>The same, unless the vehicle is here.</summary>
        OnDelivery,

        /// <summary>Nobody asks for anything.</summary>
        NoTasks,
    }

    EntityBoard? board;

    [Designer] public Mode State { get; set; } = Mode.RewardCollected;

    protected override void Begin()
    {
        board = GetTarget<EntityBoard>();
        if (board == null)
            Log.Error("Board not found");
        base.Begin();
    }

    protected override bool Holds() => board == null || IsReached(board);

    protected override void Subscribe()
    {
        if (State is Mode.OrderReady or Mode.OrderNotReady)
            PlayerItems.Current.ItemsUpdatedEvent += OnItems;
        else if (State == Mode.GotReward)
            board!.OnAvailable += Check;
        else if (State == Mode.RewardCollected)
            board!.OnCollectReward += OnCollected;
        else if (State is Mode.QuestDone or Mode.OnDelivery)
            board!.OnQuestComplete += OnSent;
    }

    protected override void Unsubscribe()
    {
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItems;
        board?.OnAvailable -= Check;
        board?.OnCollectReward -= OnCollected;
        board?.OnQuestComplete -= OnSent;
        board = null;
    }

    protected override string Autoname() => $"Board Check States: {State}";

    bool IsReached(EntityBoard board) => State switch
    {
        Mode.OrderReady => IsAnyReady(board),
        Mode.GotReward => board.GotRewards,
        Mode.RewardCollected => !board.GotRewards,
        Mode.OrderNotReady => !IsAnyReady(board),
        Mode.OnDelivery => board.IsAvailable,
        Mode.NoTasks => board.Tasks is not [{ Tasks.Count: > 0 }, ..],
        _ => false,
    };

    /// <summary>A rejected order is complete too, but nobody can send it.</summary>
    static bool IsAnyReady(EntityBoard board) => Array.Exists(board.Tasks, order => order is { time: <= 0, Ready: true });

    void OnItems(int id, double change) => Check();

    void OnCollected(bool isTaken) => CompleteIf(isTaken);

    void OnSent(EntityBoard board, QuestInfo order) => Complete();
}
