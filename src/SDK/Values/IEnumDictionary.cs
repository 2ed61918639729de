namespace Tervik.SDK.Values;

/// <summary>What content assigns to the members of an extensible set, such as a picture to each icon name.</summary>
public class IEnumDictionary<TEnum, TValue, TResult> : Dictionary<TEnum, TResult>
    where TEnum : class, IEnum<TValue>
    where TValue : notnull
{
    Dictionary<TValue, TResult>? references;

    public TResult? Get(TEnum? member) => member is null ? default : Get(member.Value);

    public TResult? Get(TValue? value)
    {
        references ??= this.ToDictionary(pair => pair.Key.Value!, pair => pair.Value);
        return references.GetOrDefault(value);
    }
}
