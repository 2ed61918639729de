namespace ExpressionParser;

/// <summary>A part of a formula that has a value.</summary>
public interface IValue
{
    double Value { get; }
}
