/*
 * Keeps the orders a player is working on and the ids of the premade ones already done. Given a
 * generator, it tries that generator's premade orders before having one generated; orders leave
 * through QuestComplete, QuestReject or QuestCancel. Adding or removing an order changes the list
 * first and then, unless silenced, raises an event. The handlers joined in OnWake pass that event
 * on to the static ones and to OnUpdate, which sums the requested items afresh. Only the ids of
 * done premade orders are serialized here.
 */
namespace Tervik.SDK.Quests;

/// <summary>The player's book of orders: which are active, and which premade ones were done. Whoever holds an order saves it.</summary>
public sealed class Tasks : PlayerStored<Tasks>, PlayerItems.IItemRequester
{
    public const string NameShort = "cq";
    public const string NameFull = "Tasks";

    /// <summary>
    /// The last JSON read or built, handed out again by Serialize until something sets changed.
    /// </summary>
    JsonObject? serialized;
    bool changed;

    /// <summary>What all active orders ask for together, by item id.</summary>
    double[] requestList = [];

    /// <summary>
    /// Static events outlive a single book, so the reset drops their listeners together.
    /// </summary>
    static Tasks() => Statics.OnReset(() =>
        (OnGlobalQuestNew, OnGlobalQuestComplete, OnGlobalQuestReject, OnGlobalUpdate) = (null, null, null, null));

    public static event Action<Tasks, QuestInfo>? OnGlobalQuestNew;
    public static event Action<Tasks, QuestInfo>? OnGlobalQuestComplete;

    /// <summary>An order was rejected or taken back.</summary>
    public static event Action<Tasks, QuestInfo>? OnGlobalQuestReject;
    public static event Action<Tasks>? OnGlobalUpdate;

    public event Action? OnUpdate;
    public event Action<QuestInfo>? OnQuestNew;
    public event Action<QuestInfo>? OnQuestComplete;

    /// <inheritdoc cref="OnGlobalQuestReject"/>
    public event Action<QuestInfo>? OnQuestReject;

    /// <summary>The seconds before somebody asks for something again, for the player's level L.</summary>
    [Designer] public Expression QuestWaitTime { get; private set; } = new("60 + L * 5");

    /// <summary>The level from which there are orders.</summary>
    [Designer] public int AppearLevel { get; set; }

    /// <summary>
    /// Add and remove through the methods below: the list itself raises no event, and the requested
    /// sums are rebuilt only on OnUpdate.
    /// </summary>
    public List<QuestInfo> ActiveQuests { get; } = [];

    /// <summary>The complex ids of premade orders that were done or rejected.</summary>
    public List<int> CompletePremades { get; } = [];

    public bool IsReady => Player.level >= AppearLevel;
    public bool IsAvailable => IsReady;

    /// <summary>
    /// Reads the sum made at the last OnUpdate; nothing is counted here.
    /// </summary>
    public double GetItemRequested(int itemId) => requestList.Get(itemId);

    /// <summary>
    /// Compares the ID alone, without the owner, and the first match in the list wins.
    /// </summary>
    public QuestInfo? FindQuest(short id) => ActiveQuests.Find(order => order.ID == id);

    /// <summary>The first order that asks for an item.</summary>
    public QuestInfo? FindQuest(ItemData item) => ActiveQuests.Find(order => order.Tasks.Exists(task => task.itemID == item.ID));

    public void AddQuest(QuestInfo order)
    {
        // An order already in the list is left as it is and raises no second event.
        if (ActiveQuests.Contains(order))
            return;
        order.State = QuestState.Active;
        ActiveQuests.Add(order);
        OnQuestNew.Execute(order);
    }

    /// <summary>Takes the generator's next premade order, or else a generated one.</summary>
    public QuestInfo? AddQuest(TaskData? generator) => Add(generator, separateTasks: false);

    /// <summary>The same, with rewards that tell what each line is worth.</summary>
    public QuestInfo? AddQuestMultipleTask(TaskData? generator) => Add(generator, separateTasks: true);

