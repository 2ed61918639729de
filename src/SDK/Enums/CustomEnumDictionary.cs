namespace Tervik.SDK.Enums;

/// <inheritdoc/>
public class CustomEnumDictionary<TEnum, TValue, TResult> : IEnumDictionary<TEnum, TValue, TResult>
    where TEnum : CustomEnum<TValue>
    where TValue : notnull;
