/*
 * Draws the quest in a box and passes its button on to FaceBookQuestController, together with the
 * reward set here. Refresh keeps no state and reads stage and status anew each time. Quest updates
 * are heard from OnWake to OnDestroy, while loaded friends are heard only while this is enabled,
 * so OnEnable refreshes to catch up.
 */
using System.Globalization;

namespace Tervik.Town.Friends;

/// <summary>Shows the steps of <see cref="FaceBookQuestController"/> in a box.</summary>
public sealed class FaceBookViewController : LanguageReciever
{
    [Designer] UIQuestBox questBox = null!;
    /// <summary>
    /// Only fills the text; the controller decides by its own NeededFriends, so the two must be
    /// changed together.
    /// </summary>
    [Designer] int needFriends = 10;
    [Designer] Item reward = null!;
    [Designer] string titleText = "facebook_quest_title";
    [Designer] string[] descriptionText = ["facebook_quest_stage1", "facebook_quest_stage2", "facebook_quest_stage3"];

    public override void ChangedLanguage(LanguageCode code) => Refresh();

    protected override void OnWake()
    {
        questBox.SetReward(reward);
        questBox.QuestButtonTap += () => FaceBookQuestController.FBButtonPressed(reward);
        FaceBookQuestController.onUpdateData += Refresh;
    }

    protected override void OnDestroy() => FaceBookQuestController.onUpdateData -= Refresh;

    /// <summary>The player may log in and gain friends by other ways too.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        FriendsNetwork.Current?.OnFriendsLoaded += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        FriendsNetwork.Current?.OnFriendsLoaded -= Refresh;
        base.OnDisable();
    }

    void Refresh()
    {
        var stage = FaceBookQuestController.QuestStage;
        questBox.Mode = FaceBookQuestController.Status;
        questBox.Title = $"{Language.Get(titleText)} {stage}/{descriptionText.Length}";
        // After the last step the stage is 3 with three texts, so the index is held at 2 while the
        // title reads 3/3.
        questBox.Description = Language.Get(descriptionText[Math.Min(stage, descriptionText.Length - 1)], needFriends.ToString(CultureInfo.InvariantCulture));
    }
}
