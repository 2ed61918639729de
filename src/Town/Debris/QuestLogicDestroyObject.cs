namespace Tervik.Town.Debris;

/// <summary>Asks the player to clear away all of what stands in the way.</summary>
[StageName("Quests/DestroyObject")]
public sealed class QuestLogicDestroyObject : QuestLogicCounter<QuestLogicDestroyObject_Objective>
{
    /// <summary>The text's tag; that of the hint ends in "_hint".</summary>
    [Designer] public string local { get; private set; } = "QuestDestroyObject";
    [Designer] public List<Item> RewardPerClick { get; private set; } = [];

    protected override List<Item> RewardPerDeed => RewardPerClick;
    protected override int Size => GetCost();

    /// <summary>The first kind of which something is left.</summary>
    EntityData? Next => Obj?.targets.Find(kind => PlayerEntities.Current.GetEntities(kind).Count > 0);

    public override int GetCost() => 2 * (Obj?.Count ?? 0);

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, Language.Get(local), Language.Get($"{local}_hint"), Next?.Icon, Obj?.Progress ?? 0, Obj?.Count ?? 1);

    public override void Show() => GameCamera.Instance.ShowObject(Root, Next);

    protected override void Listen() => EntityComplexCollectable.OnLastStep += OnLastStep;

    protected override void StopListening() => EntityComplexCollectable.OnLastStep -= OnLastStep;

    void OnLastStep(EntityComplexCollectable cleared)
    {
        if (Obj?.targets.Contains(cleared.EntityData) == true)
            Counted();
    }
}
