/*
 * Brings the visitors of MobQueue to Position one at a time, with Progress as the index of the
 * present one. Invite finds or creates that visitor and sees that it has an order. OnServed hears
 * of a filled order, counts it, removes the visitor and invites the next until the goal is met.
 */
namespace Tervik.Town.Visitors;

/// <summary>Lets visitors come one after the other, each when the one before was served.</summary>
[StageName("Quests/CompleteTasksQueue")]
public sealed class QuestFeedMobsQueue : QuestLogicCounter
{
    [Designer] public List<EntityData> MobQueue { get; private set; } = [];
    [Designer] public Vector3 Position { get; private set; }

    /// <summary>The id of the orders whose icon stands for what they ask.</summary>
    [Designer] int generator = 2;

    protected override int Goal => MobQueue.Count;

    TaskData? taskGenerator => TaskDatabase.Instance[generator];

    EntityData Current => MobQueue[Progress];

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get("QuestCompleteTasks", string.Join(", ", MobQueue.Select(guest => guest.Name.CapitalLocalize()))), taskGenerator?.Icon, Progress, Goal);

    public override void Show() =>
        GameCamera.Instance.ShowObject(Root, MobQueue.Find(kind => PlayerEntities.Current.GetEntity(kind) != null));

    protected override void OnStart() => Invite();

    protected override void Listen() => EntityNPC.OnGlobalQuestComplete += OnServed;

    protected override void StopListening() => EntityNPC.OnGlobalQuestComplete -= OnServed;

    /// <summary>Whoever came before the game was closed is still there.</summary>
    void Invite()
    {
        var visitor = PlayerEntities.Current.GetEntity(Current) ?? EntityBase.Create(Current, Position, 0, PlayerEntities.Current);
        if (visitor is not EntityCitizen citizen)
            return;
        citizen.ViewObjectCreate();
        if (citizen.Quest is not { State: QuestState.Active })
            citizen.GiveQuest(null);
    }

    void OnServed(EntityNPC giver, QuestInfo order, bool isFilled)
    {
        // Rejected orders come through the same event, also one that Destroy may raise below.
        if (!isFilled || IsMet())
            return;
        // Read before Counted moves Progress on. With three visitors and Progress 0 this is index
        // 0, and Invite then takes index 1; after the third, Progress 3 is past the end of
        // MobQueue, so Current must not be read.
        var served = Current;
        Counted();
        PlayerEntities.Current.GetEntity(served)?.Destroy(isClearing: false, removeViewObject: true);
        if (!IsMet() && IsPlaying)
            Invite();
    }
}
