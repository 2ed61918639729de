/*
 * Keeps a text together with the hash that NameHash gives for it, and converts implicitly to
 * either. Setting Value is the one way to set Hash, so the two stay in step. The array helpers
 * convert whole lists through ExList.Select, keeping the order.
 */
namespace Tervik.SDK.Values;

/// <summary>A name with its hash, by which animation states and targets are compared.</summary>
public sealed class StringHashed
{
    string? value;

    /// <summary>
    /// Leaves Hash at 0 without asking NameHash, so IsDefined is false until Value is set.
    /// </summary>
    public StringHashed() { }

    public StringHashed(string? value) => Value = value;

    [Designer]
    public string? Value
    {
        get => value;
        set
        {
            this.value = value;
            Hash = NameHash.Of(value);
        }
    }

    public int Hash { get; private set; }

    public bool IsDefined => Hash != 0;

    public override string ToString() => value ?? "";

    public static implicit operator string?(StringHashed? name) => name?.value;

    public static implicit operator int(StringHashed? name) => name?.Hash ?? 0;

    public static implicit operator StringHashed(string? value) => new(value);

    public static StringHashed[] Convert(IList<string> values) => ExList.Select(values, value => new StringHashed(value));

    public static string?[] ToStrings(IList<StringHashed> names) => ExList.Select(names, name => name.value);

    public static int[] ToHashes(IList<StringHashed> names) => ExList.Select(names, name => name.Hash);
}
