namespace Tervik.Town.Visitors;

/// <summary>What somebody in the town would like to have, and what he gives for it.</summary>
public sealed class UIMobsInterface : EntityWindowBase
{
    /// <summary>What he asks for, to be dragged to him, and what he pays.</summary>
    [Designer] GUIList taskItems = null!;
    [Designer] GUIList rewardItems = null!;

    /// <summary>Closes the window and keeps the order.</summary>
    [Designer] Button waitButton = null!;
    [Designer] Button noButton = null!;
    [Designer] ModeSwitcher? giveLook;

    /// <summary>Goes on to the next one who has an order.</summary>
    [Designer] Button nextMobButton = null!;
    [Designer] SceneObject needs = null!;
    [Designer] Text MobNameText = null!;
    [Designer] Text? speech;

    /// <summary>Shows who asks, since he may stand behind a house.</summary>
    [Designer] MobPrefabPool figure = null!;

    readonly List<EntityNPC> activeMobs = [];

    /// <summary>How many of his lines each has said, by name.</summary>
    readonly Dictionary<string, int> said = [];

    EntityNPC? _entityCustomer;

    /// <summary>What the order takes. The order itself stays as it is.</summary>
    List<Item> _needs = [];

    /// <summary>How near the camera was before; 0 when it wasn't moved.</summary>
    float sourceZoom;

    /// <summary>Whoever wants nothing only says hello.</summary>
    public override bool Open(EntityBase entity)
    {
        if (entity is not EntityNPC npc)
            return false;
        npc.Speak();
        if (npc.Quest == null)
        {
            npc.PlayHello();
            BubbleDialog.Show(npc.BubbleNode, null, WordsOf(npc), closeOnAnyClick: true, showButton: false, null);
            return false;
        }
        if (!Open())
            return false;
        Init(npc);
        sourceZoom = GameCamera.Instance?.zoomTarget ?? 0;
        Show(npc);
        return true;
    }

    public void Init(EntityNPC npc)
    {
        _entityCustomer = npc;
        var order = npc.Quest;
        needs.IsOn = rewardItems.SceneObject.IsOn = true;
        noButton.SceneObject.IsOn = order is not { IsSkipable: false };
        MobNameText.Value = npc.name.Localize();
        speech?.Value = WordsOf(npc);
        figure.Init(npc.EntityData.prefab?.Root);
        taskItems.Clear();
        _needs = PlayerItems.AddItemsToListWithoutDuplicates(order?.Tasks ?? [], new List<Item>());
        ShowNeeds();
        InitReward(order?.Rewards ?? []);
        npc.StopMoving();
    }

    public void TrySell()
    {
        if (_entityCustomer.OrNull()?.Quest is not { } order || order is { IsSkipable: false, Ready: false })
            return;
        var npc = _entityCustomer!;
        Payment.Pay(_needs, () =>
        {
            if (npc.IsAlive() && npc.TryCompleteQuest())
                Close();
        }, null, npc.ViewGameObject);
    }

    public void OnRecieptEnter() => TrySell();

    public void CancelQuest()
    {
        _entityCustomer.OrNull()?.TryRejectQuest();
        Close();
    }

    public void NextMob()
    {
        LetGo();
        var next = activeMobs[(activeMobs.IndexOf(_entityCustomer!) + 1) % activeMobs.Count];
        Init(next);
        next.Speak();
        Show(next);
    }

    public override void Initialize()
    {
        base.Initialize();
        waitButton.Clicked.Raised += Close;
        noButton.Clicked.Raised += CancelQuest;
        nextMobButton.Clicked.Raised += NextMob;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        DragItemPrefab.OnDragEnd += OnDragEnd;
        PlayerItems.Current.ItemsUpdatedEvent += OnItems;
        activeMobs.Clear();
        activeMobs.AddRange(PlayerEntities.Current.GetEntities<EntityNPC>(npc => npc.Quest != null && npc.ViewObject.IsAlive()));
        nextMobButton.SceneObject.IsOn = activeMobs.Count > 1;
    }

    protected override void OnClose()
    {
        base.OnClose();
        DragItemPrefab.OnDragEnd -= OnDragEnd;
        PlayerItems.Current?.ItemsUpdatedEvent -= OnItems;
        LetGo();
        _entityCustomer = null;
        if (sourceZoom > 0)
            GameCamera.Instance?.Zoom(sourceZoom, false);
        sourceZoom = -1;
    }

    /// <summary>Everybody goes through his lines before he begins again.</summary>
    string WordsOf(EntityNPC npc)
    {
        var line = said.GetValueOrDefault(npc.name) + 1;
        if (!Language.Has($"{npc.name}_info_{line}"))
            line = 1;
        said[npc.name] = line;
        return Language.Get(line == 1 ? $"{npc.name}_info" : $"{npc.name}_info_{line}");
    }

    static void Show(EntityNPC npc)
    {
        GameCamera.Instance?.Show(npc, 0, false);
        GameCamera.Instance?.Zoom(GameCamera.ZoomLevel.Close, false);
    }

    /// <summary>Whoever still waits for something walks on. The others know themselves what to do next.</summary>
    void LetGo()
    {
        if (_entityCustomer.OrNull() is { CurrentEntityState: EntityState.QUEST, Quest: not null } npc)
            npc.StartMoving();
    }

    void OnDragEnd(int item, bool isCanceled)
    {
        if (!isCanceled)
            TrySell();
    }

    /// <summary>Only gains are news: what goes meanwhile goes to him.</summary>
    void OnItems(int id, double change)
    {
        if (change > 0 && _needs.Exists(need => need.id == id))
            ShowNeeds();
    }

    /// <summary>Compares what he asks for with what there is.</summary>
    void ShowNeeds()
    {
        var isActive = _entityCustomer!.Quest is null or { Ready: true } or { IsSkipable: true };
        giveLook?.SetMode(PlayerItems.Current.CanRemoveItems(_needs) ? "ready" : "missing");
        for (var i = 0; i < _needs.Count; i++)
            taskItems.GetItem<ItemPrefab>(i, true)!.Init(_needs[i], true, isActive, true);
    }

    void InitReward(List<QuestReward?> rewards)
    {
        rewardItems.Clear();
        foreach (var (i, reward) in rewards.OfType<QuestReward>().Where(reward => reward.Visibility == QuestRewardVisibility.Normal).Index())
            rewardItems.GetItem<ItemPrefab>(i, true)!.Init(reward, false, true, true);
    }
}
