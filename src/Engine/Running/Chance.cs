namespace Tervik.Engine.Running;

/// <summary>The game's source of chance. A test sets a seeded one.</summary>
public static class Chance
{
    static Chance() => Statics.OnReset(() => Source = Random.Shared);

    public static Random Source { get; set; } = Random.Shared;

    /// <summary>From 0 up to, but not, 1.</summary>
    public static float Value => Source.NextSingle();

    public static float Range(float low, float high) => low + (high - low) * Source.NextSingle();

    /// <summary>From low up to, but not, high.</summary>
    public static int Range(int low, int high) => high <= low ? low : Source.Next(low, high);

    public static T Pick<T>(IReadOnlyList<T> options) => options[Source.Next(options.Count)];
}
