namespace Tervik.SDK.Values;

/// <summary>Two numbers, often the ends of a range.</summary>
public sealed class FloatPair : _Pair
{
    [Designer] public float Left;
    [Designer] public float Right;

    public FloatPair() { }

    public FloatPair(float left, float right) => (Left, Right) = (left, right);

    public float GetRandom() => Chance.Range(Left, Right);
}
