/*
 * Decides what a tap on a video quest does: ask for more room, show a video or nothing. Listeners
 * of OnUpdateData learn when to read the status again.
 */
namespace Tervik.Town.Bank;

/// <summary>Shows videos and gives what they are worth.</summary>
public static class VideoOfferQuestController
{
    static VideoOfferQuestController() => Statics.OnReset(() => OnUpdateData = null);

    public static event Action? OnUpdateData;

    /// <summary>
    /// 0 while no video is ready, even if the count is used up; 2 if one is ready but none is left
    /// to watch; 1 if one can be watched.
    /// </summary>
    public static byte Status(string actionId) => (byte)(!AdsTervik.RewardVideoReady(actionId) ? 0 : AdsTervik.GetLeftCount(actionId) < 1 ? 2 : 1);

    /// <summary>Nobody watches a video for something that he has no room for.</summary>
    public static void QuestButtonPressed(string actionId, Item reward)
    {
        if (Status(actionId) == 1 && !PlayerItems.Current.CanAddItem(reward.id, reward.Count, ProcessMethod.Reject))
            PlayerItems.Current.StorageRequestUpgrade(reward);
        else if (Status(actionId) == 1)
            AdsTervik.ShowRewardVideo(wasWatched =>
            {
                if (wasWatched)
                    GiveReward(reward);
                OnUpdateData?.Invoke();
            }, actionId);
        // Raised for every press, whatever came of it; the end of a video raises it once more.
        OnUpdateData?.Invoke();
    }

    /// <summary>
    /// For a watched video the room was checked before it began, so nothing is checked here.
    /// </summary>
    public static void GiveReward(Item reward) => PlayerItems.Current.AddItem(reward, null, ProcessMethod.NoCheck, DisplayType.Normal);
}
