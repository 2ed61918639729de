namespace Tervik.Engine.Animation;

/// <summary>A movement of named parts. The parts are found below the animated object by path or name; "" is the object itself.</summary>
public sealed class AnimationClip : Asset
{
    float length;
    bool? roams;

    /// <summary>In seconds; up to the last key when not given.</summary>
    [Designer]
    public float Length
    {
        get => length > 0 ? length : length = Math.Max(Parts.Values.Select(part => part.End).DefaultIfEmpty().Max(), 0.001f);
        set => length = value;
    }

    [Designer] public bool Loop { get; set; }
    [Designer] public Dictionary<string, PartMotion> Parts { get; set; } = [];
    [Designer] public List<ClipEvent> Events { get; set; } = [];

    /// <summary>Whether it takes anything so far from its place that it may come into sight from elsewhere.</summary>
    internal bool Roams => roams ??= Parts.Values.Any(part => part.Move.Farthest > 1);
}
