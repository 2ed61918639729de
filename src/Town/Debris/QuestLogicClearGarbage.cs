/*
 * Runs a counting quest whose goal is set by its objective and which moves on by one for each
 * EntityGarbage that raises OnRemoved. Show points the camera at what can be cleared, preferring
 * pieces that can be collected at once.
 */
namespace Tervik.Town.Debris;

/// <summary>Asks the player to tidy up a little.</summary>
[StageName("Quests/ClearGarbage")]
public sealed class QuestLogicClearGarbage : QuestLogicCounter<QuestLogicClearGarbage_Objective>
{
    [Designer] public List<Item> RewardPerClick { get; private set; } = [];

    protected override List<Item> RewardPerDeed => RewardPerClick;
    protected override int Size => GetCost();

    /// <summary>
    /// Two per piece, so a goal of 10 costs 20; without an objective it is 0. Size uses the same
    /// figure.
    /// </summary>
    public override int GetCost() => 2 * (Obj?.Count ?? 0);

    /// <summary>
    /// OnGenerate caps Count at what lies about, so it can fall below MinAmount, and then the quest
    /// is not worth keeping.
    /// </summary>
    public override bool ShouldAbandon() => Obj == null || Obj.Count < Obj.MinAmount;

    public override QuestActions.Objective GetObjectivesInfo() => new(
        this, Language.Get("QuestClearGarbage"), Language.Get("QuestClearGarbage_hint"), Icons.basket_start.GetSprite(), Obj?.Progress ?? 0, Obj?.Count ?? 1);

    public override void Show()
    {
        var garbage = QuestLogicClearGarbage_Objective.Clickable;
        // What takes a tool that is at hand comes first.
        if (garbage.FindAll(one => one.CanCollect()) is { Count: > 0 } ready)
            garbage = ready;
        GameCamera.Instance.ShowObject(Root, garbage, false);
    }

    protected override void Listen() => EntityGarbage.OnRemoved += OnRemoved;

    protected override void StopListening() => EntityGarbage.OnRemoved -= OnRemoved;

    /// <summary>
    /// Which piece it was doesn't matter, even if it wasn't clickable when the goal was set.
    /// </summary>
    void OnRemoved(EntityGarbage garbage) => Counted();
}
