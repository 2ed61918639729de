namespace Tervik.Town.Quests;

/// <summary>Puts the quest's reward up, and goes on when the player has collected it, has seen his experience grow and has closed all windows.</summary>
[StageName("Quests/Internal/Quest Collect Reward")]
public sealed class QuestActionPutReward : QuestActions.QuestRewardReciever
{
    const float ExperienceTime = 5;
    const float Pause = 0.1f;

    /// <summary>Seconds after which a reward for which there was no room is tried again.</summary>
    const float RoomPause = 1;

    QuestActions quest = null!;
    bool gotExp;

    /// <summary>Open, or about to be, for the player to see what he gets.</summary>
    WindowBase? windowSubsribed;
    Routine? waitingForRoom;

    protected override void Begin()
    {
        if (Root is not QuestActions { Orders: { } order } step)
        {
            Log.Warning("Can be used in quests only!");
            Complete();
            return;
        }
        quest = step;
        gotExp = step.GetReward().Exists(item => item.id == Item.ExperienceID);
        QuestManager.Current.PutReward(order);
        QuestManager.OnQuestClaimed += Waiting;
        if (gotExp)
            UIExpSlider.OnAnimationEnd += CheckAnim;
        if (CollectMode != QuestActions.AutoCollectMode.Manual)
            CompleteWhenReady();
    }

    protected override void End()
    {
        StopRoutines();
        ForgetWindow();
        GUIManager.OnWindowClosed -= OnWindowClosed;
        UIExpSlider.OnAnimationEnd -= CheckAnim;
        QuestManager.OnQuestClaimed -= Waiting;
        QuestManager.OnQuestUpdateProgress -= CheckProgress;
    }

    void CompleteWhenReady()
    {
        QuestManager.OnQuestUpdateProgress -= CheckProgress;
        if (TryComplete())
            return;
        QuestManager.OnQuestUpdateProgress += CheckProgress;
        if (quest.IsComplete())
            this.StartCoroutine(WaitForRoom(), ref waitingForRoom);
    }

    IEnumerator WaitForRoom()
    {
        yield return Wait.Seconds(RoomPause);
        CompleteWhenReady();
    }

    bool TryComplete()
    {
        if (!quest.IsComplete() || !PlayerItems.Current.CanAddItems(quest.GetReward(), ProcessMethod.Reject))
            return false;
        if (CollectMode == QuestActions.AutoCollectMode.AutoOpen && GUIManager.GetWindows(typeof(IQuestWindow)).FirstOrDefault() is { } window)
        {
            windowSubsribed = window;
            // The player may be in the middle of something.
            Delay.Queue.CallInQueue(this, OpenWindow, Delay.Priority.Normal);
        }
        else
            Claim();
        return true;
    }

    void OpenWindow()
    {
        // During a visit it can wait: at home the stage begins anew.
        if (windowSubsribed is not { } window || !Player.Active.IsCurrent())
            return;
        if (!quest.IsComplete())
        {
            // He has spent what he was to bring.
            windowSubsribed = null;
            CompleteWhenReady();
            return;
        }
        window.OnThisClosed += OnQuestClosed;
        ((IQuestWindow)window).Open(quest.Orders, true);
        if (!window.IsOpened)
            OnQuestClosed();
    }

    /// <summary>Closing the window takes the reward too.</summary>
    void OnQuestClosed()
    {
        ForgetWindow();
        Claim();
    }

    void ForgetWindow()
    {
        windowSubsribed?.OnThisClosed -= OnQuestClosed;
        windowSubsribed = null;
    }

    void Claim()
    {
        if (quest.Orders!.IsComplete)
            Run(CompleteTimout());
        else if (!QuestManager.Current.GetReward(quest.Orders, null))
            // He has spent meanwhile what was asked for.
            QuestManager.OnQuestUpdateProgress += CheckProgress;
    }

    void CheckProgress(QuestActions? step, QuestLogic objective)
    {
        if (step == quest)
            CompleteWhenReady();
    }

    void Waiting(QuestData claimed, List<Item> items)
    {
        if (claimed == quest.OwnerQuest)
            Run(CompleteTimout());
    }

    void CheckAnim()
    {
        if (!gotExp || QuestManager.Current.GetRewardsPending().Contains(quest.Orders!))
            return;
        UIExpSlider.OnAnimationEnd -= CheckAnim;
        gotExp = false;
        StopRoutines();
        Run(CompleteTimout());
    }

    IEnumerator CompleteTimout()
    {
        yield return Wait.Seconds(gotExp ? ExperienceTime : Pause);
        if (!gotExp && GUIManager.AnyWindowsOpened(ignoreSecondary: true))
            GUIManager.OnWindowClosed += OnWindowClosed;
        else
            Complete();
        gotExp = false;
    }

    void OnWindowClosed(WindowBase window)
    {
        GUIManager.OnWindowClosed -= OnWindowClosed;
        Run(CompleteTimout());
    }
}
