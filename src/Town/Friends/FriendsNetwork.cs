namespace Tervik.Town.Friends;

/// <summary>The network in which the player has his friends. Without one, nothing of it is offered.</summary>
public static class FriendsNetwork
{
    static FriendsNetwork() => Statics.OnReset(() => Current = null);

    public static IFriendsNetwork? Current { get; set; }

    public static bool IsLoggedIn => Current is { IsLoggedIn: true };

    /// <summary>Puts something in the place of a picture until that of a friend has come, unless somebody else is to be seen by then.</summary>
    internal static void ShowPicture(Image image, SceneObject placeholder, Func<IFriend?> seen)
    {
        Show(null);
        if (seen() is { } friend)
            Current?.LoadPicture(friend, picture =>
            {
                if (seen() == friend)
                    Show(picture);
            });

        void Show(Sprite? picture) => (image.Sprite, image.SceneObject.IsOn, placeholder.IsOn) = (picture, picture != null, picture == null);
    }
}
