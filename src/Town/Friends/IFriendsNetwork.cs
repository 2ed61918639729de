namespace Tervik.Town.Friends;

/// <summary>What windows need of the player's social network.</summary>
public interface IFriendsNetwork
{
    event Action? OnFriendsLoaded;

    /// <summary>Whether there is a network at all. Without one only neighbours can be visited.</summary>
    bool CanLogIn { get; }
    bool IsLoggedIn { get; }

    /// <summary>The player's own id there.</summary>
    string Id { get; }

    /// <summary>Leads those who see a story to the game; null when this build of the game has none.</summary>
    string? DeepLink { get; }
    IReadOnlyList<IFriend> Friends { get; }

    void LogIn(Action onSuccess);
    void PostLevelUp(int level);
    void OpenCommunity();

    /// <summary>Asks friends to play too.</summary>
    void Invite();
    void ReloadFriends();
    void LoadPicture(IFriend friend, Action<Sprite> onLoaded);

    /// <summary>Asks whether the friend has a town, and tells whether there was an answer.</summary>
    void CheckProfile(IFriend friend, Action<bool> onAnswer);

    /// <summary>Fetches the friend's town. He tells when it is there.</summary>
    void RequestTown(IFriend friend);
    void Visit(IFriend friend);
}
