namespace Tervik.SDK.Values;

/// <summary>Two whole numbers, often the ends of a range.</summary>
public sealed class IntPair : _Pair
{
    [Designer] public int Left;
    [Designer] public int Right;

    public IntPair() { }

    public IntPair(int left, int right) => (Left, Right) = (left, right);

    /// <summary>From <see cref="Left"/> up to, but not, <see cref="Right"/>.</summary>
    public int GetRandom() => Chance.Range(Left, Right);
}
