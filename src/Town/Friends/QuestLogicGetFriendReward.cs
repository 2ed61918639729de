namespace Tervik.Town.Friends;

/// <summary>Asks the player to find the gifts of so many friends in one day.</summary>
[StageName("Quests/GetFriendRewards")]
public sealed class QuestLogicGetFriendReward : QuestLogic
{
    [Designer] public int Count { get; private set; } = 1;

    /// <summary>Who says so when all gifts of the day are taken.</summary>
    [Designer] string speaker = "neighbour";

    static FriendReward rewCurrent => FriendReward.Current;

    public override bool IsMet() => rewCurrent.TotalRewardsCollected() >= Count;

    public override QuestActions.Objective GetObjectivesInfo() => new(this, "QuestGetFriendReward".Localize(), rewCurrent.TotalRewardsCollected(), Count);

    public override void Show()
    {
        GUIManager.OpenWindow<UIFriendsInterface>();
        if (SocialManager.Friends.Count > 0 && !SocialManager.Friends.Any(friend => rewCurrent.CanCollectReward(friend.Id)))
            UITutorialInterface.Show("WaitTomorrow".Localize(), null, TutorialPosition.TopLeft, true, CharacterPrefabs.Instance?.GetByName(speaker), false);
    }
}
