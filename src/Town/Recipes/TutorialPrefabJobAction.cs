namespace Tervik.Town.Recipes;

/// <summary>
/// Teaches to work with a building or a field: to tap it, and to drag an icon of its strip onto it. Whoever lets go too early or closes the strip is led
/// there again.
/// </summary>
public abstract class TutorialPrefabJobAction : TutorialPrefabLesson
{
    /// <summary>What counts as the strip.</summary>
    static readonly Type[] WindowsUsed = [typeof(UIFeedBase)];

    List<EntityBase> inTargets = [];
    List<ComponentJobQueueData> jobs = [];

    /// <summary>How many may be left undone.</summary>
    int requiredTargetCount;

    TutorialStage repeatStage = null!, tapStage = null!, repeatStageLater = null!, waitStage = null!, failStage = null!;

    /// <summary>Whether the player begins again with the tap.</summary>
    bool isEpicFail;

    static TutorialPrefabJobAction() => Statics.OnReset(() => (TutorialJobActionFail, TutorialJobActionSuccess) = (null, null));

    /// <summary>Told with the name of the lesson.</summary>
    public static event Action<string>? TutorialJobActionFail;

    /// <summary>Told with the name of the lesson, and how many are left undone.</summary>
    public static event Action<string, int>? TutorialJobActionSuccess;

    /// <summary>The product.</summary>
    [Designer] public ItemData? Item { get; set; }
    [Designer] StringLocale TextTap { get; set; } = new("");
    [Designer] StringLocale TextAction { get; set; } = new("");
    [Designer] StringLocale TextFail { get; set; } = new("");

    /// <summary>Whether the player may do anything else until he has tapped.</summary>
    [Designer] bool UnblockOpenPart { get; set; }

    /// <summary>Whether one of the targets is enough, whatever else is asked.</summary>
    [Designer] bool OneIsEnough { get; set; } = true;
    [Designer] GameCamera.ZoomLevel zoomLevel { get; set; }

    /// <summary>How many of the targets have to be done; below 1 all.</summary>
    [Designer] int RequiredActions { get; set; } = -1;
    [Designer] protected bool DoNotCloseWindow { get; private set; }

    protected abstract bool CheckComplete(ComponentJobQueueData _job);

    /// <summary>Begins to listen to what the player does.</summary>
    protected abstract void Subscribe();

    protected abstract void Unsubscribe();

    protected override void OnBegin()
    {
        inTargets = [.. Targets];
        FilterTargets();
        var required = OneIsEnough ? 1 : RequiredActions;
        requiredTargetCount = required >= 1 ? Math.Max(0, Targets.Count - required) : 0;
        if (requiredTargetCount >= Targets.Count)
        {
            Complete();
            return;
        }
        Subscribe();
        AddTapPart();
        AddRecipePart();
        AddFailPart();
        GameCamera.Allow(waitStage, GameCamera.Restrictions.None, null, inTargets);
        GUIManager.OnWindowOpened += CheckWindow;
        GUIManager.OnWindowClosed += CheckWindow;
        DragItemPrefab.OnDragEnd += OnRecipeeDragEnd;
    }

    protected override void OnEnd()
    {
        DragItemPrefab.OnDragEnd -= OnRecipeeDragEnd;
        GUIManager.OnWindowOpened -= CheckWindow;
        GUIManager.OnWindowClosed -= CheckWindow;
        GameCamera.Disallow(waitStage);
        Unsubscribe();
        base.OnEnd();
        Targets.Clear();
        Targets.AddRange(inTargets);
        (inTargets, jobs) = ([], []);
        CloseStrip();
    }

    protected virtual void ShowTapArrow() => AddStage<TutorialActionArrow>(-1).Set(TutorialActionArrow.Mode.FirstEntity, Vector3.UnitY, 0);

    /// <summary>Something was begun or collected somewhere.</summary>
    protected void OnJobEvent()
    {
        FloatingGUI.Hide(Root);
        CheckConditions();
    }

    void AddTapPart()
    {
        AddExecute(() =>
        {
            if (!CheckFailed())
                StateChange(repeatStageLater);
        });
        if (UnblockOpenPart)
            AddExecute(() => GameCamera.Allow(this, GameCamera.Restrictions.Everything));
        this.AddDialog(TextTap, !UnblockOpenPart, TutorialPosition.OverHead, UnblockOpenPart, SpeakerObject);
        AddStage<TutorialActionCameraZoom>(-1).Zoom = zoomLevel;
        AddExecute(FollowAll);
        ShowTapArrow();
        repeatStage = LastStage()!;
        // Until the strip opens.
        AddPause();
        tapStage = LastStage()!;
        if (UnblockOpenPart)
            AddExecute(() => GameCamera.Disallow(this));
    }

