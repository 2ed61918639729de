namespace Tervik.World.People;

/// <summary>A flat figure that looks to the left or, mirrored, to the right.</summary>
public class UnitAppearance2D : UnitAppearance
{
    const float TurnShare = 0.2f;
    const float TurnThreshold = 0.1f;

    /// <summary>How far it has been heading to the right of the screen lately.</summary>
    float dirSaved;

    protected Vector3 Right { get; private set; }

    public override bool Reverted
    {
        get => ScalingNode.LocalScale.X < 0;
        set
        {
            var scale = ScalingNode.LocalScale;
            ScalingNode.LocalScale = scale.SetX(value ? -MathF.Abs(scale.X) : MathF.Abs(scale.X));
        }
    }

    public override void TurnToward(Vector3 position)
    {
        var way = position - Transform.Position;
        if (way == Vector3.Zero)
            return;
        dirSaved += (Vector3.Dot(Vector3.Normalize(way), Right) - dirSaved) * TurnShare;
        if (MathF.Abs(dirSaved) >= TurnThreshold)
            Reverted = dirSaved > 0;
    }

    public override void OnMove(Vector3 position, float speed)
    {
        base.OnMove(position, speed);
        TurnToward(position);
    }

    public override void OnStop()
    {
        base.OnStop();
        dirSaved = 0;
    }

    protected override void OnWake()
    {
        Right = Camera.Main?.Transform.Right ?? Vector3.UnitX;
        base.OnWake();
    }
}
