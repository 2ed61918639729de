namespace Tervik.Town.Friends;

/// <summary>Waits until the player has taken the gift of a friend, or of anybody.</summary>
[StageName("Social/Gift Taken")]
public sealed class TutorialConditionGiftTaken : TutorialCondition
{
    /// <summary>The friend's id.</summary>
    [Designer] string Sender { get; set; } = "";

    protected override bool Holds() => Sender != "" && !FriendReward.Instance.CanCollectReward(Sender);

    protected override void Subscribe() => FriendReward.OnGiftTaken += OnTaken;

    protected override void Unsubscribe() => FriendReward.OnGiftTaken -= OnTaken;

    void OnTaken(Item[] items, string sender, ClickerObject place) => CompleteIf(Sender == "" || sender == Sender);
}
