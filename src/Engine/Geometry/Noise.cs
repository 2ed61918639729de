namespace Tervik.Engine.Geometry;

/// <summary>Chance that is the same at every start, and changes softly from place to place.</summary>
public static class Noise
{
    /// <summary>From 0 to 1; hills and hollows lie about a unit apart.</summary>
    public static float At(float x, float z)
    {
        var (left, near) = ((int)MathF.Floor(x), (int)MathF.Floor(z));
        var (across, along) = (Soften(x - left), Soften(z - near));
        return float.Lerp(
            float.Lerp(Dice(left, near), Dice(left + 1, near), across),
            float.Lerp(Dice(left, near + 1), Dice(left + 1, near + 1), across),
            along);
    }

    /// <summary>From 0 to 1, and nothing like its neighbours.</summary>
    public static float Dice(int x, int z)
    {
        var mixed = (uint)x * 0x9E3779B1 ^ (uint)z * 0x85EBCA77;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        mixed = (mixed ^ mixed >> 12) * 0x297A2D39;
        return (mixed ^ mixed >> 15) / (float)uint.MaxValue;
    }

    static float Soften(float way) => way * way * (3 - 2 * way);
}
