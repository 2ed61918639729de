namespace ExpressionParser;

/// <summary>A parsed formula.</summary>
public sealed class Expression
{
    readonly Parameter[] parameters;

    Expression(string text)
    {
        var parser = new ExpressionParser();
        ExpressionTree = parser.Parse(text);
        Parameters = parser.Parameters;
        parameters = [.. Parameters.Values];
    }

    public IValue ExpressionTree { get; }

    public Dictionary<string, Parameter> Parameters { get; }

    public double Value => ExpressionTree.Value;

    /// <summary>Sets an input; nothing when the formula has none of this name.</summary>
    public void Set(string name, double value)
    {
        // A formula has few inputs, so that looking at each is faster than hashing the name.
        foreach (var parameter in parameters)
            if (parameter.Name == name)
            {
                parameter.Set(value);
                return;
            }
    }

    /// <exception cref="ParseException">The text is no formula.</exception>
    public static Expression Parse(string text) => new(text);
}
