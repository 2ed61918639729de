namespace Tervik.Engine.Running;

/// <summary>The window's drawing area in pixels.</summary>
public static class Screen
{
    static readonly Vector2 firstSize = new(1280, 720);

    static Screen() => Statics.OnReset(() => (Size, Density, FrameRate, Resized) = (firstSize, 1, 60, null));

    public static Vector2 Size { get; private set; } = firstSize;

    /// <summary>Pixels for each point of the desktop: 2 on a screen of double density.</summary>
    public static float Density { get; private set; } = 1;

    /// <summary>The frames a second that the game aims at; 0 for as many as it can.</summary>
    public static int FrameRate { get; set; } = 60;

    public static bool IsLandscape => Size.X > Size.Y;

    public static event Action? Resized;

    /// <summary>Told by the window, or by a test.</summary>
    public static void SetSize(Vector2 size, float density = 1)
    {
        if (size == Size && density == Density)
            return;
        (Size, Density) = (size, density);
        Guard.Raise(Resized);
    }
}
