/*
 * Gives the player a tappable helper that spends one magic item per tap to speed up a running job.
 * Opening a building window with a job, or starting one while its window is open, leads through
 * HelpWith to Init, which stores the work in OnTap; Tap then pays and calls it. A gain of magic
 * without work opens the panel only for a short show, ended by the countdown in closeRoutine.
 * OnTap thus separates the two modes, and OnClose clears it. The events taken in Initialize last
 * until OnDestroy, whether the panel is open or not.
 */
namespace Tervik.Town.Magic;

/// <summary>Somebody who comes along wherever work is waited for, and makes it go faster with every tap, for as long as his magic lasts. He also cheers whenever the player gets some.</summary>
public sealed partial class UITapTapPanel : WindowBase, ITargetedWindow
{
    const float ShowTime = 3, RefillDelay = 0.5f, FailTime = 2;
    const string VideoTag = "tap-tap";

    static readonly int triggerMagic = NameHash.Of("magic"), triggerFailed = NameHash.Of("failed"), triggerHappy = NameHash.Of("happy");

    /// <summary>Players below it see him only when they get magic.</summary>
    [Designer] int MinLevel = 1;
    [Designer] ItemData TapMagicItem = null!;

    /// <summary>As much as the player can hold.</summary>
    [Designer(Min = 1)] int TapMagicMaxValue = 10;

    /// <summary>Of filling up.</summary>
    [Designer] Item HardPrice = new(-1, 0);

    [Designer] Button TapTapButton = null!;
    [Designer] Button VideoButton = null!;
    [Designer] Button BuyButton = null!;
    [Designer] ResourceIndicator Indicator = null!;
    [Designer] SceneObject MaxTapIndicator = null!;

    /// <summary>What a tap does; null while he only shows himself.</summary>
    Action? OnTap;
    EntityBase[]? targets;
    Routine? closeRoutine;

    double Owned => PlayerItems.Current.ItemCount(TapMagicItem.ID);

    public EntityBase[] GetTargets() => targets ?? [];

    /// <summary>Lets taps bring the job of a building forward.</summary>
    public void Init(ComponentJobQueueData? jobs)
    {
        if (jobs == null)
        {
            Log.Error("Jobs is null");
            Close();
            return;
        }
        targets = [jobs.Entity];
        OnTap = jobs.GotJob() ? () => Hurry(jobs) : null;
        Init();
    }

    public void Init(Action onTapTapSpeedup)
    {
        (targets, OnTap) = (null, onTapTapSpeedup);
        Init();
    }

    public void Init()
    {
        // A show begun by a gain may still be counting down; now that work has arrived, that close
        // must not happen.
        this.StopCoroutine(ref closeRoutine);
        if (!RefreshButton())
            SetTrigget(triggerFailed);
    }

    /// <summary>Returns whether there is any magic.</summary>
    public bool RefreshButton()
    {
        var owned = Owned;
        // At most one button is lit, and none without work. With work and 3 magic it is the tap
        // button; with 0 it is the video if one is ready, else the purchase.
        var isEmpty = OnTap != null && owned <= 0;
        TapTapButton.SceneObject.IsOn = OnTap != null && owned > 0;
        VideoButton.SceneObject.IsOn = isEmpty && AdsTervik.RewardVideoReady(VideoTag);
        BuyButton.SceneObject.IsOn = isEmpty && !VideoButton.SceneObject.IsOn;
        Speak(owned > 0);
        MaxTapIndicator.IsOn = owned >= TapMagicMaxValue;
        return owned > 0;
    }

    /// <summary>Fills up what was paid for.</summary>
    public void AddTapMagic()
    {
        PlayerItems.EffectDelayBegin();
        // Adds only what is missing: 3 of 10 gives 7. The lower bound of 0 keeps a stock above the
        // maximum from being reduced here.
        PlayerItems.Current.AddItem(TapMagicItem.ID, Math.Max(0, TapMagicMaxValue - Owned), SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        PlayerItems.EffectDelayExecute(PlayerItems.EffectDelayEnd(), RefillDelay);
        SetTrigget(triggerHappy);
        RefreshButton();
    }

    public void OpenWhenMagicAdded(int id, double count, SceneObject? source)
    {
        // Spending arrives here too, with a negative count, and must not wake him.
        if (count <= 0 || id != TapMagicItem.ID)
            return;
        if (IsOpened && OnTap != null)
            RefreshButton();
        else
        {
            OpenForced();
            // Removing first keeps a single subscription when several gains follow each other
            // during one show.
            WindowBackground.Instance?.OnClick -= ForceClose;
            WindowBackground.Instance?.OnClick += ForceClose;
            CloseLater();
        }
        SetTrigget(triggerHappy);
    }

    public void ForceClose(Vector2 screenPoint) => Close(true);

    /// <summary>He stays a little longer when his gauge has just moved.</summary>
    public void ResetCloseTimer(object key)
    {
        // Only prolongs a countdown. A panel at work has none, and a moving gauge must not give it
        // one.
        if (closeRoutine != null)
            CloseLater();
    }

    /// <summary>The panel sleeps until magic is gained, so it listens before it wakes.</summary>
    public override void Initialize()
    {
        base.Initialize();
        PlayerItems.OnGlobalItemsUpdate += OpenWhenMagicAdded;
        OnOpened += HelpWith;
        ComponentJobQueueData.OnGlobalProduceBegin += HelpWithNew;
        OnClosed += LeaveWith;
        UITutorialInterface.onTutorialOpen += FallSilent;
    }

    protected override void OnWake()
    {
        base.OnWake();
        BarEffect.Finished += _ => OnBarEffectFinished();
        Indicator.SetMax(TapMagicMaxValue);
        Indicator.OnAnimationFinish += ResetCloseTimer;
        TapTapButton.Clicked.Raised += Tap;
        VideoButton.Clicked.Raised += () => RewardVideo.Watch(VideoTag, AddTapMagic);
        BuyButton.Clicked.Raised += () => Payment.Pay(HardPrice, AddTapMagic, null, SceneObject);
    }

    /// <summary>
    /// Mirrors Initialize: an event left subscribed would still call the panel after its end.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        PlayerItems.OnGlobalItemsUpdate -= OpenWhenMagicAdded;
        OnOpened -= HelpWith;
        ComponentJobQueueData.OnGlobalProduceBegin -= HelpWithNew;
        OnClosed -= LeaveWith;
        UITutorialInterface.onTutorialOpen -= FallSilent;
    }

