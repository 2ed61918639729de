namespace Tervik.SDK.Widgets;

/// <summary>A bar that fills while a time runs out, with the time that is left.</summary>
public class UITimeSlider : UIValueSlider
{
    public override void SetValue(double _value)
    {
        if (Slider != null)
            Slider.Value = maxValue > 0 ? (float)((maxValue - _value) / maxValue) : 1;
        if (Count != null)
            Count.Value = Language.SecToTime((float)_value);
    }
}
