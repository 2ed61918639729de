namespace Tervik.World.Quests;

/// <summary>An objective that asks for so many deeds as the town allows, and rewards each.</summary>
public abstract class QuestLogicCounter<T> : QuestLogic<T> where T : CountingObjective, new()
{
    protected abstract List<Item> RewardPerDeed { get; }

    /// <summary>How many times the reward is given.</summary>
    protected virtual int Size => Obj?.Count ?? 0;

    public override bool ShouldAbandon() => Obj is not { Count: > 0 };

    public override bool IsMet() => Obj is { Count: > 0 } goal && goal.Progress >= goal.Count;

    public override Item[]? GetBonusReward() => RewardPerDeed.Times(Size);

    protected void Counted()
    {
        if (Obj == null)
            return;
        Obj.Progress++;
        Progressed();
    }
}
