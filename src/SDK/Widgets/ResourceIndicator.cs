namespace Tervik.SDK.Widgets;

/// <summary>
/// The counter of coins, gems and the like. Gains that fly to it raise the number piece by piece, and the icon pulses with each that arrives.
/// </summary>
public class ResourceIndicator : GUIItem
{
    const float PulseTime = 0.1f;
    const float FinalPulseTime = 0.2f;

    /// <summary>How many pieces of each gain are still on their way.</summary>
    readonly Dictionary<object, int> usages = [];

    /// <summary>Whether large numbers are shortened.</summary>
    [Designer] bool shortForm = true;

    [Designer] TweenScale iconScaleTweener = null!;
    [Designer] TweenColor iconColorTweener = null!;
    [Designer(Names = typeof(AudioClip))] string soundOnHit = "";

    /// <summary>Whether the icon flashes in the colours below instead of those of its tween.</summary>
    [Designer] bool isCustom;

    [Designer] Color defaultColor = Color.Black;
    [Designer] Color targetColor = new(0.37f, 0.37f, 0.37f);

    Color baseColorFrom;
    Color baseColorTarget;

    public event Action<object>? OnAnimationStep;
    public event Action<object>? OnAnimationFinish;
    public event Action? OnAllAnimationsFinished;

    [Designer] protected UIValueSlider? slider { get; set; }
    [Designer] protected Text? label { get; set; }
    [Designer] public Image icon { get; set; } = null!;

    /// <summary>Where gains fly to.</summary>
    public Transform target => icon.Transform;

    /// <summary>The number that is shown.</summary>
    public double value { get; private set; }

    /// <summary>The number that will be shown when everything has arrived.</summary>
    public double targetValue { get; private set; }

    /// <summary>How many pieces are on their way.</summary>
    public int stepsCount { get; private set; }

    public bool IsAnimationActive => usages.Count > 0;

    /// <summary>The number after the next piece, if one is on its way.</summary>
    public virtual double VisualValue => stepsCount < 1 ? value : value + (targetValue - value) / stepsCount;

    public void Init(double _value)
    {
        targetValue = _value;
        SetValue(_value);
        slider?.Init(_value);
    }

    public virtual void SetValue(double _value)
    {
        value = _value;
        if (label != null)
            label.Value = shortForm ? _value.ToStringShortened() : Math.Floor(_value).ToString("0");
        slider?.Set(targetValue, false);
    }

    public void SetValue(double _value, bool _setTargetValue)
    {
        if (_setTargetValue)
            targetValue = _value;
        SetValue(_value);
    }

    public void SetMax(int _maxValue) => slider?.SetMax(_maxValue);

    /// <summary>Lets the bar go ahead; the number follows with the steps.</summary>
    public void SetTargetValue(double _targetValue, int _stepsCount)
    {
        targetValue = _targetValue;
        stepsCount += _stepsCount;
        slider?.Set(targetValue, false);
    }

    /// <summary>Announces a gain that arrives in pieces. Each calls <see cref="AnimationStep(object)"/> with the same key.</summary>
    public virtual void AnimationStart(object _key, double _targetValue, int _stepCount)
    {
        var steps = Math.Max(1, _stepCount);
        var isFirst = !IsAnimationActive;
        usages.Add(_key, steps);
        targetValue = _targetValue;
        stepsCount += steps;
        if (isFirst)
            OnAnimationStart();
    }

    protected virtual void OnAnimationStart() { }

    /// <summary>A piece has arrived.</summary>
    public virtual void AnimationStep(object _key)
    {
        ValueTweenProgress();
        if (!usages.TryGetValue(_key, out var left))
        {
            Log.Warning($"AnimatiomStep is called more times, than registered StepCount for {_key}");
            return;
        }
        OnAnimationStep?.Invoke(_key);
        AnimationStep();
        usages[_key] = left - 1;
        if (left <= 1)
            AnimationEnd(_key);
    }

    protected virtual void AnimationStep() => Pulse();

    /// <summary>Moves the number on by one piece, silently.</summary>
    public void ValueTweenProgress()
    {
        var next = stepsCount < 1 ? targetValue : VisualValue;
        stepsCount = Math.Max(0, stepsCount - 1);
        SetValue(next);
    }

    /// <summary>A gain is complete, whatever has arrived of it.</summary>
    public void AnimationEnd(object _key)
    {
        if (!usages.Remove(_key))
            return;
        OnAnimationFinish?.Invoke(_key);
        if (IsAnimationActive)
            return;
        OnAnimationEnd();
        OnAllAnimationsFinished?.Invoke();
    }

    protected virtual void OnAnimationEnd()
    {
        SetValue(targetValue);
        stepsCount = 0;
        FinalPulse();
    }

    /// <summary>Lets the icon jump and glow until the final pulse.</summary>
    public virtual void Pulse() => Flash(PulseTime, defaultColor, targetColor);

    public virtual void FinalPulse() => FinalPulse(FinalPulseTime);

    public void FinalPulse(float duration)
    {
        iconColorTweener.Finished = _ =>
        {
            iconColorTweener.Finished = null;
            ColorTweenerOnFinished();
        };
        Flash(duration, baseColorFrom, baseColorTarget);
    }

    public virtual void IconEnable(bool enable) => icon.IsEnabled = enable;

    protected virtual void ColorTweenerOnFinished()
    {
        icon.Material = Materials.Swap(icon, icon.Material, SpriteMode.Normal);
        icon.Color = Color.White;
    }

    protected override void OnWake()
    {
        (iconScaleTweener.From, iconScaleTweener.To) = (new(1.1f), Vector3.One);
        (baseColorFrom, baseColorTarget) = (iconColorTweener.From, iconColorTweener.To);
    }

    protected override void OnEnable() => Replay(iconScaleTweener, iconScaleTweener.Duration);

    void Flash(float duration, Color from, Color to)
    {
        // Some only have a final pulse. Its colours are added too, and would darken the icon otherwise.
        icon.Material = Materials.Swap(icon, icon.Material, SpriteMode.Additive);
        if (isCustom)
            (iconColorTweener.From, iconColorTweener.To) = (from, to);
        Replay(iconScaleTweener, duration);
        Replay(iconColorTweener, duration);
        if (soundOnHit != "")
            AudioController.Play(soundOnHit, 1);
    }

    static void Replay(Tween tween, float duration)
    {
        tween.Duration = duration;
        tween.ResetToBeginning();
        tween.PlayForward();
    }
}
