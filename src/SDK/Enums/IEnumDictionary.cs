namespace Tervik.SDK.Enums;

/// <summary>What content assigns to the members of an extensible set, such as a picture to each icon name.</summary>
public class IEnumDictionary<TEnum, TValue, TResult>
    where TEnum : class, IEnum<TValue>
    where TValue : notnull
{
    [Designer] TValue[] keys = [];
    [Designer] TResult[] values = [];

    Dictionary<TValue, TResult>? references;

    public TResult? Get(TEnum? member) => member == null ? default : Get(member.Value);

    public TResult? Get(TValue? value)
    {
        references ??= Enumerable.Range(0, keys.Length).ToDictionary(i => keys[i], i => values[i]);
        return references.GetOrDefault(value);
    }
}
