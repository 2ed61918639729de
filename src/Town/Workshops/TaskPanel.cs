/*
 * Shows one job queue at a time. Init takes the queue through Hold, which moves the event handlers
 * from the old queue to the new one, and draws everything; clock ticks and price changes
 * afterwards redraw just timer and price. Purchases come back through Refresh. Open connects the
 * speed-up button, and Close disconnects it and lets go of the queue.
 */
namespace Tervik.Town.Workshops;

/// <summary>What a workshop is working on, how long that takes, and what comes next.</summary>
public sealed class TaskPanel : Component
{
    [Designer] Button SpeedUpButton = null!;
    [Designer] Text titleText = null!;
    [Designer] Image CurrentJobImage = null!;
    [Designer] Text CurrentJobCountText = null!;
    [Designer] Text TimerText = null!;

    /// <summary>There instead of a job.</summary>
    [Designer] Text EmptyText = null!;

    [Designer] Text boostPrice = null!;
    [Designer] SceneObject SpeedupPriceIcon = null!;
    [Designer] GUIList SlotItemsList = null!;

    /// <summary>Of the time that a booster makes shorter.</summary>
    [Designer] Color bonusColor = Color.White;
    [Designer] Animator? bonusEffect;
    [Designer] Text? bonusText;

    ComponentJobQueueData? _jobData;
    double lastPrice = -1;

    static bool IsBoosted => VIP.BoosterIsUnlocked(VIP.BoosterType.ReduceRecipeTime);

    /// <summary>
    /// Asked anew at each use, as the job changes while the panel is open.
    /// </summary>
    EntityJob? Current => _jobData?.GetCurrentJob();

    double Price => Current is { } job ? GamePricing.SpeedUpPrice(job.Timer, _jobData!.Data) : 0;

    public void Open()
    {
        lastPrice = -1;
        // Without this, opening twice would leave two handlers, and one press would pay twice.
        SpeedUpButton.Clicked.Clear();
        SpeedUpButton.Clicked.Raised += SpeedUp;
        SceneObject.IsOn = true;
    }

    public void Close()
    {
        SpeedUpButton.Clicked.Clear();
        SceneObject.IsOn = false;
        Hold(null);
    }

    public void Init(ComponentJobQueueData jobData)
    {
        // Refresh passes the same queue again. Hold removes the handlers before adding them, so
        // they don't pile up, and a booster unlocked since is noticed.
        Hold(jobData);
        titleText.Value = jobData.Data.Name.CapitalLocalize();
        ShowCurrentJob(Current);
        ShowSlots(jobData);
        SetTimer();
    }

    public void Refresh()
    {
        if (_jobData != null)
            Init(_jobData);
    }

    public void RefreshTimer()
    {
        // Prices can change while no job is running; the timer is then left as it is.
        if (Current != null)
            SetTimer();
    }

    public void SetTimer()
    {
        // No job counts as 0 seconds. Below one second the text is hidden, so 0.6 shows nothing.
        var left = Current?.Timer ?? 0;
        (TimerText.SceneObject.IsOn, TimerText.Value) = (left >= 1, Language.SecToTime(left));
        UIProgressInterface.ShowPrice(Price, ref lastPrice, SpeedupPriceIcon, boostPrice);
    }

    public void PlayBonusEffect(ComponentJobQueueData queue, EntityJob job)
    {
        if (IsBoosted)
            UIProgressInterface.PlayBonusEffect(VIP.BoosterType.ReduceRecipeTime, job, bonusText, bonusEffect);
    }

    /// <summary>Finishes the running job for gems.</summary>
    public void SpeedUp()
    {
        if (_jobData is not { } queue || Current is not { } job)
            return;
        Payment.Pay(new Item(Item.Gem, Price), () =>
        {
            // The payment may finish after this job has ended; the check keeps it from finishing
            // the next job instead.
            if (queue.GetCurrentJob() == job)
                queue.DoCurrentJob();
            Refresh();
        }, null, queue.Entity.ViewGameObject);
    }

    public void BuySlot()
    {
        // A purchase that fails leads to the bank for gems.
        if (_jobData!.SlotPurchase())
            Refresh();
        else
            Payment.ShowBank(Item.GemID);
    }

    protected override void OnEnable() => GamePricing.PriceCalculationModified += RefreshTimer;

    protected override void OnDisable() => GamePricing.PriceCalculationModified -= RefreshTimer;

    void Hold(ComponentJobQueueData? jobData)
    {
        if (_jobData != null)
        {
            _jobData.OnProduceUpdate -= ClockTick;
            // Removing a handler that was never added does nothing, so the booster needn't be
            // checked here.
            _jobData.OnProduceBegin -= PlayBonusEffect;
        }
        _jobData = jobData;
        if (jobData == null)
            return;
        jobData.OnProduceUpdate += ClockTick;
        if (IsBoosted)
            jobData.OnProduceBegin += PlayBonusEffect;
    }

    void ClockTick(ComponentJobQueueData queue, EntityJob job) => SetTimer();

    void ShowCurrentJob(EntityJob? job)
    {
        var isWorking = job != null;
        SpeedUpButton.SceneObject.IsOn = CurrentJobImage.SceneObject.IsOn = isWorking;
        EmptyText.SceneObject.IsOn = !isWorking;
        CurrentJobImage.Sprite = job?.AsItem?.Icon;
        (CurrentJobCountText.SceneObject.IsOn, CurrentJobCountText.Value) = (job?.Count > 1, $"x{job?.Count}");
        TimerText.Color = IsBoosted ? bonusColor : Color.White;
    }

    void ShowSlots(ComponentJobQueueData jobData)
    {
        SlotItemsList.Clear();
        // The first job is the current one, which ShowCurrentJob draws.
        var waiting = jobData.GetJobs().Skip(1).ToList();
        var slots = jobData.GetQueueSlots();
        // With 3 slots and 2 jobs, row 0 shows the second job, row 1 is free and row 2 offers the
        // fourth slot.
        for (var i = 0; i < slots - 1; i++)
            SlotItemsList.GetItem<TaskItem>(i, true)!.Init(waiting.Get(i)?.AsItem?.Icon);
        // A price that isn't above 0 means no offer. Max keeps the row's index from going below 0
        // when there are no slots.
        if (jobData.SlotPrice(slots + 1) is > 0 and var price)
            SlotItemsList.GetItem<TaskItem>(Math.Max(0, slots - 1), true)!.Init(BuySlot, price);
    }
}
