namespace Tervik.SDK.Entities;

/// <summary>Whether the player can have an item made.</summary>
public enum ProduceableResult
{
    /// <summary>Nothing makes it.</summary>
    Unknown = 0,
    Available = 1,

    /// <summary>The player has nothing that makes it, or only something broken.</summary>
    Unavailable = 2,
}
