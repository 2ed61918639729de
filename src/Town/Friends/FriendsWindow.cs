namespace Tervik.Town.Friends;

sealed class FriendsWindow : Showcase
{
    public override void Open()
    {
        Player.Current.level = Math.Max(Player.Current.level, Player.FBLevel);
        UIFriendsInterface.Show();
    }
}

sealed class FriendCard : Showcase
{
    public override void Open() => GUIManager.OpenWindow<UILikeInterface>();
}
