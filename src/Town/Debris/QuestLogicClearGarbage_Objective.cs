/*
 * Sets the goal of the tidying quest from the garbage that is clickable and within the player's
 * level at the moment of generation.
 */
namespace Tervik.Town.Debris;

/// <summary>A share of what lies about.</summary>
public sealed class QuestLogicClearGarbage_Objective : CountingObjective
{
    [Designer] public float Koef { get; private set; }
    [Designer] public int MinAmount { get; private set; } = 3;
    [Designer] public int MaxAmount { get; private set; } = 100;

    /// <summary>What the player can clear now.</summary>
    public static List<EntityGarbage> Clickable =>
        PlayerEntities.Current.GetEntities<EntityGarbage>().FindAll(garbage =>
            garbage.GetData<ComponentMapObjectData>() is { IsClickable: true } && garbage.Player.level >= (garbage.ItemRequired?.Level ?? 0));

    public override void OnGenerate()
    {
        var there = Clickable.Count;
        // With the default limits and a Koef of 0.5, 21 pieces give 3 + 0.5 * 18 = 12. With 2
        // pieces the result is 2, below MinAmount.
        Count = Math.Min(Math.Min(MaxAmount, there), (int)MathF.Round(MinAmount + Koef * (there - MinAmount)));
    }
}
