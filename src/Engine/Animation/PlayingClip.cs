namespace Tervik.Engine.Animation;

/// <summary>One playing clip: where it is and how much of it shows.</summary>
struct PlayingClip(int id, AnimationClip? clip, float length, bool isLooping, float speed, float start)
{
    /// <summary>What its owner knows it by.</summary>
    public readonly int Id = id;
    public readonly AnimationClip? Clip = clip;
    public readonly float Length = length;
    public readonly bool IsLooping = isLooping;

    public float Speed = speed;
    public float Time = isLooping ? start % 1 * length : Math.Min(start, 1) * length;
    public int Loops = isLooping ? (int)start : 0;
    public float Weight, FirstWeight;

    public readonly bool IsAtEnd => Time >= Length;

    /// <summary>Whether it came to an end for good.</summary>
    public readonly bool IsDone => IsAtEnd && !IsLooping;

    /// <summary>The loops played, and the part of the present one.</summary>
    public readonly float NormalizedTime => Loops + Time / Length;

    public void Advance(float seconds)
    {
        Time += seconds * Speed;
        if (Time >= 0 && Time < Length)
            return;
        if (IsLooping)
        {
            var loops = (int)MathF.Floor(Time / Length);
            (Loops, Time) = (Loops + loops, Math.Clamp(Time - loops * Length, 0, Length));
        }
        else
            Time = Math.Clamp(Time, 0, Length);
    }
}
