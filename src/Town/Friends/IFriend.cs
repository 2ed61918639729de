namespace Tervik.Town.Friends;

/// <summary>A friend who plays too.</summary>
public interface IFriend
{
    /// <summary>The answer to a request for his town.</summary>
    event Action<IFriend, FriendStatus>? OnServerResponse;

    string Id { get; }
    string Name { get; }
    int Level { get; }
    FriendStatus Status { get; }

    /// <summary>When his profile was last looked for, by the game clock.</summary>
    long LastLoadTime { get; set; }

    /// <summary>Whether he still has a gift for the player today.</summary>
    bool HasGift { get; }
}
