namespace Tervik.SDK.Configuration;

/// <summary>The parameters of one request, in the order in which they were added.</summary>
public sealed class MessageArgs : OrderedDictionary<StoreParamName, string?>;
