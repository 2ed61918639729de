using System.Globalization;

namespace Tervik.Town.Controls;

/// <summary>A whole number that counts up or down to a new one.</summary>
public sealed class CounterText : Component
{
    [Designer] string pattern = "{0}";

    /// <summary>Is told "play" when a count arrives.</summary>
    [Designer] Animator? anim;

    [Designer] Text text = null!;

    /// <summary>Seconds from one number to the next, for counts without a time.</summary>
    [Designer] float step = 0.01f;

    /// <summary>Seconds that a count takes.</summary>
    [Designer] float time = 0.7f;

    public void Set(int count) => text.Value = string.Format(CultureInfo.InvariantCulture, pattern, count);

    public void RunCounter(int from, int target)
    {
        if (!IsActive)
            return;
        StopRoutines();
        Run(CounterRun(from, target));
    }

    /// <summary>Counts from the number that is shown.</summary>
    public void RunCounter(int target)
    {
        if (int.TryParse(text.Value, CultureInfo.InvariantCulture, out var shown))
            RunCounter(shown, target);
        else
            Log.Error($"{this} can't count on from \"{text.Value}\".");
    }

    public IEnumerator CounterRun(int from, int target)
    {
        anim?.SetBool("play", false);
        var (shown, last, way) = (from, Time.Now, Math.Sign(target - from));
        var pause = way != 0 && time != 0 ? time / Math.Abs(target - from) : step;
        var wait = Wait.Seconds(pause);
        while ((target - shown) * way > 0)
        {
            shown += way * (int)Math.Round(Math.Max((Time.Now - last) / pause, 1));
            last = Time.Now;
            Set(shown);
            yield return wait;
        }
        Set(target);
        anim?.SetBool("play", true);
        yield return null;
    }

    protected override void OnEnable() => anim?.SetBool("play", false);
    protected override void OnDisable() => StopRoutines();
}
