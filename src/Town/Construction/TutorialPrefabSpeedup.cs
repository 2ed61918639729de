/*
 * Picks one job queue among the targets and leads the player through the stages with camera, arrow
 * and text. Change sets the stage and UpdateStage shows it; changes come from the speed-up button
 * appearing or going, and from the job finishing. A finished job ends the lesson, except for an
 * EntityBuilder with OpenTents, where the lesson waits until the site is destroyed. OnEnd takes
 * back the handlers, the camera limits and the queued call.
 */
namespace Tervik.Town.Construction;

/// <summary>Teaches to shorten waiting, and to open what was built meanwhile.</summary>
[StageName("Entities/SpeedUp")]
public sealed class TutorialPrefabSpeedup : TutorialPrefabLesson
{
    public enum StageType
    {
        /// <summary>The player taps what is at work.</summary>
        Select = 0,
        DoSpeedup = 1,

        /// <summary>The work is done; a tent wants to be opened.</summary>
        OpenUp = 2,
    }

    ComponentJobQueueData? job;
    StageType stage;

    [Designer] StringLocale TextNoJobs { get; set; } = new("");
    [Designer] StringLocale TextTap { get; set; } = new("");
    [Designer] StringLocale TextSpeedup { get; set; } = new("");

    /// <summary>Whether the player may do anything else until he has tapped, or pressed the button.</summary>
    [Designer] bool UnblockOpenPart { get; set; }

    /// <inheritdoc cref="UnblockOpenPart"/>
    [Designer] bool UnblockSpeedUpPart { get; set; }
    /// <summary>
    /// Matters only if the worker is an EntityBuilder; with others the lesson ends when the work is
    /// done.
    /// </summary>
    [Designer] bool OpenTents { get; set; } = true;

    /// <summary>Whether the work is done as soon as the lesson begins.</summary>
    [Designer] bool InstantComplete { get; set; }
    [Designer] bool FreeSpeedup { get; set; }
    [Designer] bool UseSecondarySpeedupButton { get; set; }

    EntityBase Worker => job!.Entity;

    UISpeedUpButton? SpeedUpButton => UISpeedUpButton.Current(!UseSecondarySpeedupButton);

    protected override void OnBegin()
    {
        var queues = Targets.ConvertAll(target => target.GetData<ComponentJobQueueData>());
        // The first target at work, or else the last: if only the second of three works, it is the
        // second; if none does, it is the third, whose queue may be null.
        job = queues.Find(queue => queue?.GotJob() == true) ?? queues.LastOrDefault();
        if (job == null)
        {
            Log.Error("No targets or targets does not have Job component");
            Complete();
            return;
        }
        if (FreeSpeedup)
            GamePricing.TimePriceCalculate += MakeFree;
        stage = IsButtonShown() ? StageType.DoSpeedup : WaitingStage();
        job.OnProduceFinish += OnFinish;
        Worker.OnThisEntityDestroy += OnDestroyed;
        // Assigned, not added to, so it replaces whatever was set before; OnEnd empties it.
        UISpeedUpButton.OnShow = () =>
        {
            if (IsButtonShown())
                Change(StageType.DoSpeedup);
        };
        // The button may hide with work left, which leads back to Select, or with none, which
        // leads to OpenUp.
        UISpeedUpButton.OnHide = () => Change(WaitingStage());
        AddPause();
        UpdateStage();
        // Comes last, so that OnFinish is already listening when the job ends.
        if (InstantComplete)
            job.DoCurrentJob();
    }

    protected override void OnEnd()
    {
        GamePricing.TimePriceCalculate -= MakeFree;
        (UISpeedUpButton.OnShow, UISpeedUpButton.OnHide) = (null, null);
        // Null when OnBegin found no queue and completed at once.
        if (job != null)
        {
            job.OnProduceFinish -= OnFinish;
            Worker.OnThisEntityDestroy -= OnDestroyed;
        }
        GameCamera.Disallow(this);
        Delay.RemoveQueue(this);
        base.OnEnd();
    }

    static void MakeFree(ref double price) => price = 0;

    bool IsButtonShown() => UISpeedUpButton.GotTarget(!UseSecondarySpeedupButton, job!);

    StageType WaitingStage() => job!.GotJob() ? StageType.Select : StageType.OpenUp;

    void OnFinish(ComponentJobQueueData queue, EntityJob done) => Change(StageType.OpenUp);

    /// <summary>The tent was opened, or what was at work is gone.</summary>
    void OnDestroyed(bool isClearing)
    {
        // A removal that is part of clearing doesn't count as the lesson done.
        if (!isClearing)
            Complete();
    }

    void Change(StageType next)
    {
        stage = next;
        UpdateStage();
    }

    void UpdateStage()
    {
        // A Change that comes after the lesson has completed must not show hints again.
        if (IsComplete)
            return;
        Hush();
        // For a finished EntityBuilder with OpenTents this is false, and LeadToMap goes on to the
        // tent; for any other finished worker it is true.
        var isOver = stage == StageType.OpenUp && !(Worker is EntityBuilder && OpenTents);
        if (isOver)
            Complete();
        else if (stage == StageType.DoSpeedup)
            LeadToButton();
        else
            LeadToMap();
    }

    /// <summary>As soon as the map can be seen.</summary>
    void LeadToMap()
    {
        // While there is work, the player may just be about to press the button.
        if (stage == StageType.OpenUp)
            foreach (var window in WindowBase.Opened.Where(window => window is ITargetedWindow aimed && aimed.GetTargets().Contains(Worker)).ToList())
                window.Close();
        // While windows are in the way, UpdateStage is queued instead of the hint itself, because
        // the stage may be another by then. OnEnd removes the queued call.
        if (!Delay.Queue.CheckQueueValid(QueueConditions.Windows))
            Delay.Queue.CallInQueue(this, UpdateStage, QueueConditions.Windows, Delay.Priority.Normal);
        else if (stage == StageType.Select)
            LeadToWorker();
        else
            LeadToTent();
    }

    void LeadToWorker()
    {
        AllowWorker(UnblockOpenPart);
        FloatingGUI.ArrowShow(Root, Worker.ViewObjectTransform, new(0, Worker.GetData<ComponentMapObjectData>()?.TentHeight ?? 1, 0), 0);
        Say(TextTap, TutorialPosition.OverHead, UnblockOpenPart);
        ShowWorker();
    }

    void LeadToButton()
    {
        UITargets.Clear();
        // The button may be gone by now; then the targets stay empty and no hint is shown.
        if (SpeedUpButton is not { } button)
            return;
        UITargets.Add(button.SceneObject);
        GameCamera.Allow(this, UnblockSpeedUpPart ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, UITargets);
        FloatingGUI.ArrowShow(Root, button.Transform, Vector3.UnitX, -90);
        Say(TextSpeedup, TutorialPosition.TopRight);
    }

    void LeadToTent()
    {
        // UnblockOpenPart has no say here: only the worker can be used until the tent is opened.
        AllowWorker(false);
        Say(TextNoJobs, TutorialPosition.TopLeft);
        FloatingGUI.ArrowShow(Root, Worker, Vector3.UnitY, 0);
        ShowWorker();
    }

    void AllowWorker(bool andAll) =>
        GameCamera.Allow(this, andAll ? GameCamera.Restrictions.Everything : GameCamera.Restrictions.None, null, [Worker]);

    void ShowWorker()
    {
        GameCamera.Instance.Show(Worker.ViewObjectWorldPosition, 0, false);
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal, false);
    }
}
