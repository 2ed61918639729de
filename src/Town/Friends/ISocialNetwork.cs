namespace Tervik.Town.Friends;

/// <summary>The social network in which players find each other. Every answer comes on the main thread.</summary>
public interface ISocialNetwork
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>The id of the logged-in user; null without one.</summary>
    string? UserId { get; }

    void Initialize(Action onComplete);

    /// <summary>Tells the network that the game is in use.</summary>
    void ActivateApp();

    /// <summary>Asks for the link that brought the player here.</summary>
    void FetchAppLink(Action<string?> onAnswer);

    /// <summary>Calls back with what went wrong, or null also when the player only thought better of it.</summary>
    void LogIn(string[] permissions, Action<string?> onResult);

    /// <summary>Asks for the right to post; calls back whether the player gave it.</summary>
    void AllowPosts(string[] permissions, Action<bool> onResult);

    void LogOut();

    /// <summary>Asks about accounts; the answer is JSON.</summary>
    void Get(string path, Action<string> onAnswer, Action<string> onError);

    /// <summary>The picture of an account as a PNG or JPEG file; null when there is none.</summary>
    Task<byte[]?> GetPicture(string id);

    void SendRequest(SocialRequest request);

    /// <param name="to">The friend on whose page it appears; null for the own one.</param>
    void Post(SocialPost post, string? to, Action<string?> onError);
}

/// <summary>Invites others to the game.</summary>
/// <param name="Filter">Which friends are offered; null for all.</param>
/// <param name="Most">How many can be chosen; null for any number.</param>
public sealed record SocialRequest(string Message, string Title = "", string Data = "", string? Filter = null, int? Most = null);

/// <summary>A link with a few words about it.</summary>
public sealed record SocialPost(string Link, string Title, string Caption, string Description, string? Picture);
