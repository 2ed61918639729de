namespace Tervik.SDK.Widgets;

/// <summary>A bar or gauge that shows a part of a whole, 0 to 1.</summary>
public abstract class Slider : Component
{
    Routine? routine;
    float shown;

    /// <summary>Kept between 0 and 1. Setting it ends a move that is under way.</summary>
    public float Value
    {
        get => shown;
        set
        {
            routine?.Stop();
            Put(value);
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
            Put(float.Lerp(start, value, ease.At(passed / time)));
            yield return null;
        }
        Put(value);
    }

    void Put(float value)
    {
        shown = Math.Clamp(value, 0, 1);
        Show(shown);
    }
}
