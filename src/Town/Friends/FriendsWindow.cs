/*
 * Gallery pages that open the friends windows, after arranging what the player or network needs
 * for them.
 */
namespace Tervik.Town.Friends;

sealed class FriendsWindow : Showcase
{
    public override void Open()
    {
        // Raises a low level to FBLevel, but leaves a higher one alone.
        Player.Current.level = Math.Max(Player.Current.level, Player.FBLevel);
        UIFriendsInterface.Show();
    }
}

sealed class FriendsWithNetwork : Showcase
{
    public override void Open()
    {
        Scenes.Find<LocalNetwork>(withInactive: true)?.IsEnabled = true;
        new FriendsWindow().Open();
    }
}

sealed class FriendCard : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UILikeInterface>();
}
