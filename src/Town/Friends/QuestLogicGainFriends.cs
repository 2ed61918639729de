/*
 * Measures the length of SocialManager.Friends against FriendsRequired, and reports progress
 * whenever the network's answer about friends arrives between OnStart and StopListening.
 */
namespace Tervik.Town.Friends;

/// <summary>Asks the player to have so many friends.</summary>
[StageName("Social/GainFriends")]
public sealed class QuestLogicGainFriends : QuestLogic
{
    [Designer] public int FriendsRequired { get; private set; } = 1;

    /// <summary>
    /// The neighbour whom AddBot inserts counts as well: with him and two real friends, a
    /// requirement of 3 is met.
    /// </summary>
    public override bool IsMet() => SocialManager.Friends.Count >= FriendsRequired;

    public override QuestActions.Objective GetObjectivesInfo() =>
        new(this, "QuestGainFriends".Localize(), Icons.people.GetSprite(), SocialManager.Friends.Count, FriendsRequired);

    public override void Show() => GUIManager.OpenWindow<UIFriendsInterface>();

    protected override void OnStart() => SocialManager.OnFriendsLoaded += OnFriendsLoaded;

    protected override void StopListening() => SocialManager.OnFriendsLoaded -= OnFriendsLoaded;

    void OnFriendsLoaded(IReadOnlyList<SocialManager.SocialData> friends) => Progressed();
}
