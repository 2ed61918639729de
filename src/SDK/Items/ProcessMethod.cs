namespace Tervik.SDK.Items;

/// <summary>What happens to goods for which a storage has no room: it takes what fits, nothing, or everything all the same.</summary>
public enum ProcessMethod : byte { Truncate, Reject, NoCheck }
