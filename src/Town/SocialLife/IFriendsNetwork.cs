namespace Tervik.Town.SocialLife;

/// <summary>What windows need of the player's social network.</summary>
public interface IFriendsNetwork
{
    bool IsLoggedIn { get; }

    /// <summary>The player's own id there.</summary>
    string Id { get; }

    /// <summary>Leads those who see a story to the game; null when this build of the game has none.</summary>
    string? DeepLink { get; }

    IReadOnlyList<IFriend> Friends { get; }

    void LogIn(Action onSuccess);
    void PostLevelUp(int level);
}
