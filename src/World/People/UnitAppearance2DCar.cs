/*
 * Shows a heading with two pictures and a mirror flag. OnMove has TurnToward set IsDown and
 * Reverted from the way to the target, then plays the matching moving animation; OnStop plays the
 * idle one for the IsDown left by the last turn. Up and Right are read from the camera once, on
 * waking, so turns rely on OnWake having run.
 */
namespace Tervik.World.People;

/// <summary>A small flat vehicle with a picture for heading down the screen and one for heading up, both of which can be mirrored.</summary>
public sealed class UnitAppearance2DCar : UnitAppearance2D
{
    /// <summary>Less than this doesn't count as a direction.</summary>
    const float LeastWay = 0.001f;
    const float UsualSpeed = 3;

    [Designer] public StringHashed AnimFwdMove { get; set; } = "edet_levo";
    [Designer] public StringHashed AnimBackMove { get; set; } = "edet_pravo";
    [Designer] public StringHashed AnimFwdIdle { get; set; } = "stoit_levo";
    [Designer] public StringHashed AnimBackIdle { get; set; } = "stoit_pravo";

    public bool IsDown { get; private set; } = true;

    Vector3 Up { get; set; }

    public override void TurnToward(Vector3 target)
    {
        var way = target - Transform.Position;
        var (right, up) = (Vector3.Dot(way, Right), Vector3.Dot(way, Up));
        if (MathF.Abs(right) < LeastWay && MathF.Abs(up) < LeastWay)
            return;
        IsDown = up < 0;
        // Down and right mirrors, down and left doesn't; for the upward picture it is the other
        // way round.
        Reverted = IsDown == right > 0;
    }

    public override void TriggerState(int animNameHash, bool forced)
    {
        // OnMove may have left the animator slowed, which would carry over into this state.
        Animator?.Speed = 1;
        base.TriggerState(animNameHash, forced);
    }

    public override void OnMove(Vector3 position, float speed)
    {
        if (!IsAnimatorReady)
            return;
        // At speed 3, a distance of 0.025 gives 0.5, and 0.05 or more gives the full 1.
        Animator!.Speed = MathF.Min(1, Vector3.Distance(position, Transform.Position) * 60 / (speed > 0 ? speed : UsualSpeed));
        TurnToward(position);
        Animator.Play((IsDown ? AnimFwdMove : AnimBackMove).Hash);
    }

    public override void OnStop()
    {
        if (!IsAnimatorReady)
            return;
        Animator!.Speed = 1;
        Animator.Play((IsDown ? AnimFwdIdle : AnimBackIdle).Hash);
    }

    protected override void OnWake()
    {
        Up = Camera.Main?.Transform.Up ?? Vector3.UnitY;
        base.OnWake();
    }
}
