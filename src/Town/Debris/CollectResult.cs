namespace Tervik.SDK.Entities;

public enum CollectResult
{
    Success,

    /// <summary>Somebody was against it, or there is no room for what it gives.</summary>
    StorageError,

    /// <summary>The player lacks the tool.</summary>
    RequiredItemError,

    /// <summary>It can't be collected now.</summary>
    UnknownError,
}
