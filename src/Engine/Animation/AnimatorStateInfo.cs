namespace Tervik.Engine.Animation;

/// <summary>A playing state as seen from outside.</summary>
/// <param name="Hash">The hash of the state's name; 0 for no state.</param>
/// <param name="Length">Seconds that it takes once, at the state's own speed.</param>
/// <param name="NormalizedTime">The loops played, and in the fraction the part of the present one.</param>
public readonly record struct AnimatorStateInfo(int Hash, float Length, float NormalizedTime, bool IsLooping)
{
    /// <summary>Seconds to the end of the present loop.</summary>
    public float TimeLeft => Length * (1 - NormalizedTime % 1);

    public bool Is(string name) => Hash == NameHash.Of(name);
}
