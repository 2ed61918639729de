namespace Tervik.Engine.Sound.Synthesis;

/// <summary>A small wooden room around a sound: four echoes that feed each other and lose their brightness.</summary>
sealed class Room(float share)
{
    const float Kept = 0.78f;
    const float Brightness = 0.45f;

    /// <summary>Seconds after which the room has forgotten everything.</summary>
    const int Memory = 1;

    readonly float[][] walls = [new float[1116], new float[1422], new float[1617], new float[1933]];
    readonly int[] places = new int[4];
    Vector4 dull;

    public void AddTo(float[] samples, bool isLoop)
    {
        // A loop begins in a room that still rings from its end.
        if (isLoop)
            for (var i = Math.Max(0, samples.Length - Memory * 2 * AudioClip.Rate); i < samples.Length; i += 2)
                Step(samples[i], samples[i + 1]);
        for (var i = 0; i < samples.Length; i += 2)
        {
            var echo = Step(samples[i], samples[i + 1]);
            samples[i] += share * (echo.X + echo.Z);
            samples[i + 1] += share * (echo.Y + echo.W);
        }
    }

    Vector4 Step(float left, float right)
    {
        var echo = new Vector4(
            walls[0][places[0]], walls[1][places[1]], walls[2][places[2]], walls[3][places[3]]);
        dull += (echo - dull) * Brightness;
        // Each wall gets its own echo less half of all: no energy is won or lost in the exchange.
        var back = (dull - new Vector4(Vector4.Dot(dull, Vector4.One) / 2)) * Kept + new Vector4(left, right, left, right) * 0.5f;
        for (var i = 0; i < 4; i++)
        {
            walls[i][places[i]] = back[i];
            if (++places[i] == walls[i].Length)
                places[i] = 0;
        }
        return echo;
    }
}
