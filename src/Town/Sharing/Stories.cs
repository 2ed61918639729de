namespace Tervik.Town.Sharing;

/// <summary>Shows pictures of the game as stories.</summary>
static class Stories
{
    /// <summary>Seconds from one network's story to that of the other, so that the player sees both.</summary>
    const float Pause = 2;

    /// <summary>Shares a saved picture. What fails on one network doesn't keep it from the other.</summary>
    public static void Share(string picture, bool onSocialNetwork, bool onPhotoNetwork)
    {
        if (FriendsNetwork.Current is not { DeepLink: { Length: > 0 } link } network)
        {
            Log.Error("This build has no deep link for the story!");
            return;
        }
        if (onPhotoNetwork && onSocialNetwork)
            Delay.CallIn(() => Try(() => ShareManager.InstaBack(picture, link)), Pause);
        else if (onPhotoNetwork)
            Try(() => ShareManager.InstaBack(picture, link));
        if (onSocialNetwork)
            Try(() => ShareManager.SocialStory(picture, link, network.Id));
    }

    static void Try(Action share)
    {
        try
        {
            share();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
