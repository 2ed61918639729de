namespace Tervik.Town.Bank;

/// <summary>A chest with a gift for every day.</summary>
public interface IDailyChest
{
    bool IsUnlocked { get; }

    /// <summary>The player's level from which it opens.</summary>
    int MinLevel { get; }
}

/// <summary>One for subscribers alone.</summary>
public interface ISubscriptionChest : IDailyChest;
