using System.Globalization;

namespace Tervik.Town.Dialogs;

/// <summary>A bar that shows how full something is, or how long something takes.</summary>
public sealed class UIDialogProgressbar : UIDialogPart
{
    [Designer] Image? Icon;
    [Designer] UIValueSlider slider = null!;
    [Designer] Text FillText = null!;
    [Designer] Button? SpeedUpButton;
    [Designer] Text? SpeedUpPrice;

    UIDialog.TimerProgressbar? currentTimer;

    public override void Init(UIDialog owner, UIDialog.Data data, ref Action? onClosed)
    {
        var bar = (UIDialog.Progressbar)data;
        if (Icon != null)
            (Icon.Sprite, Icon.SceneObject.IsOn) = (bar.Icon, bar.Icon != null);
        slider.Set(bar.Current, bar.Max, _instant: true);
        FillText.Value = string.Create(CultureInfo.InvariantCulture, $"{bar.Current}/{bar.Max}");
        currentTimer = bar as UIDialog.TimerProgressbar;
        if (SpeedUpButton == null)
            return;
        SpeedUpButton.Clicked.Clear();
        SpeedUpButton.SceneObject.IsOn = currentTimer?.OnSpeedup != null;
        SpeedUpButton.Clicked.Raised += () => SpeedUp(owner);
    }

    /// <summary>A time that has come already is told only now, when nothing of the dialog is left to build.</summary>
    public override void OnShown() => Tick();

    protected override void OnEnable() => Clocks.OnTick += Tick;
    protected override void OnDisable() => Clocks.OnTick -= Tick;

    void SpeedUp(UIDialog owner)
    {
        if (currentTimer is not { OnSpeedup: { } speedUp })
            return;
        currentTimer = null;
        // What it costs may have to be asked in this same dialog.
        owner.Close();
        speedUp();
    }

    void Tick()
    {
        if (currentTimer is not { } timer)
            return;
        var remaining = Math.Max(0, timer.TargetTime - Clocks.time);
        slider.Set(timer.Max - remaining, timer.Max, _instant: false);
        FillText.Value = Language.SecToTime(remaining);
        if (SpeedUpPrice != null)
            SpeedUpPrice.Value = GamePricing.SpeedUpPrice((int)remaining).ToStringShortened();
        if (remaining > 0)
            return;
        currentTimer = null;
        timer.OnTimerReached?.Invoke();
    }
}
