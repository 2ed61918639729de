namespace Tervik.Town.Friends;

/// <summary>Waits until a friend has a gift for the player.</summary>
[StageName("Social/GiftsAvailable")]
public sealed class TutorialConditonGiftsAvailable : TutorialCondition
{
    protected override bool Holds() => SocialManager.Friends.Any(friend => FriendReward.Instance.CanCollectReward(friend.Id));

    protected override void Subscribe()
    {
        SocialManager.OnFriendsLoaded += OnFriends;
        Player.OnSaved += OnSaved;
    }

    protected override void Unsubscribe()
    {
        SocialManager.OnFriendsLoaded -= OnFriends;
        Player.OnSaved -= OnSaved;
    }

    void OnFriends(IReadOnlyList<SocialManager.SocialData> friends) => Check();

    /// <summary>The first save of a day brings new gifts, and has ended the old day by now.</summary>
    void OnSaved(Player player) => Check();
}
