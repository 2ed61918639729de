using System.Globalization;

namespace Tervik.SDK.Behaviours;

/// <summary>Counts the number in its text up to a new one.</summary>
[Needs<Text>]
public sealed class CounterTextAnimated : Component
{
    const float AnimationTime = 0.65f;
    const float StepTime = 0.01f;

    /// <summary>Shortens large numbers.</summary>
    [Designer] public bool round { get; set; } = true;

    Text text = null!;

    public void SetWithoutAnimation(int _value)
    {
        StopRoutines();
        text.Value = _value.ToString(CultureInfo.InvariantCulture);
    }

    public void Set(double _prevValue, double _value, Action<Text>? _onAfterAnimation)
    {
        StopRoutines();
        Run(Count(_prevValue, _value, _onAfterAnimation));
    }

    protected override void OnWake() => text = Get<Text>()!;

    IEnumerator Count(double from, double to, Action<Text>? onAfterAnimation)
    {
        yield return Wait.Seconds(0.3f);
        var increment = Math.Max(1, (to - from) * StepTime / AnimationTime);
        // Several steps may fit into a frame, and the count takes as long at every frame rate.
        for (var (time, shown) = (0f, from); shown <= to; shown = from + increment * Math.Floor(time / StepTime))
        {
            Show(Math.Round(shown));
            yield return null;
            time += Time.Delta;
        }
        Show(to);
        onAfterAnimation?.Invoke(text);
    }

    void Show(double value) =>
        text.Value = round ? _DoubleShortenedHelper.ToStringShortened(value) : value.ToString(CultureInfo.InvariantCulture);
}