    void AddRecipePart()
    {
        repeatStageLater = this.AddDialog(TextAction, true, TutorialPosition.TopRight, true, SpeakerObject);
        AddStage<TutorialActionSelectReceipe>(-1).Data = Item;
        AddStage<TutorialActionArrow>(-1).ArrowMode = TutorialActionArrow.Mode.UI2Entity;
        AddPause();
        waitStage = LastStage()!;
        AddPause();
    }

    void AddFailPart()
    {
        failStage = AddStage<TutorialActionClearTarget>(-1);
        AddStage<TutorialActionArrow>(-1).ArrowMode = TutorialActionArrow.Mode.Hide;
        if (!DoNotCloseWindow)
            AddExecute(() =>
            {
                foreach (var window in WindowBase.Opened.AsEnumerable().Reverse().Where(IsRightWindow).ToList())
                    window.Close();
            });
        this.AddDialog(TextFail, true, TutorialPosition.OverHead, DoNotCloseWindow, SpeakerObject);
        AddExecute(() =>
        {
            FilterTargets();
            FollowAll();
            StateChange(isEpicFail ? repeatStage : repeatStageLater);
        });
    }

    /// <summary>Leaves those among the targets that still have to be done.</summary>
    void FilterTargets()
    {
        Targets.Clear();
        Targets.AddRange(inTargets.Where(target => target.IsAlive() && target.GetData<ComponentJobQueueData>() is { } queue && !CheckComplete(queue)));
        jobs = Targets.ConvertAll(target => target.GetData<ComponentJobQueueData>()!);
    }

    bool IsRightWindow(WindowBase window) =>
        WindowsUsed.Any(type => type.IsInstanceOfType(window)) && (window is not ITargetedWindow aimed || aimed.GetTargets().Intersect(Targets).Any());

    /// <summary>Whether the strip isn't open.</summary>
    bool CheckFailed() => !WindowBase.Opened.Exists(IsRightWindow);

    bool CheckConditions()
    {
        if (!jobs.TrueForAll(CheckComplete))
            return false;
        CloseStrip();
        Complete();
        return true;
    }

    /// <summary>Whoever sweeps over several fields isn't stopped at the first. His strip closes when he lets go.</summary>
    void CloseStrip()
    {
        if (!DoNotCloseWindow && UIFeedBase.CurrentFeedWindow is not { IsDragging: true })
            GUIManager.CloseAllWindows(false);
    }

    void FollowAll()
    {
        if (Targets is [var first, ..] && first.ViewObjectTransform is { } view)
            GameCamera.Instance.Follow([.. GameCamera.CurrentShowTargets, view], false);
    }

    void CheckWindow(WindowBase window)
    {
        if (!IsRightWindow(window))
            SayAgain(window);
        else if (!CheckWait() && !IsComplete)
            StateChange(CheckFailed() ? failStage : repeatStageLater);
    }

    /// <summary>A window that came in between has taken away what the player was told.</summary>
    void SayAgain(WindowBase window)
    {
        if (currentStage == tapStage && window is not UITutorialInterface && !GUIManager.AnyWindowsOpened(ignoreSecondary: false))
            Say(TextTap, TutorialPosition.OverHead, isOptional: UnblockOpenPart);
    }

    /// <summary>Whether the player was at it, so that it is decided now.</summary>
    bool CheckWait()
    {
        if (currentStage != waitStage || IsComplete)
            return false;
        if (!CheckConditions())
            Fail(!CheckFailed());
        return true;
    }

    /// <summary>What was dragged has its effect first.</summary>
    void OnRecipeeDragEnd(int item, bool isCanceled)
    {
        if (IsActive)
            Run(ExCoroutine.Caller(() => CheckWait(), 0));
    }

    void Fail(bool _isEpic)
    {
        FilterTargets();
        if (Targets.Count <= requiredTargetCount)
        {
            TutorialJobActionSuccess.Execute(instanceName, Targets.Count);
            Complete();
            return;
        }
        if (_isEpic)
            GUIManager.CloseAllWindows(false);
        // The strip that closed has told already.
        if (currentStage != waitStage)
            return;
        isEpicFail = _isEpic || CheckFailed();
        TutorialJobActionFail.Execute(instanceName);
        StateChange(failStage);
    }
}
