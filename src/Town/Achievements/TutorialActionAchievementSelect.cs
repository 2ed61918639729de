/*
 * Guides the player to a waiting reward in the open achievement window. Begin hooks up the window
 * and the owner, then CheckForDone looks for an achievement to claim, or listens until one is
 * ready. Once it has one, CheckVisible follows the rows as they come and go and moves the target
 * and arrow along. End only stops the wait for a reward; Leave undoes the rest when the window
 * closes or the owner stops.
 */
namespace Tervik.Town.Achievements;

/// <summary>Points at the button that takes a reward, wherever its row is scrolled.</summary>
[StageName("Windows/Achievement Select")]
public sealed class TutorialActionAchievementSelect : TutorialAction
{
    const float ArrowTurn = 90;

    Achievement? achievement;
    UIAchievementInterface? wnd;
    AchievementLine? selectedLine;

    protected override void Begin()
    {
        wnd = GUIManager.GetWindow<UIAchievementInterface>();
        if (wnd == null)
            return;
        selectedLine = null;
        wnd.OnThisClosed += OnWindowClosed;
        Root.OnStopEvent += OnOwnerEnd;
        GameCamera.Allow(this, GameCamera.Restrictions.None, [wnd.Rows.SceneObject]);
        CheckForDone(0);
    }

    protected override void End() => AchievementManager.Instance?.OnAchievementReady -= CheckForDone;

    /// <summary>Finished achievements have no button to point at.</summary>
    void CheckForDone(int level)
    {
        var book = AchievementManager.Instance!;
        // Taken off before it may be added again, so repeated calls leave a single subscription.
        book.OnAchievementReady -= CheckForDone;
        achievement = book.Achivements.Find(one => one is { done: true, RewardDone: false });
        if (achievement == null)
        {
            book.OnAchievementReady += CheckForDone;
            return;
        }
        // The player may have closed the book meanwhile.
        if (wnd != null)
        {
            wnd.Rows.OnItemShow += CheckVisible;
            wnd.Rows.OnItemHide += CheckVisible;
            // Rows already in sight have raised their event earlier, so look once by hand.
            CheckVisible(null);
        }
        Complete();
    }

    void CheckVisible(IPooledScrollPanelItem? row)
    {
        // Tested anew each time: once the last reached step is claimed this gives null, which
        // removes target and arrow. The list isn't scrolled.
        var line = achievement is { done: true, RewardDone: false } ? wnd?.GetLine(achievement, false) : null;
        if (line == selectedLine)
            return;
        if (selectedLine != null)
        {
            Owner.UITargets.Remove(selectedLine.takeRewardButton.SceneObject);
            FloatingGUI.Hide(Root);
        }
        selectedLine = line;
        if (line != null)
        {
            Owner.UITargets.Add(line.takeRewardButton.SceneObject);
            FloatingGUI.ArrowShow(Root, line.takeRewardButton.Transform, new(0.5f, 0, 0), ArrowTurn);
        }
        GameCamera.UpdateRestrictions(TargetsKey);
    }

    void OnOwnerEnd(ITutorialStageController sequence) => Leave();

    void OnWindowClosed() => Leave();

    void Leave()
    {
        if (wnd is not { } left)
            return;
        // Cleared first, so that a close after a stop, or the reverse, finds nothing left to undo.
        wnd = null;
        Root.OnStopEvent -= OnOwnerEnd;
        left.OnThisClosed -= OnWindowClosed;
        left.Rows.OnItemShow -= CheckVisible;
        left.Rows.OnItemHide -= CheckVisible;
        FloatingGUI.Hide(Root);
        GameCamera.Disallow(this);
    }
}
