namespace Tervik.Town.Orders;

/// <summary>The order board from near: a card for each order, and beside them what the chosen one is about.</summary>
public sealed class UIOrdersInterface : EntityWindowBase
{
    /// <summary>The time in which all cards appear.</summary>
    const float LoadTime = 0.5f;

    [Designer] GUIList orderList = null!;
    [Designer] Vector3 selectedScale = new(1.1f);

    /// <summary>For an order that can be sent.</summary>
    [Designer] UIOrderDetailPanel detailPanel = null!;

    /// <summary>For a place that is still empty.</summary>
    [Designer] UIQuestProgressBar timerPanel = null!;

    Routine? loading;

    static UIOrdersInterface() => Statics.OnReset(() => (Instance, questManager, OnAllItemsLoad) = (null, null, null));

    /// <summary>All cards have appeared.</summary>
    public static event Action? OnAllItemsLoad;

    public static UIOrdersInterface? Instance { get; private set; }

    /// <summary>The board that is shown, or was last.</summary>
    public static EntityBoard? questManager { get; private set; }

    public static QuestInfo?[] questList => questManager?.Tasks ?? [];

    /// <summary>The number of the chosen place; -1 for none.</summary>
    public int Selected { get; private set; } = -1;

    IEnumerable<UIOrderItem> Cards => orderList.Cast<UIOrderItem>();

    public override bool Open(EntityBase entity)
    {
        questManager = entity as EntityBoard;
        if (questManager == null || !Open())
            return false;
        questManager.OnGenerateTasks += Refresh;
        questManager.OnQuestComplete += Refresh;
        questManager.OnAvailable += RefreshDetail;
        return true;
    }

    public override void Initialize()
    {
        base.Initialize();
        Instance = this;
    }

    public void Refresh(QuestInfo? order)
    {
        Selected = -1;
        Load(order == null ? -1 : Array.IndexOf(questList, order));
    }

    public void Refresh(EntityBoard board) => Refresh(questList.Get(Selected));

    public void Refresh(EntityBoard board, QuestInfo order) => Close();

    public void SelectOrder(QuestInfo order) => SelectOrder(Array.IndexOf(questList, order));

    /// <summary>Shows what an order is about; below 0 that of the most promising one.</summary>
    public void SelectOrder(int index)
    {
        index = index < 0 ? CurrentOrder() : index;
        if (!questList.IsInRange(index))
            return;
        CardAt(Selected)?.OnDeselected();
        Selected = index;
        SetScale();
        CardAt(index)?.OnSelected();
        if (questList[index] is not { } order)
            return;
        if (order.time > 0)
            ShowTimer(order, index);
        else
            ShowDetail(order);
    }

    /// <summary>One that can be delivered, else one that isn't waiting, else the first.</summary>
    public int CurrentOrder()
    {
        var ready = Array.FindIndex(questList, order => order is { time: <= 0, Ready: true });
        return Math.Max(0, ready >= 0 ? ready : Array.FindIndex(questList, order => order is { time: <= 0 }));
    }

    public void ShowDetail(QuestInfo order)
    {
        timerPanel.SetActive(false);
        detailPanel.SetActive(true);
        detailPanel.Init(order);
    }

    public void ShowTimer(QuestInfo order, int index)
    {
        timerPanel.SetActive(true);
        detailPanel.SetActive(false);
        timerPanel.Init(order, index);
    }

    public void SetScale()
    {
        foreach (var card in Cards)
            card.Transform.LocalScale = card.index == Selected ? selectedScale : card.DefaultScale;
    }

    public void SetRotation()
    {
        foreach (var card in Cards)
            card.Transform.LocalRotation = card.DefaultRotation;
    }

    public void LoadAll()
    {
        isLoading = false;
        OnAllItemsLoad?.Invoke();
    }

    protected override bool TryOpen()
    {
        if (questManager is not { } board || !board.IsRepaired && !SoaringText.RequireLevel(board.RequiredLevel))
            return false;
        // A tap on a board with rewards takes those first.
        return !board.GotRewards || !board.IsAvailable;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Load(-1);
    }

    protected override void OnClose()
    {
        questManager?.OnGenerateTasks -= Refresh;
        questManager?.OnQuestComplete -= Refresh;
        questManager?.OnAvailable -= RefreshDetail;
        this.StopCoroutine(ref loading);
        base.OnClose();
    }

    /// <summary>The cards go with the window, not before it.</summary>
    protected override void OnAnimatorFinish()
    {
        timerPanel.SetActive(false);
        detailPanel.SetActive(false);
        orderList.Clear();
        Selected = -1;
    }

    /// <summary>The vehicle is back and can take another order.</summary>
    void RefreshDetail() => SelectOrder(Selected);

    UIOrderItem? CardAt(int index) => index < 0 ? null : (UIOrderItem?)orderList[index];

    void Load(int current) => this.StartCoroutine(LoadCards(current), ref loading);

    IEnumerator LoadCards(int current)
    {
        isLoading = true;
        orderList.Clear();
        for (var i = 0; i < questList.Length; i++)
        {
            var card = orderList.GetItem<UIOrderItem>(i, true)!;
            card.Set(questList[i], "", i);
            card.Anims.Speed = 0;
        }
        SelectOrder(current);
        SetRotation();
        foreach (var card in Cards.ToList())
        {
            card.Anims.Speed = 1;
            yield return Wait.Seconds(LoadTime / questList.Length);
        }
        LoadAll();
    }
}
