namespace Tervik.World.People;

/// <summary>A figure with a body. It turns to where it goes, and gets from one thing that it does to the next without a jerk.</summary>
public sealed class UnitAppearanceModel : UnitAppearance
{
    const float TurnSpeed = 10;
    const float Blend = 0.25f;

    /// <summary>Where it looks and where it is to look, as angles about the vertical.</summary>
    float heading, ahead;

    public override bool Reverted
    {
        get => Vector3.Dot(new(MathF.Sin(ahead), 0, MathF.Cos(ahead)), Right) > 0;
        set => TurnToward(Transform.Position + (value ? Right : -Right) + TowardPlayer);
    }

    static Vector3 Right => Camera.Main?.Transform.Right ?? Vector3.UnitX;
    static Vector3 TowardPlayer => -Camera.Main?.Transform.Forward ?? Vector3.Zero;

    public override void TurnToward(Vector3 position)
    {
        var way = position - Transform.Position;
        if (way.xz().LengthSquared() > 1e-6f)
            ahead = MathF.Atan2(way.X, way.Z);
    }

    public override void TriggerState(int animNameHash, bool forced)
    {
        if (CallWithTriggers)
            base.TriggerState(animNameHash, forced);
        else if (IsAnimatorReady)
            Animator!.CrossFade(animNameHash, Blend);
    }

    public override void OnMove(Vector3 position, float speed)
    {
        base.OnMove(position, speed);
        TurnToward(position);
    }

    protected override void OnWake()
    {
        base.OnWake();
        var forward = ScalingNode.Forward;
        heading = ahead = MathF.Atan2(forward.X, forward.Z);
    }

    /// <summary>Turns by the difference only, since animations sway the figure too.</summary>
    protected override void OnFrame()
    {
        if (heading == ahead)
            return;
        var rest = MathF.IEEERemainder(ahead - heading, MathF.Tau);
        var step = MathF.Abs(rest) < 0.01f ? rest : rest * (1 - MathF.Exp(-TurnSpeed * Time.Delta));
        heading = step == rest ? ahead : heading + step;
        ScalingNode.Rotation = Quaternion.CreateFromYawPitchRoll(step, 0, 0) * ScalingNode.Rotation;
    }
}