    protected override bool TryOpen() => Player.Current.level >= MinLevel;

    protected override void OnOpen()
    {
        base.OnOpen();
        // Buttons stay dark until Init calls RefreshButton, so a show without work offers nothing
        // to tap.
        HideControls();
        // Cuts the stock itself, not just its display: 14 with a maximum of 10 becomes 10.
        if (PlayerItems.Current.GetItem(TapMagicItem.ID) is { } stock)
            stock.Count = Math.Min(stock.Count, TapMagicMaxValue);
        MaxTapIndicator.IsOn = Owned >= TapMagicMaxValue;
    }

    protected override void OnClose()
    {
        base.OnClose();
        HideControls();
        ResetAllTriggers();
        // The next opening must start without an old countdown, and without old work, since
        // HelpWithNew acts only while OnTap is null.
        this.StopCoroutine(ref closeRoutine);
        (OnTap, targets) = (null, null);
        WindowBackground.Instance?.OnClick -= ForceClose;
    }

    void HelpWith(WindowBase opened)
    {
        // The order matters: Open comes last, so it isn't tried without a job and magic. Windows
        // that JobsOf doesn't know, this panel included, are passed over.
        if (JobsOf(opened) is { } jobs && jobs.GotJob() && Owned > 0 && (IsOpened || Open()))
            Init(jobs);
    }

    /// <summary>The window was open before there was any work.</summary>
    void HelpWithNew(ComponentJobQueueData jobs, EntityJob job)
    {
        // Needed because HelpWith found no job when the window opened. Work already taken on is
        // left alone.
        if (OnTap == null && Opened.FirstOrDefault(window => JobsOf(window) == jobs) is { } window)
            HelpWith(window);
    }

    void LeaveWith(WindowBase closed)
    {
        if (closed is UIProgressInterface or UIFactory && OnTap != null)
            Close();
    }

    /// <summary>The work that a window is about.</summary>
    static ComponentJobQueueData? JobsOf(WindowBase window) =>
        window is UIProgressInterface plate ? plate.firstJob : (window as UIFactory)?.targetJob;

    void CloseLater() => this.StartCoroutine(ExCoroutine.Caller(Close, ShowTime), ref closeRoutine);

    void HideControls() =>
        DialogBubble.IsOn = TapTapButton.SceneObject.IsOn = VideoButton.SceneObject.IsOn = BuyButton.SceneObject.IsOn = false;

    void Tap()
    {
        // Nobody pays for work that is done by now.
        if (targets is [var worker] && worker.GetData<ComponentJobQueueData>() is { } jobs && !jobs.GotJob())
        {
            Close();
            return;
        }
        if (!PlayerItems.Current.RemoveItem(TapMagicItem, 1, SceneObject, DisplayType.DoNotShow))
        {
            SetTrigget(triggerFailed);
            RefreshButton();
            return;
        }
        foreach (var effect in TapEffect?.SceneObject.GetAllInChildren<ParticleSystem>() ?? [])
            effect.Play();
        BarFlash();
        var left = Owned;
        MaxTapIndicator.IsOn = left >= TapMagicMaxValue;
        Indicator.SetValue(left);
        OnTap?.Invoke();
        // The count is a double, so a rest below 0.1 ends the round as zero does. The last tap has
        // still done its work; after FailTime RefreshButton decides which offer to show.
        if (left >= 0.1)
        {
            SetTrigget(triggerMagic);
            return;
        }
        SetTrigget(triggerFailed);
        TapTapButton.SceneObject.IsOn = DialogBubble.IsOn = false;
        this.CallTimeout(() => RefreshButton(), FailTime);
    }

    static void Hurry(ComponentJobQueueData jobs)
    {
        if (jobs.GetCurrentJob() is not { } job)
            return;
        // Read before the speed-up, which may move the ending time; the comparison at the end
        // takes off the seconds itself.
        var (building, end) = (jobs.Entity, job.endingTime);
        var next = ComponentJobQueueDataHelper.GetNextByCategory(building, true, job.ID);
        var seconds = GamePricing.TapSpeedUpTime(job.Length, jobs.Data);
        jobs.SpeedUpSeconds(seconds);
        var size = building.GetData<ComponentMapObjectData>()?.MapSize ?? Vector3.One;
        var place = building.ViewObjectWorldPosition + new Vector3(0, size.Y / 2, 0) + size.RandomXYZ(-0.5f, 0.5f);
        Effects.Play(place, "PuffOrangeTiny");
        // With an end of 100 and 30 seconds gained, a tap at 72 finishes the job and selects the
        // next building, one at 65 does not.
        if (Clocks.time >= end - seconds)
            next?.GetData<ComponentMapObjectData>()?.OnObjectSelect();
    }
}
