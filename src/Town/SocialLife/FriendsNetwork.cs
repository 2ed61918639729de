namespace Tervik.Town.SocialLife;

/// <summary>The network in which the player has his friends. Without one, nothing of it is offered.</summary>
public static class FriendsNetwork
{
    static FriendsNetwork() => Statics.OnReset(() => Current = null);

    public static IFriendsNetwork? Current { get; set; }

    public static bool IsLoggedIn => Current is { IsLoggedIn: true };
}
