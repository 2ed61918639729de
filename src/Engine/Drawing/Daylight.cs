namespace Tervik.Engine.Drawing;

/// <summary>The light of the world: one warm sun, and the sky that fills the shadows.</summary>
public sealed record Daylight
{
    static Daylight() => Statics.OnReset(() => Now = new());

    public static Daylight Now { get; set; } = new();

    /// <summary>Where the sunlight goes.</summary>
    public Vector3 Direction { get; init; } = Vector3.Normalize(new(-0.45f, -1, 0.5f));
    public Color Sun { get; init; } = new(0.78f, 0.70f, 0.55f);

    /// <summary>The fill on what faces up.</summary>
    public Color Sky { get; init; } = new(0.51f, 0.59f, 0.68f);

    /// <summary>The fill on what faces down.</summary>
    public Color Ground { get; init; } = new(0.52f, 0.46f, 0.47f);

    /// <summary>What the grass adds to that close above it.</summary>
    public Color Meadow { get; init; } = new(0.03f, 0.08f, 0);

    /// <summary>How much of the sun the drifting clouds take away.</summary>
    public float Clouds { get; init; } = 0.25f;

    /// <summary>How far the wind bends a tree, in units at a height of 1.</summary>
    public float Wind { get; init; } = 0.035f;
}