    /// <summary>Several orders; those that are generated ask for a single thing each.</summary>
    public List<QuestInfo>? AddQuests(TaskData? generator, int count)
    {
        if (generator == null)
        {
            Log.Error("TaskData is null! Can't genereate a quests.");
            return null;
        }
        var orders = new List<QuestInfo>();
        while (orders.Count < count)
        {
            // AddQuest must run before the next round, because an active premade order is no
            // longer available and GetPremade then moves on to the next. With a count of 3 and one
            // premade order available, the first round adds that one and the second takes at most
            // 2 from the generated batch.
            List<QuestInfo> batch = GetPremade(generator) is { } premade ? [premade] : generator.GenerateMulti(null);
            // Without this an empty batch would keep the loop running for ever.
            if (batch.Count == 0)
                break;
            foreach (var order in batch.Take(count - orders.Count))
            {
                AddQuest(order);
                orders.Add(order);
            }
        }
        return orders;
    }

    /// <summary>Takes back an order that its holder had saved.</summary>
    public QuestInfo? AddQuest(JsonObject data)
    {
        var id = data.Get("id", -1);
        // An id from 0 up names a premade order, found by id and owner together; below 0 the order
        // was generated and is filled from the data alone. The clone takes the saved state, so
        // that the generator's own record stays as designed.
        var order = id < 0 ? new QuestInfo() : GetPremadeById(QuestInfo.MakeComplexID(id, data.Get("ow", -1)))?.Clone();
        if (order == null)
        {
            Log.Error("Premade quest not found");
            return null;
        }
        order.Deserialize(data);
        // A finished order is still returned to its holder, but does not become active again.
        if (!order.IsComplete)
            AddQuest(order);
        return order;
    }

    /// <summary>Whether a premade order may be offered now.</summary>
    public bool QuestIsAvaliable(PremadeQuest premade) =>
        Player.Current.level >= premade.Level
        && !CompletePremades.Contains(premade.ComplexID)
        && !ActiveQuests.Exists(order => order.ComplexID == premade.ComplexID)
        && premade.PreviousQuests.TrueForAll(id => CompletePremades.Contains(QuestInfo.MakeComplexID(id, premade.OwnerID)))
        && premade.RequiredQuests.TrueForAll(id => Player.Quests()!.IsPlayingOrComplete(QuestDatabase.Instance?[id]));

    /// <summary>
    /// The order of the list decides, so an earlier premade order goes first as soon as it is
    /// available. Callers get a clone to change, or null if none may be offered.
    /// </summary>
    public QuestInfo? GetPremade(IEnumerable<PremadeQuest> premades) => premades.FirstOrDefault(QuestIsAvaliable)?.Clone();

    public QuestInfo? GetPremade(TaskData? generator) => generator == null ? null : GetPremade(generator.PremadeQuests);

    public bool GotPremade(TaskData generator) => generator.PremadeQuests.Exists(QuestIsAvaliable);

    /// <summary>The generator's own record.</summary>
    public static PremadeQuest? GetPremadeById(int complexId) =>
        TaskDatabase.Instance?[QuestInfo.GetOwnerID(complexId)]?.PremadeQuests.Find(premade => premade.ID == QuestInfo.GetQuestID(complexId));

    /// <summary>Lets a premade order be offered again.</summary>
    public void ResetCompletionFlag(int complexId)
    {
        CompletePremades.Remove(complexId);
        changed = true;
    }

    public bool QuestComplete(QuestInfo? order, bool silent)
    {
        if (order == null)
            return false;
        // Closing comes before the event, so listeners find the order gone from ActiveQuests and
        // its state already Complete.
        Close(order);
        // When silent, neither the listeners nor the refresh of the requested sums that hangs on
        // OnUpdate are run.
        if (!silent)
            OnQuestComplete.Execute(order);
        return true;
    }

    /// <summary>
    /// A premade order is judged by the saved ids and not by its own state, so after
    /// ResetCompletionFlag it can count as open again.
    /// </summary>
    public bool QuestIsComplete(QuestInfo? order) => order is PremadeQuest ? CompletePremades.Contains(order.ComplexID) : order is { IsComplete: true };

    /// <summary>The player doesn't want it. A premade order counts as done then.</summary>
    public bool QuestReject(QuestInfo? order)
    {
        // The pattern also turns away null.
        if (order is not { IsSkipable: true })
            return false;
        Close(order);
        OnQuestReject.Execute(order);
        return true;
    }

    /// <summary>Takes an order back. A premade one may be offered again.</summary>
    public bool QuestCancel(QuestInfo? order)
    {
        if (order == null)
            return false;
        // Remove sets changed afterwards, so the id taken out here reaches the next Serialize.
        if (order is PremadeQuest)
            CompletePremades.Remove(order.ComplexID);
        Remove(order, QuestState.None);
        OnQuestReject.Execute(order);
        return true;
    }

