namespace ExpressionParser;

/// <summary>A named input. All places of a formula that name it share one.</summary>
public sealed class Parameter(string name) : Number(0)
{
    public string Name => name;

    public void Set(double value) => Value = value;
}
