/*
 * Parses the text once and keeps the tree together with its inputs. Value walks the tree anew at
 * each read, with what the Parameters hold at that moment.
 */
namespace ExpressionParser;

/// <summary>A parsed formula.</summary>
public sealed class Expression
{
    Expression(string text)
    {
        var parser = new ExpressionParser();
        ExpressionTree = parser.Parse(text);
        Parameters = parser.Parameters;
    }

    public IValue ExpressionTree { get; }

    public Dictionary<string, Parameter> Parameters { get; }

    public double Value => ExpressionTree.Value;

    /// <exception cref="ParseException">The text is no formula.</exception>
    public static Expression Parse(string text) => new(text);
}
