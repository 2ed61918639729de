/*
 * Ties a quest box to one video action: a tap goes to VideoOfferQuestController, whose
 * OnUpdateData makes Refresh write mode and texts anew.
 */
namespace Tervik.Town.Bank;

/// <summary>Rewards a video, a few times a day.</summary>
public sealed class VideoOfferViewController : LanguageReciever
{
    [Designer] UIQuestBox questBox = null!;
    [Designer] Item reward = null!;

    /// <summary>Counts the videos of a day.</summary>
    [Designer] string ActionID = "";
    [Designer] string titleText = "video_quest_title";
    [Designer] string descriptionText = "video_quest_description";

    public override void ChangedLanguage(LanguageCode code) => Refresh();

    protected override void OnWake()
    {
        questBox.SetReward(reward);
        questBox.QuestButtonTap += () => VideoOfferQuestController.QuestButtonPressed(ActionID, reward);
        // The event is static, so without the removal in OnDestroy it would go on refreshing a
        // destroyed box.
        VideoOfferQuestController.OnUpdateData += Refresh;
    }

    protected override void OnDestroy() => VideoOfferQuestController.OnUpdateData -= Refresh;

    protected override void OnEnable()
    {
        base.OnEnable();
        // A video can become ready without OnUpdateData being raised, so the box is read anew
        // whenever it is enabled.
        Refresh();
    }

    void Refresh()
    {
        var (size, left) = (AdsTervik.GetPoolSize(ActionID), AdsTervik.GetLeftCount(ActionID));
        questBox.Mode = VideoOfferQuestController.Status(ActionID);
        // The title counts the watched videos: a pool of 5 with 2 left gives 3/5.
        questBox.Title = Language.Get(titleText, $"{size - left}/{size}");
        questBox.Description = Language.Get(descriptionText, $"{size}");
    }
}
