namespace Tervik.Engine.Window;

/// <summary>How the window opens and how long it stays.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "";

    /// <summary>In points of the desktop.</summary>
    public Vector2 Size { get; init; } = new(1280, 720);

    /// <summary>Fills the window until the game draws its first picture.</summary>
    public Color Background { get; init; } = Color.Black;

    /// <summary>Quit after so many frames; 0 stays until the player closes.</summary>
    public int Frames { get; init; }

    /// <summary>Where the last frame is saved as a PNG.</summary>
    public string? Shot { get; init; }
}