    public override JsonObject Serialize()
    {
        // Only CompletePremades goes into the JSON, so adding an order need not set changed.
        if (serialized == null || changed)
            serialized = new() { ["cmp"] = _ISerializeableHelpers.ToJsonArray(CompletePremades) };
        return serialized;
    }

    public override void BeforeDeserialize(JsonObject? data)
    {
        // Deserialize appends to CompletePremades, so the lists must be emptied first or old ids
        // would remain.
        ActiveQuests.Clear();
        CompletePremades.Clear();
        Array.Clear(requestList);
    }

    public override void Deserialize(JsonObject? data)
    {
        (serialized, changed) = (data, false);
        CompletePremades.AddRange((data.GetWhole<JsonArray>("cmp") ?? []).Select(id => ExSystemObject.Cast(id, 0)));
    }

    public override bool LaunchPadTest()
    {
        var isSound = true;
        foreach (var generator in TaskDatabase.Instance ?? [])
            foreach (var premade in generator.PremadeQuests)
            {
                // The &= evaluates Test even after a failure, so one run logs the broken entries
                // of all generators.
                isSound &= Test(premade.Tasks, $"{NameFull} . 1. Premade quest's task in {generator.Name} is null");
                isSound &= Test(premade.Rewards, $"{NameFull} . 2. Premade quest's reward in {generator.Name} is null");
            }
        if (isSound)
            Log.Info("Tasks is Ok.");
        // True means that mistakes were found.
        return !isSound;
    }

    protected override void OnWake()
    {
        // The static event is read inside the lambda at each raise, so listeners who join after
        // OnWake are reached too.
        OnQuestNew += order => Tell(OnGlobalQuestNew, order);
        OnQuestComplete += order => Tell(OnGlobalQuestComplete, order);
        OnQuestReject += order => Tell(OnGlobalQuestReject, order);
        // Joined before the global update, so that listeners of OnGlobalUpdate already read the
        // new sums.
        OnUpdate += RefreshRequestList;
        OnUpdate += () => OnGlobalUpdate.Execute(this);
        // Ids serve as indexes, hence the extra slot: a MaxID of 5 needs 6 places, 0 to 5.
        requestList = new double[ItemDatabase.Instance.MaxID + 1];
    }

    static bool Test(IEnumerable<Item?> items, string complaint)
    {
        // Counts entries whose item is missing; an entry that is itself null does not match the
        // pattern and passes.
        var broken = items.Count(item => item is { Data: null });
        for (var i = 0; i < broken; i++)
            Log.Error(complaint);
        return broken == 0;
    }

    QuestInfo? Add(TaskData? generator, bool separateTasks)
    {
        if (generator == null)
        {
            Log.Error("TaskData is null! Can't genereate a quest.");
            return null;
        }
        // The flag separateTasks matters only if no premade order is available and one is
        // generated.
        var order = GetPremade(generator) ?? generator.Generate(null, separateTasks)!;
        AddQuest(order);
        return order;
    }

    void Close(QuestInfo order)
    {
        if (order is PremadeQuest)
            CompletePremades.Add(order.ComplexID);
        Remove(order, QuestState.Complete);
    }

    void Remove(QuestInfo order, QuestState state)
    {
        // Sets changed for Close and QuestCancel too, which rely on it to have their edits of
        // CompletePremades saved.
        order.State = state;
        ActiveQuests.Remove(order);
        changed = true;
    }

    void Tell(Action<Tasks, QuestInfo>? listeners, QuestInfo order)
    {
        // The specific event goes out before OnUpdate, so its listeners still see the sums from
        // before this change.
        listeners.Execute(this, order);
        OnUpdate.Execute();
    }

    void RefreshRequestList()
    {
        // Rebuilt from zero, so orders that left need no subtraction. Two orders asking for 3 and
        // 2 of item 7 give 5 at index 7; an id outside the array is logged and skipped.
        Array.Clear(requestList);
        foreach (var order in ActiveQuests)
            for (var i = order.Tasks.Count - 1; i >= 0; i--)
                if (requestList.IsInRange(order.Tasks[i].itemID))
                    requestList[order.Tasks[i].itemID] += order.Tasks[i].itemCount;
                else
                    Log.Error($"Unknown item with ID {order.Tasks[i].itemID} in task at pos {i} from {order.Tasks[i].Name}");
    }
}
