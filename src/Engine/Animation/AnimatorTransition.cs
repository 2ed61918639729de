namespace Tervik.Engine.Animation;

/// <summary>A way from one state to another.</summary>
public sealed class AnimatorTransition
{
    string to = "";

    /// <summary>The name of the next state.</summary>
    [Designer]
    public string To
    {
        get => to;
        set => (to, ToHash) = (value, NameHash.Of(value));
    }

    [Designer] public Condition When { get; set; }

    /// <summary>
    /// The part of the state's clip after which it is taken, 1 for its end; asked in every loop. Without it the condition works at once,
    /// and without either the end is meant.
    /// </summary>
    [Designer] public float? After { get; set; }

    /// <summary>Seconds from one look to the other.</summary>
    [Designer] public float Fade { get; set; } = 0.15f;

    internal int ToHash { get; private set; }

    /// <summary>Whether it depends on how far the clip is.</summary>
    internal bool IsTimed => After != null || When.IsEmpty;

    internal bool IsDue(in PlayingClip before, in PlayingClip now)
    {
        if (!IsTimed)
            return true;
        var after = After ?? 1;
        return now.IsLooping
            ? MathF.Floor(now.NormalizedTime - after) > MathF.Floor(before.NormalizedTime - after)
            : now.NormalizedTime >= after;
    }
}
