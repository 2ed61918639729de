namespace Tervik.SDK.Items;

/// <summary>A formula for all definitions that share their settings with one of them.</summary>
public sealed class ExpressionBySettings
{
    [Designer] public DatabaseEntry? Entry { get; set; }
    [Designer] public ExpressionSavedArgs Expression { get; set; } = new();
}
