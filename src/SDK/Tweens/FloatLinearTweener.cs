namespace Tervik.SDK.Tweens;

/// <summary>Moves a number at a constant speed and hands every new value on.</summary>
public sealed class FloatLinearTweener : Tweener
{
    float speed;

    public float value { get; set; }
    public float from { get; set; }
    public float to { get; set; }

    /// <summary>How much the value changes in a second on its way to the end.</summary>
    public float forwardSpeed { get; set; }

    /// <summary>The same for the way back.</summary>
    public float reverseSpeed { get; set; }

    public Action<float>? onApplyValue { get; set; }

    /// <summary>Prepares the tween; nothing moves until it is played.</summary>
    public void Set(float value, float from, float to, float forwardSpeed, float reverseSpeed,
        Action<float>? onApplyValue, Action<bool>? onFinished)
    {
        (this.value, this.from, this.to) = (value, from, to);
        (this.forwardSpeed, this.reverseSpeed) = (forwardSpeed, reverseSpeed);
        (this.onApplyValue, this.onFinished) = (onApplyValue, onFinished);
    }

    public override void ResetToBeginning()
    {
        base.ResetToBeginning();
        value = from;
        ApplyValue();
    }

    public override void SetToFinished()
    {
        base.SetToFinished();
        value = to;
        ApplyValue();
    }

    public override void PlayForward()
    {
        speed = forwardSpeed;
        base.PlayForward();
    }

    public override void PlayReverse()
    {
        speed = reverseSpeed;
        base.PlayReverse();
    }

    protected override bool TweenForward() => Tween(to);

    protected override bool TweenReverse() => Tween(from);

    protected override void ApplyValue() => onApplyValue?.Invoke(value);

    bool Tween(float target)
    {
        var step = Time.Delta * speed;
        value = target > value ? MathF.Min(target, value + step) : MathF.Max(target, value - step);
        ApplyValue();
        return value == target;
    }
}
