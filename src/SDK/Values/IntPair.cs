namespace Tervik.SDK.Values;

/// <summary>Two whole numbers, often the ends of a range.</summary>
public record struct IntPair([property: Designer] int Left, [property: Designer] int Right)
{
    /// <summary>From <see cref="Left"/> up to, but not, <see cref="Right"/>.</summary>
    public readonly int GetRandom() => Chance.Range(Left, Right);
}
