namespace Tervik.SDK.Items;

/// <summary>A row of a price table: what everything up to some amount costs.</summary>
public sealed class ValuePrice
{
    /// <summary>The largest amount for which the row holds.</summary>
    [Designer] public int Value { get; set; }
    [Designer] public int Price { get; set; }

    /// <summary>Takes the place of the price, if there is one: a formula of V, the amount, and L, the player's level.</summary>
    [Designer] public ExpressionSavedArgs Expression { get; set; } = new();
}
