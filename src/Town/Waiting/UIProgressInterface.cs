namespace Tervik.Town.Waiting;

/// <summary>Tells how long something still takes, and offers to cut the wait short, for one building or for all that are shown.</summary>
public sealed partial class UIProgressInterface : EntityWindowBase, ITargetedWindow
{
    /// <summary>How much a price has to change to be written anew.</summary>
    const double PriceStep = 0.01;
    const float BarTime = 0.5f;
    const string VideoTag = "speedup";

    [Designer] Text titleText = null!;
    [Designer] RectTransform mainPanel = null!;

    /// <summary>Where the panel stands alone, and beside a strip of recipes.</summary>
    [Designer] Vector2 normalPosition;
    [Designer] Vector2 secondaryPosition;

    [Designer] AnchorSlider slider = null!;
    [Designer] Text timeText = null!;
    [Designer] Button speedUpButton = null!;
    [Designer] SceneObject priceIcon = null!;
    [Designer] Text priceText = null!;

    /// <summary>What is there only for several buildings.</summary>
    [Designer] RectTransform massSpeedupPanel = null!;
    [Designer] Image massSpeedupIcon = null!;
    [Designer] Text massSpeedupCount = null!;
    [Designer] Button massSpeedUpButton = null!;
    [Designer] Button videoSpeedUpButton = null!;
    [Designer] SceneObject massPriceIcon = null!;
    [Designer] Text massPriceText = null!;

    /// <summary>Tells the discount. Its parent comes and goes with it.</summary>
    [Designer] Text labelOffText = null!;

    /// <summary>In seconds, from beginning to end.</summary>
    int max = 60;
    Moment _finishTimeCached;
    Routine? countdown;
    double lastPrice = -1, lastMassPrice = -1;

    /// <summary>What the buttons do, and what that costs; told whether it is for all.</summary>
    Action<bool>? onSpeedUp;
    Func<bool, double>? speedUpPrice;

    bool IsVideoOffered => videoSpeedUpButton.SceneObject.IsOn;

    public static void HideTitle() => GUIManager.GetWindow<UIProgressInterface>()?.titleText.SceneObject.IsOn = false;

    public EntityBase[] GetTargets() => [.. (jobsData ?? []).OfType<ComponentJobQueueData>().Select(jobs => jobs.Entity)];

    /// <summary>A timer of whoever calls. <paramref name="onTapTapSpeedup"/> isn't used.</summary>
    public bool Open(long finishTime, int length, string? name, Action? onSpeedUp, Func<double>? speedupPrice, Func<long>? onTapTapSpeedup)
    {
        if (finishTime < Clocks.time || !Open())
            return false;
        PlacePanel();
        (titleText.SceneObject.IsOn, titleText.Value) = (name != null, name ?? "");
        _finishTimeCached = finishTime;
        speedUpButton.SceneObject.IsOn = onSpeedUp != null;
        massSpeedupPanel.SceneObject.IsOn = false;
        this.onSpeedUp = onSpeedUp == null ? null : _ => onSpeedUp();
        speedUpPrice = _ => speedupPrice?.Invoke() ?? GamePricing.SpeedUpPrice((int)(_finishTimeCached - Clocks.time));
        this.StartCoroutine(CountDown(length), ref countdown);
        return true;
    }

    /// <summary>The timer of a building's delivery.</summary>
    public bool Open(object? entity, long finishTime, int length, string? name, Action? onSpeedUp, Func<double>? speedupPrice, Func<long>? onTapTapSpeedup)
    {
        if (!Open(finishTime, length, name, onSpeedUp, speedupPrice, null))
            return false;
        if (entity != null)
            ShowBooster(VIP.BoosterType.ReduceDeliveryTime);
        return true;
    }

    public void SetMax(int max) => this.max = max;

    public void SetTimeTextColor(Color color) => timeText.Color = color;

    public void SetProgress(int seconds, bool instant)
    {
        timeText.Value = Language.SecToTime(seconds);
        var part = (float)(max - seconds) / max;
        if (instant)
            slider.Value = part;
        else
            slider.SetAnimated(part, BarTime, Ease.ElasticOut);
        priceText.SceneObject.IsOn = speedUpPrice != null;
        if (speedUpPrice == null)
            return;
        ShowPrice(speedUpPrice(false), ref lastPrice, priceIcon, priceText);
        if (!massSpeedupPanel.SceneObject.IsOn)
            return;
        ShowPrice(speedUpPrice(true), ref lastMassPrice, massPriceIcon, massPriceText);
        labelOffText.Transform.Parent!.SceneObject.IsOn = lastMassPrice > 0;
    }

    /// <summary>Shows the job as it is now.</summary>
    public void RefreshTimer()
    {
        if (firstJob?.GetCurrentJob() is { } job)
            SetProgress(job.Timer, true);
    }

    protected override void OnWake()
    {
        base.OnWake();
        speedUpButton.Clicked.Raised += PressSpeedUp;
        massSpeedUpButton.Clicked.Raised += () => SpeedUpAll(onSpeedUp);
        videoSpeedUpButton.Clicked.Raised += WatchVideo;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        (lastPrice, lastMassPrice) = (-1, -1);
        GamePricing.PriceCalculationModified += RefreshTimer;
    }

    protected override void OnClose()
    {
        base.OnClose();
        HideBoosters();
        (onSpeedUp, speedUpPrice) = (null, null);
        GamePricing.PriceCalculationModified -= RefreshTimer;
        SetTimeTextColor(GUIItem.StandartColor);
        Unsubscribe();
        this.StopCoroutine(ref countdown);
    }

    IEnumerator CountDown(int length)
    {
        max = length;
        SetProgress((int)(_finishTimeCached - Clocks.time), true);
        yield return null;
        while (Clocks.time < _finishTimeCached)
        {
            SetProgress((int)(_finishTimeCached - Clocks.time), false);
            yield return Wait.Seconds(1);
        }
        Close();
    }

    void PlacePanel() => mainPanel.AnchoredPosition = Settings.IsSecondary() ? secondaryPosition : normalPosition;

    void PressSpeedUp()
    {
        var (action, tracked) = (onSpeedUp, firstJob);
        Close();
        firstJob = tracked;
        action?.Invoke(false);
        if (!IsOpened)
            firstJob = null;
    }

    /// <summary>The first job may be done, and the window closed, before the video has ended. It still counts for the others.</summary>
    void WatchVideo()
    {
        var action = onSpeedUp;
        RewardVideo.Watch(VideoTag, () => SpeedUpAll(action), Close);
    }

    void SpeedUpAll(Action<bool>? action)
    {
        Close();
        action?.Invoke(true);
    }

    internal static void ShowPrice(double price, ref double last, SceneObject icon, Text text)
    {
        if (Math.Abs(price - last) <= PriceStep)
            return;
        last = price;
        icon.IsOn = price > 0;
        text.Value = price > 0 ? price.ToStringShortened() : "free".Localize();
        // What has no price has the icon's room too.
        var (picture, label) = ((RectTransform)icon.Transform, (RectTransform)text.Transform);
        var left = price > 0 ? picture.AnchoredPosition.X + picture.Size.X : 0;
        (label.AnchoredPosition, label.SizeDelta) = (label.AnchoredPosition with { X = left / 2 }, label.SizeDelta with { X = -left });
    }
}
