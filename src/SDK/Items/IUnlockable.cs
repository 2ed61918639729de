namespace Tervik.SDK.Items;

/// <summary>A building that is locked or broken until the player has come far enough and pays for it.</summary>
public interface IUnlockable
{
    event Action<IUnlockable>? OnRepaired;

    bool IsRepaired { get; }

    /// <summary>The player's level from which it can be had.</summary>
    int GetUnlockLevel();

    /// <summary>Null when it is free.</summary>
    List<Item>? GetPrice();
}
