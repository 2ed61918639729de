namespace Tervik.SDK.Values;

public sealed class Pair<T> : _Pair
{
    [Designer] public T Left = default!;
    [Designer] public T Right = default!;

    public Pair() { }

    public Pair(T left, T right) => (Left, Right) = (left, right);
}
