namespace Tervik.Town.Friends;

/// <summary>How the social network knows a build of the game.</summary>
public sealed class BundleDataSocial : BundleData
{
    [Designer] public string SocialAppID { get; private set; } = "";

    /// <summary>Leads those who see a story to the game.</summary>
    [Designer] public string DeepLink { get; private set; } = "";
}
