/*
 * Writes the number in shortened form and tints the label before it pulses. Pulse uses the good
 * colour, StartTween the caller's, and the tint stays until the next one. Without a label both
 * steps are skipped.
 */
namespace Tervik.Town.HUD;

/// <summary>Counts the people of the town.</summary>
public sealed class PeopleIndicator : ResourceIndicator
{
    const float LastPulse = 0.3f;

    public override void SetValue(double _value)
    {
        if (label != null)
            label.Value = _value.ToStringShortened();
    }

    public override void Pulse()
    {
        Tint(GUIItem.GoodColor);
        base.Pulse();
    }

    public override void FinalPulse() => FinalPulse(LastPulse);

    public void StartTween(Color color)
    {
        Tint(color);
        FinalPulse(LastPulse);
    }

    void Tint(Color color)
    {
        if (label != null)
            label.Color = color;
    }
}
