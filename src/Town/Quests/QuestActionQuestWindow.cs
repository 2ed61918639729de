/*
 * Opens the quest window and completes the stage when it closes. While the experience slider
 * moves, Begin leaves the opening to the end of its animation. End drops both subscriptions and
 * the camera permission, whether or not Open has run.
 */
namespace Tervik.Town.Quests;

/// <summary>Shows the player the quest to which the stage belongs, and waits until he has closed it.</summary>
[StageName("Quests/Internal/Quest Window")]
public sealed class QuestActionQuestWindow : TutorialAction
{
    QuestsInterface? UI;

    protected override void Begin()
    {
        if (Root is not QuestActions)
        {
            Log.Warning("Cannot open quest window from normal tutorial.");
            Complete();
        }
        else if (UIExpSlider.IsUpdating)
            UIExpSlider.OnAnimationEnd += Open;
        else
            Open();
    }

    protected override void End()
    {
        UIExpSlider.OnAnimationEnd -= Open;
        GameCamera.Disallow(this);
        UI?.OnThisClosed -= Complete;
        UI = null;
    }

    void Open()
    {
        // Without this, the next slider animation would open the window again.
        UIExpSlider.OnAnimationEnd -= Open;
        UI = GUIManager.GetWindow<QuestsInterface>();
        GameCamera.Allow(this, GameCamera.Restrictions.UI);
        UI?.OnThisClosed += Complete;
        QuestsInterface.Show(((QuestActions)Root!).Orders, false);
    }
}
