namespace Tervik.Engine.Particles;

/// <summary>One speck of a particle system. Whoever steers the particles may change everything here.</summary>
public struct Particle
{
    /// <summary>In the system's own space or in the world, as the system says.</summary>
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Seconds left, and how many there were at first.</summary>
    public float Life;
    public float FullLife;

    public float Size;

    /// <summary>Degrees, counter-clockwise as the player sees it, and how many more each second.</summary>
    public float Turn;
    public float Spin;

    public Color Color;

    /// <summary>Which of the system's pictures it shows.</summary>
    public int Picture;

    /// <summary>0 when new, 1 when gone.</summary>
    public readonly float Age => 1 - Life / FullLife;
}
