/*
 * Runs a quest whose stage goes from 0 to 3, with a reward for each step. FBButtonPressed pays and
 * advances if PendingReward says the current step is met, and otherwise starts what the step asks
 * for. Listeners of onUpdateData then redraw.
 */
namespace Tervik.Town.Friends;

/// <summary>Rewards three steps: to log in, to visit the community and to have ten friends.</summary>
public static class FaceBookQuestController
{
    const string Section = "fbquest";
    const int Finished = 3, NeededFriends = 10;

    /// <summary>
    /// A stage of -1 means the save has not been asked yet; the first read of QuestStage does that.
    /// </summary>
    static int questStage = -1, rewardStage;

    static FaceBookQuestController() => Statics.OnReset(() => (questStage, rewardStage, onUpdateData) = (-1, 0, null));

    public static event Action? onUpdateData;

    public static int QuestStage
    {
        get
        {
            if (questStage >= 0)
                return questStage;
            // Set before subscribing, so a read of QuestStage meanwhile does not subscribe again.
            questStage = 0;
            PlayerData.SerializationUnsubscribe(Section);
            PlayerData.SerializationSubscribeOwn<JsonObject>(Section, _ => new() { ["questStage"] = questStage, ["rewardStage"] = rewardStage }, Restore, false);
            return questStage;
        }
    }

    public static bool PendingReward => QuestStage switch
    {
        0 => FriendsNetwork.IsLoggedIn,
        1 => rewardStage >= 1,
        2 => FriendsNetwork.Current?.Friends.Count >= NeededFriends,
        _ => false,
    };

    /// <summary>0 where there is no network.</summary>
    public static byte Status => (byte)(FriendsNetwork.Current is not { CanLogIn: true } ? 0 : QuestStage >= Finished ? 2 : PendingReward ? 3 : 1);

    public static void FBButtonPressed(Item reward)
    {
        if (FriendsNetwork.Current is not { } network)
            return;
        if (PendingReward)
        {
            // PendingReward has read QuestStage, so the field is no longer -1 here.
            questStage++;
            PlayerItems.Current.AddItem(reward, null, ProcessMethod.NoCheck, DisplayType.Normal);
        }
        else if (questStage == 0)
        {
            // Returns without raising the event, which follows only once the login succeeds.
            network.LogIn(() => onUpdateData?.Invoke());
            return;
        }
        else if (questStage == 1)
        {
            // Opening the community is all this step needs: the next press finds the reward
            // pending.
            rewardStage = 1;
            network.OpenCommunity();
        }
        else if (questStage == 2)
            network.Invite();
        onUpdateData?.Invoke();
    }

    static void Restore(Player player, JsonObject? data) =>
        (questStage, rewardStage) = (data.Get("questStage", 0), data.Get("rewardStage", 0));
}
