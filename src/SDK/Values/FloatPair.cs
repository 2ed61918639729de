namespace Tervik.SDK.Values;

/// <summary>Two numbers, often the ends of a range.</summary>
public record struct FloatPair([property: Designer] float Left, [property: Designer] float Right)
{
    public readonly float GetRandom() => Chance.Range(Left, Right);
}
