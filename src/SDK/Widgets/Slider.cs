namespace Tervik.SDK.Widgets;

/// <summary>A bar or gauge that shows a part of a whole, 0 to 1.</summary>
public abstract class Slider : Component
{
    Routine? routine;

    /// <summary>Kept between 0 and 1.</summary>
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Show(field);
        }
    }

    /// <summary>Moves the value there in some seconds, in place of a move that is under way.</summary>
    public void SetAnimated(float value, float time, Ease ease = Ease.Linear)
    {
        routine?.Stop();
        if (IsActive)
            routine = Run(MoveTo(value, time, ease));
        else
            Value = value;
    }

    protected abstract void Show(float value);

    IEnumerator MoveTo(float value, float time, Ease ease)
    {
        var start = Value;
        for (var passed = 0f; passed < time; passed += Time.Delta)
        {
            Value = float.Lerp(start, value, ease.At(passed / time));
            yield return null;
        }
        Value = value;
    }
}
