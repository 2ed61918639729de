/*
 * Follows a set of building queues, shows the wait of one, and finishes that job or all of them
 * for gems or a video. The Open overloads lead to the one that takes queues: it subscribes, opens
 * the window, sets the button actions and draws the state through OnJobBegin. jobsData holds the
 * set, firstJob the queue whose events are heard. Each beginning of a job there makes the choice
 * anew, and closing the window lets go of both.
 */
namespace Tervik.Town.Waiting;

// The timers of buildings at work.
partial class UIProgressInterface
{
    const string DiscountTag = "percent_off";
    const float EffectDelay = 0.1f;

    /// <summary>Over the buildings whose work was finished together.</summary>
    [Designer] string massSpeedupEffect = "castSuccess";

    /// <summary>How many jobs a video finishes at most.</summary>
    [Designer] int maxAddSpeedup = 7;

    ComponentJobQueueData?[]? jobsData;

    /// <summary>The queue whose job is shown.</summary>
    public ComponentJobQueueData? firstJob { get; private set; }
    int activeJobs;

    /// <summary>Whether the job that ends first is shown, instead of the first one.</summary>
    bool autoMainTarget = true;

    public override bool Open(EntityBase? entity) => entity != null && Open(entity, true);

    public bool Open(EntityBase entity, bool autoMainTarget) => Open([entity], autoMainTarget);

    /// <summary>
    /// A null or empty list gives false. Entities without a queue become null entries, which later
    /// steps skip.
    /// </summary>
    public bool Open(List<EntityBase>? entities, bool autoMainTarget) =>
        entities is [_, ..] && Open([.. entities.Select(entity => entity.GetData<ComponentJobQueueData>())], autoMainTarget);

    public bool Open(ComponentJobQueueData?[]? jobs, bool autoMainTarget)
    {
        if (jobs is not [_, ..])
            return false;
        this.autoMainTarget = autoMainTarget;
        var isVideoReady = AdsTervik.RewardVideoReady(VideoTag);
        // With a video ready the set itself is cut, so price, count and speedup all cover the same
        // queues: of 10, the first 7 by default.
        Subscribe(isVideoReady ? [.. jobs.Take(maxAddSpeedup)] : jobs);
        // A window that is open already is reused, even if Open() returns false.
        if (firstJob is not { } tracked || !Open() && !IsOpened)
        {
            Close();
            // If the window never opened, the handlers attached by Subscribe still have to go.
            Unsubscribe();
            return false;
        }
        PlacePanel();
        // A countdown left from a caller's own timer would keep writing its progress here and
        // close the window at its end.
        this.StopCoroutine(ref countdown);
        // They are paid for when the window has closed already.
        var shown = jobsData!;
        onSpeedUp = isMass => SpeedUp(shown, isMass);
        speedUpPrice = isMass => SpeedUpPrice(shown, isMass);
        Describe(tracked);
        ShowBooster((tracked.Entity as IWorker)?.TimeBooster ?? VIP.BoosterType.None);
        // Comes before OnJobBegin, which draws the mass price, and that is 0 while the video
        // button is on.
        OfferVideo(isVideoReady && activeJobs > 1);
        OnJobBegin(tracked, tracked.GetCurrentJob()!);
        return true;
    }

    /// <summary>Opens beside another window, which stays.</summary>
    public bool OpenBeside(WindowBase other, ComponentJobQueueData?[] jobs, bool autoMainTarget)
    {
        // Open places the panel by these settings, so they change only for the call and are then
        // put back.
        var usual = Settings;
        if (other.IsOpened)
            Settings |= WindowSettings.NoCloseallOnOpen | WindowSettings.Secondary;
        var isShown = Open(jobs, autoMainTarget);
        Settings = usual;
        return isShown;
    }

    /// <summary>Finishes the shown job, or all of them, for gems.</summary>
    public void SpeedUp(ComponentJobQueueData?[] jobs, bool isMass)
    {
        // The window is closed by now: the video button's state still tells whether all is free,
        // and PressSpeedUp has put firstJob back for this call.
        var isDone = isMass ? TrySpeedUp(jobs, IsVideoOffered) : TrySpeedUp(firstJob);
        if (!isDone)
            Payment.ShowBank(Item.GemID);
        else if (isMass)
            PlayMassEffect([.. jobs.OfType<ComponentJobQueueData>().Select(queue => queue.Entity.ViewObjectWorldPosition)]);
    }

    public double SpeedUpPrice(ComponentJobQueueData?[] jobs, bool isMass)
    {
        if (isMass)
            return IsVideoOffered ? 0 : GamePricing.SpeedUpPrice(jobs);
        return firstJob == null ? 0 : GamePricing.SpeedUpPrice(firstJob.GetCurrentJob()?.Timer ?? 0, firstJob.Data);
    }

