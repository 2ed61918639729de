namespace Tervik.Town.Orders;

/// <summary>Asks the player to fill so many orders of some kind, and knows whether he could fill one now.</summary>
public abstract class QuestLogicOrders : QuestLogicCounter
{
    /// <summary>The orders that count; null when they may have changed.</summary>
    List<QuestInfo>? targetQuests;

    /// <summary>Whether orders of a generator count.</summary>
    protected abstract bool IsRightTask(TaskData? generator);

    /// <summary>Leads to somebody who has such orders.</summary>
    public override void Show()
    {
        if (Givers.FirstOrDefault() is { } giver)
            GameCamera.Instance.ShowObject(Root, (EntityBase)giver, false);
    }

    protected override void Listen()
    {
        Tasks.OnGlobalQuestComplete += OnFilled;
        Tasks.OnGlobalQuestNew += OnChanged;
        Tasks.OnGlobalQuestReject += OnChanged;
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        Refresh(null);
    }

    protected override void StopListening()
    {
        Tasks.OnGlobalQuestComplete -= OnFilled;
        Tasks.OnGlobalQuestNew -= OnChanged;
        Tasks.OnGlobalQuestReject -= OnChanged;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        targetQuests = null;
    }

    /// <summary>Somebody has another order, or none.</summary>
    protected void Refresh(QuestInfo? changed)
    {
        if (changed != null && !IsRightTask(changed.Owner))
            return;
        targetQuests = null;
        IsReadyRefresh();
    }

    IEnumerable<ITaskUser> Givers => PlayerEntities.Current.GetEntities<EntityBase>().OfType<ITaskUser>().Where(giver => IsRightTask(giver.GetTaskGenerator()));

    void IsReadyRefresh()
    {
        targetQuests ??= [.. Givers.SelectMany(giver => giver.GetTasks() ?? []).OfType<QuestInfo>()];
        IsProgressReady = targetQuests.Exists(order => order is { IsComplete: false, Ready: true });
    }

    void OnChanged(Tasks book, QuestInfo order) => Refresh(order);

    void OnFilled(Tasks book, QuestInfo order)
    {
        if (!IsRightTask(order.Owner))
            return;
        Counted();
        targetQuests = null;
        // Whoever had it asks for something else by then.
        if (!IsMet())
            this.CallTimeout(IsReadyRefresh, 0);
    }

    void OnItemsChanged(int id, double change, SceneObject? source)
    {
        if (targetQuests?.Exists(order => order.Tasks.Exists(item => item.id == id)) == true)
            IsReadyRefresh();
    }
}
