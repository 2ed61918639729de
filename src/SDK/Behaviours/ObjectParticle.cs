namespace Tervik.SDK.Behaviours;

/// <summary>An object that flies, spins, falls, bounces and fades.</summary>
public sealed class ObjectParticle : Component
{
    /// <summary>Seconds after which the object is gone; without any it stays where it comes to rest.</summary>
    [Designer] public float Life { get; set; }

    /// <summary>Degrees a second about its own axes.</summary>
    [Designer] public Vector3 AngleSpeed { get; set; }
    [Designer] public Vector3 Speed { get; set; }
    [Designer] public Vector3 Gravity { get; set; }

    /// <summary>The part of its speed that it keeps through a sixtieth of a second.</summary>
    [Designer] public Vector3 Drag { get; set; } = Vector3.One;
    [Designer] public bool UseBounce { get; set; }

    /// <summary>Times the speed when it hits the floor.</summary>
    [Designer] public Vector3 BounseKoef { get; set; } = new(0.9f, -0.5f, 0.9f);
    [Designer] public float FloorLevel { get; set; }

    ITinted[] pictures = [];
    float age;

    protected override void OnWake() => pictures = [.. SceneObject.GetAllInChildren<ITinted>(withInactive: true)];

    protected override void OnStart() => FloorLevel = MathF.Min(FloorLevel, Transform.Position.Y);

    protected override void OnFrame()
    {
        Transform.LocalPosition += Speed * Time.Delta;
        Transform.LocalRotation *= Angles.ToRotation(AngleSpeed * Time.Delta);
        Speed = (Speed + Gravity * Time.Delta) * Kept();
        var hasBounced = UseBounce && Transform.LocalPosition.Y <= FloorLevel && Speed.Y < 0;
        if (hasBounced)
            Bounce();
        if (Life > 0)
            GrowOld();
        else if (hasBounced && Speed.LengthSquared() < 0.01f)
            Destroy();
    }

    Vector3 Kept()
    {
        var part = 60 * Time.Delta;
        return new(MathF.Pow(Drag.X, part), MathF.Pow(Drag.Y, part), MathF.Pow(Drag.Z, part));
    }

    void Bounce()
    {
        Transform.LocalPosition = Transform.LocalPosition.SetY(FloorLevel - 0.005f);
        Speed *= BounseKoef;
    }

    /// <summary>It fades in the last quarter of its life.</summary>
    void GrowOld()
    {
        foreach (var picture in pictures)
            picture.Color = Color.White.WithAlpha(Math.Clamp(4 - 4 * age / Life, 0, 1));
        if (age > Life)
            SceneObject.Destroy();
        age += Time.Delta;
    }
}
