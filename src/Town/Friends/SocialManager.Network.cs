/*
 * Lets windows use SocialManager through IFriendsNetwork, which OnWake hands out as
 * FriendsNetwork.Current. The members are explicit, so they are reached only through the
 * interface, and nearly all just forward.
 */
namespace Tervik.Town.Friends;

// As the windows see it.
partial class SocialManager : IFriendsNetwork
{
    /// <summary>
    /// Subscribers sit in a field of this component, which GetFriends invokes after the static
    /// event of the same name.
    /// </summary>
    event Action? IFriendsNetwork.OnFriendsLoaded { add => friendsShown += value; remove => friendsShown -= value; }

    bool IFriendsNetwork.CanLogIn => network != null;
    bool IFriendsNetwork.IsLoggedIn => socialLoggedIn;
    string IFriendsNetwork.Id => id;
    string? IFriendsNetwork.DeepLink => BundleManager.GetData<BundleDataSocial>()?.DeepLink;
    IReadOnlyList<IFriend> IFriendsNetwork.Friends => friends;

    void IFriendsNetwork.LogIn(Action onSuccess) => SocialLogin(onSuccess);
    void IFriendsNetwork.PostLevelUp(int level) => SocialPostLevelUp(level);
    void IFriendsNetwork.OpenCommunity() => OpenGroupSocialApp();
    void IFriendsNetwork.Invite() => AppRequest();
    void IFriendsNetwork.ReloadFriends() => GetFriends();
    /// <summary>
    /// The cast holds for friends taken from Friends; another kind of IFriend would throw.
    /// </summary>
    void IFriendsNetwork.LoadPicture(IFriend friend, Action<Sprite> onLoaded) => LoadIcon((SocialData)friend, onLoaded);
    void IFriendsNetwork.RequestTown(IFriend friend) => DownLoadProfile((SocialData)friend);
    void IFriendsNetwork.Visit(IFriend friend) => Players.LoadFriend(friend.Id, friend.Name);

    /// <summary>
    /// An empty address from the server counts as no profile.
    /// </summary>
    async void IFriendsNetwork.CheckProfile(IFriend friend, Action<bool> onAnswer) => onAnswer(await ServerDataTransfer.ProfileAskURI(friend.Id) != "");
}
