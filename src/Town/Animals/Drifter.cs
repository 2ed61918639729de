namespace Tervik.Town.Animals;

/// <summary>Flies or swims about a place without ever resting, and looks where it goes.</summary>
public sealed class Drifter : Component
{
    /// <summary>How far it goes from where it began, across, up and along.</summary>
    [Designer] Vector3 range = new(2, 0.3f, 2);

    /// <summary>Rounds a second, about.</summary>
    [Designer] float speed = 0.1f;

    Vector3 home;
    float phase;

    protected override void OnStart()
    {
        home = Transform.Position;
        phase = 100 * Noise.Dice((int)(home.X * 10), (int)(home.Z * 10));
    }

    protected override void OnFrame()
    {
        var time = (float)(Time.Now % 100_000) * speed + phase;
        var place = home + range * Way(time);
        var ahead = range * Way(time + 0.02f) - range * Way(time);
        Transform.Position = place;
        Transform.LocalAngles = new(0, MathF.Atan2(ahead.X, ahead.Z) * 180 / MathF.PI, 0);
    }

    /// <summary>Loops that take long to repeat.</summary>
    static Vector3 Way(float time)
    {
        var turn = time * MathF.Tau;
        return new(
            0.7f * MathF.Sin(turn) + 0.3f * MathF.Sin(2.3f * turn),
            0.6f * MathF.Sin(1.7f * turn) + 0.4f * MathF.Sin(4.1f * turn),
            0.7f * MathF.Cos(0.9f * turn) + 0.3f * MathF.Sin(1.9f * turn));
    }
}
