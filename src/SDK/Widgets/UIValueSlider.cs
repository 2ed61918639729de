namespace Tervik.SDK.Widgets;

/// <summary>A bar with its number, such as 12/40, that runs to a new value.</summary>
public class UIValueSlider : Component
{
    /// <summary>How far target and value may differ and still count as the same.</summary>
    const double Closeness = 0.5;

    [Designer] float timeout;
    [Designer] float durationMultiplier = 1;
    [Designer] bool usePatterns;
    [Designer] string normalMode = "{0}/{1}";
    [Designer] string fullMode = "{0}/{1}";

    Routine? animation;

    [Designer] protected Slider? Slider { get; set; }
    [Designer] protected Text? Count { get; set; }

    /// <summary>0 when there is no maximum.</summary>
    protected double maxValue { get; private set; }

    /// <summary>What is shown now, before it is rounded.</summary>
    protected double valueCurrent { get; set; }

    /// <summary>Whether the number is running.</summary>
    protected bool isUpdating => animation is { IsRunning: true };

    public event Action? OnAnimationFinish;

    /// <summary>What is shown now.</summary>
    public double Value { get => valueCurrent; set => Set(value, false); }

    /// <summary>Where the shown value is going.</summary>
    public double RealValue { get; private set; }

    /// <summary>Shows a value at once.</summary>
    public virtual void Init(double _value)
    {
        StopRoutines();
        RealValue = _value;
        ShowTarget();
    }

    /// <summary>Runs to a value; while the bar is hidden it waits with that.</summary>
    public void Set(double _value, bool _instant)
    {
        StopRoutines();
        SetTargetValue(_value);
        if (_instant)
            ShowTarget();
        else if (IsActive)
            animation = Run(Animate());
    }

    public void Set(double _value, double _maxValue, bool _instant)
    {
        maxValue = _maxValue;
        Set(_value, _instant);
    }

    public void SetMax(double _max)
    {
        maxValue = _max;
        SetValue(valueCurrent);
    }

    public void SetColor(Color _color)
    {
        if (Count != null)
            Count.Color = _color;
    }

    public void SetActiveCount(bool _active) => Count?.SceneObject.SetActive(_active);

    /// <summary>The seconds it takes to count over a difference.</summary>
    public float AnimationDurationByCount(double _countToUpdate)
    {
        if (maxValue > 0)
            return 0.15f + (float)Math.Min(1, _countToUpdate / maxValue) * 0.35f;
        return _countToUpdate switch { < 1000 => 0.15f, < 10000 => 0.25f, _ => 0.5f };
    }

    public virtual void SetTargetValue(double _targetValue) => RealValue = _targetValue;

    /// <summary>Draws a value.</summary>
    public virtual void SetValue(double _value)
    {
        if (Slider != null)
            Slider.Value = maxValue > 0 ? (float)(_value / maxValue) : 1;
        if (Count != null)
            Count.Value = Describe(_value);
    }

    protected virtual void AnimationFinish()
    {
        StopRoutines();
        OnAnimationFinish?.Invoke();
    }

    /// <summary>What changed while it was hidden, be it only the maximum, hasn't been drawn yet.</summary>
    protected override void OnEnable()
    {
        if (valueCurrent < RealValue)
            animation = Run(Animate());
        else
            ShowTarget();
    }

    protected override void OnDisable()
    {
        if (Math.Abs(RealValue - valueCurrent) > Closeness)
            AnimationFinish();
    }

    void ShowTarget() => SetValue(valueCurrent = RealValue);

    string Describe(double value)
    {
        var text = value.ToStringShortened();
        if (maxValue <= 0)
            return text;
        var max = maxValue.ToStringShortened();
        return usePatterns ? string.Format(value >= maxValue ? fullMode : normalMode, text, max) : $"{text}/{max}";
    }

    IEnumerator Animate()
    {
        var start = valueCurrent;
        var duration = AnimationDurationByCount(Math.Abs(start - RealValue)) * durationMultiplier;
        yield return Wait.FrameEnd;
        if (timeout > 0)
            yield return Wait.Seconds(timeout);
        for (var passed = Time.Delta; passed < duration; passed += Time.Delta)
        {
            valueCurrent = start + (RealValue - start) * (passed / duration);
            SetValue(Math.Round(valueCurrent));
            yield return null;
        }
        valueCurrent = RealValue;
        AnimationFinish();
        // A bar that is full may begin its next run here.
        SetValue(valueCurrent);
    }
}
