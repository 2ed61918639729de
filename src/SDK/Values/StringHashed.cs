namespace Tervik.SDK.Values;

/// <summary>A name with its hash, by which animation states and targets are compared.</summary>
public sealed class StringHashed
{
    static readonly int emptyHash = HashOf("");

    string? value;

    public StringHashed() { }

    public StringHashed(string? value) => Value = value;

    [Designer]
    public string? Value
    {
        get => value;
        set
        {
            this.value = value;
            Hash = HashOf(value);
        }
    }

    public int Hash { get; private set; }

    public bool IsDefined => Hash != emptyHash;

    public override string ToString() => value ?? "";

    public static implicit operator string?(StringHashed? name) => name?.value;

    public static implicit operator int(StringHashed? name) => name?.Hash ?? emptyHash;

    public static implicit operator StringHashed(string? value) => new(value);

    public static StringHashed[] Convert(IList<string> values) => ExList.Select(values, value => new StringHashed(value));

    public static string?[] ToStrings(IList<StringHashed> names) => ExList.Select(names, name => name.value);

    public static int[] ToHashes(IList<StringHashed> names) => ExList.Select(names, name => name.Hash);

    static int HashOf(string? text)
    {
        var hash = 0u;
        foreach (var letter in text ?? "")
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
