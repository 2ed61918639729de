namespace Tervik.Engine.Sound;

/// <summary>A volume on its way from one value to another, frame by frame.</summary>
struct Fade(float value)
{
    /// <summary>A sound that comes or goes faster than this clicks.</summary>
    public const float Shortest = 0.005f;

    float step;

    public float Value { get; private set; } = value;
    public int FramesLeft { get; private set; }

    public void To(float target, float seconds)
    {
        FramesLeft = target == Value ? 0 : (int)(MathF.Max(seconds, Shortest) * AudioClip.Rate);
        step = FramesLeft == 0 ? 0 : (target - Value) / FramesLeft;
    }

    public readonly float After(int frames) => Value + step * frames;

    public void Advance(int frames)
    {
        if (FramesLeft == 0)
            return;
        FramesLeft -= frames;
        Value = FramesLeft > 0 ? After(frames) : MathF.Round(After(frames));
        step = FramesLeft > 0 ? step : 0;
    }
}
