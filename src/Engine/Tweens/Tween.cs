namespace Tervik.Engine.Tweens;

/// <summary>
/// Moves one property of its object between two values. It runs while it is enabled: playing it switches it on, arriving switches it off,
/// and one that is enabled from the beginning plays as soon as it appears.
/// </summary>
public abstract class Tween : Component
{
    float waited;

    /// <summary>Seconds from one end to the other.</summary>
    [Designer] public float Duration { get; set; } = 0.3f;

    /// <summary>Seconds to wait at the start, before the first move after a reset.</summary>
    [Designer] public float Delay { get; set; }

    [Designer] public Curve Curve { get; set; } = new(Ease.Smooth);
    [Designer] public TweenStyle Style { get; set; }

    /// <summary>Called at either end of a tween that plays once; <see cref="IsForward"/> tells which.</summary>
    public Action<Tween>? Finished { get; set; }

    public bool IsForward { get; private set; } = true;

    /// <summary>How far the tween is on its way, 0 to 1, before its curve.</summary>
    public float Factor { get; private set; }

    /// <summary>Puts the property where it belongs after a part of the way.</summary>
    /// <param name="factor">0 to 1, with the curve applied; some curves go beyond.</param>
    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>Makes the tween begin at what the object shows now.</summary>
    public virtual void SetStartToCurrentValue() { }

    /// <summary>Makes the tween end at what the object shows now.</summary>
    public virtual void SetEndToCurrentValue() { }

    /// <summary>Takes or adds the tween on an object and plays it once from its start; the caller sets its values next.</summary>
    public static T Begin<T>(SceneObject target, float duration) where T : Tween, new()
    {
        var tween = target.GetOrAdd<T>();
        (tween.Duration, tween.Style, tween.Factor, tween.waited) = (duration, TweenStyle.Once, 0, 0);
        tween.PlayForward();
        return tween;
    }

    public void PlayForward() => Play(forward: true);

    public void PlayReverse() => Play(forward: false);

    /// <summary>Goes on from where the tween stands, so turning round on the way is smooth.</summary>
    public void Play(bool forward)
    {
        IsForward = forward;
        IsEnabled = true;
    }

    /// <summary>Shows the start at once and forgets that the delay was waited for.</summary>
    public void ResetToBeginning() => JumpTo(0);

    public void JumpToEnd() => JumpTo(1);

    void JumpTo(float factor)
    {
        (Factor, waited) = (factor, 0);
        Sample(factor, isFinished: false);
    }

    /// <summary>Shows the object as it is after a part of the way, whether the tween runs or not.</summary>
    public void Sample(float factor, bool isFinished) => OnUpdate(Curve.At(factor), isFinished);

    protected internal override void OnAnimate()
    {
        var step = Time.Delta;
        if (waited < Delay)
        {
            waited += step;
            if (waited < Delay)
                return;
            step = waited - Delay;
        }
        Advance(Duration > 0 ? step / Duration : 1);
    }

    void Advance(float step)
    {
        var factor = Factor + (IsForward ? step : -step);
        var hasArrived = IsForward ? factor >= 1 : factor <= 0;
        if (!hasArrived || Style == TweenStyle.Once)
        {
            Factor = Math.Clamp(factor, 0, 1);
            if (hasArrived)
                IsEnabled = false;
            Sample(Factor, hasArrived);
            if (hasArrived)
                Finished?.Invoke(this);
            return;
        }
        var beyond = (IsForward ? factor - 1 : -factor) % 1;
        if (Style == TweenStyle.PingPong)
            IsForward = !IsForward;
        Factor = IsForward ? beyond : 1 - beyond;
        Sample(Factor, isFinished: false);
    }
}