    /// <summary>Finishes the running jobs of all queues; false when the player can't pay for it.</summary>
    public static bool TrySpeedUp(ComponentJobQueueData?[] jobs, bool forceFree)
    {
        var source = jobs.FirstOrDefault()?.Entity.ViewGameObject;
        // Paying comes first, so a refusal leaves all jobs untouched.
        if (!forceFree && !PlayerItems.Current.RemoveItem(Item.GemID, GamePricing.SpeedUpPrice(jobs), source, DisplayType.Normal))
            return false;
        foreach (var queue in jobs)
            queue?.DoCurrentJob();
        return true;
    }

    /// <summary>Finishes a job and goes on to the next building that works on the same.</summary>
    public static bool TrySpeedUp(ComponentJobQueueData? job)
    {
        // Nothing left to finish counts as done, so SpeedUp doesn't send the player to the bank.
        if (job?.GetCurrentJob() is not { } current)
            return true;
        // Looked up while the job is still running, since its product decides which building comes
        // next.
        var next = ComponentJobQueueDataHelper.GetNextByCategory(job.Entity, true, current.ID);
        if (!job.SpeedUp())
            return false;
        next?.GetData<ComponentMapObjectData>()?.OnObjectSelect();
        return true;
    }

    public void Subscribe(ComponentJobQueueData?[] jobs)
    {
        jobsData = jobs;
        RefreshFirstJob();
        if (firstJob != null)
            return;
        Log.Info("No job data found");
        Close();
    }

    public void Unsubscribe()
    {
        Track(null);
        jobsData = null;
    }

    void Describe(ComponentJobQueueData tracked)
    {
        var building = tracked.Entity.EntityData;
        var name = tracked.Entity is IWorker { IsField: true } ? tracked.GetCurrentJob()?.AsItem?.Name : building.Name;
        (titleText.SceneObject.IsOn, titleText.Value) = (true, name.CapitalLocalize());
        massSpeedupIcon.Sprite = building.IconGUI;
        speedUpButton.SceneObject.IsOn = true;
    }

    /// <summary>
    /// One of the two buttons is on at a time; IsVideoOffered reads its answer from that.
    /// </summary>
    void OfferVideo(bool isOffered)
    {
        (videoSpeedUpButton.SceneObject.IsOn, massSpeedUpButton.SceneObject.IsOn) = (isOffered, !isOffered);
        labelOffText.Transform.Parent!.SceneObject.IsOn = !isOffered;
        // The cast cuts off fractions: 0.255 reads as 25.
        labelOffText.Value = Language.Get(DiscountTag, $"{(int)(GamePricing.MassSpeedUpDiscount(jobsData) * 100)}");
    }

    /// <summary>Chooses the job to show.</summary>
    void RefreshFirstJob()
    {
        var working = (jobsData ?? []).OfType<ComponentJobQueueData>().Where(queue => queue.GotJob()).ToList();
        activeJobs = working.Count;
        // With 90, 30 and 60 seconds left, the automatic choice is the 30, otherwise the first
        // working queue. With none at work, firstJob becomes null.
        Track(autoMainTarget ? working.MinBy(queue => queue.GetCurrentJob()!.Timer) : working.FirstOrDefault());
    }

    void Track(ComponentJobQueueData? queue)
    {
        // Detaching first keeps each handler attached once, even when the same queue is chosen
        // again.
        if (firstJob != null)
        {
            firstJob.OnProduceBegin -= OnJobBegin;
            firstJob.OnProduceUpdate -= OnJobUpdate;
            firstJob.OnProduceFinish -= OnJobFinish;
        }
        firstJob = queue;
        if (queue == null)
            return;
        queue.OnProduceBegin += OnJobBegin;
        queue.OnProduceUpdate += OnJobUpdate;
        queue.OnProduceFinish += OnJobFinish;
    }

    void OnJobBegin(ComponentJobQueueData queue, EntityJob job)
    {
        RefreshFirstJob();
        // The choice may have moved to another queue, so the job that was passed in may not be the
        // one to show.
        job = firstJob?.GetCurrentJob() ?? job;
        massSpeedupPanel.SceneObject.IsOn = activeJobs > 1;
        massSpeedupCount.Value = $"x{activeJobs}";
        // Set before SetProgress, which divides by it: 30 seconds left of 120 fill the bar to
        // 0.75.
        max = job.Length;
        SetProgress(job.Timer, true);
    }

    void OnJobUpdate(ComponentJobQueueData queue, EntityJob job) => SetProgress(job.Timer, false);

    /// <summary>
    /// Closes even when other queues of the set are still at work.
    /// </summary>
    void OnJobFinish(ComponentJobQueueData queue, EntityJob job)
    {
        SetProgress(0, true);
        Close();
    }

    /// <summary>One effect over all of them, as large as they stand apart.</summary>
    void PlayMassEffect(Vector3[] places)
    {
        // Without places there is no average and no maximum to take.
        if (places.Length == 0)
            return;
        var centre = places.Aggregate(Vector3.Add) / places.Length;
        // Two buildings 8 apart give a radius of 4; a single one has distance 0 and is raised to
        // 1.
        var radius = Math.Clamp(places.Max(place => Vector3.Distance(place, centre)), 1, 10);
        Delay.CallIn(() => EffectsImplementation.Play(centre, massSpeedupEffect)?.LocalScale = new(radius), EffectDelay);
    }
}
