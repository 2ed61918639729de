namespace Tervik.SDK.Values;

/// <inheritdoc/>
public class CustomEnumDictionary<TEnum, TValue, TResult> : IEnumDictionary<TEnum, TValue, TResult>
    where TEnum : CustomEnum<TValue>
    where TValue : notnull;
