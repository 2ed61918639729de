/*
 * Plays a jumping box with a separate lid, and opens it by squashing it and sending a copy of the
 * lid flying. Waking records the pose in which body and lid stand. Idling, jumping and opening
 * each go through SetIdle first, which stops what runs and restores that pose, so none of them
 * starts from a half-played one.
 */
namespace Tervik.Town.Ruins;

/// <summary>A box that can't wait to be opened, and whose lid flies off then.</summary>
public sealed class Present : AnimJumping
{
    const float LidJump = 0.3f;

    static readonly Vector3[] crouch = [Vector3.One, new(1.1f, 0.75f, 1.1f)];
    static readonly Vector3[] burst = [new(1.1f, 0.85f, 1.1f), new(0.95f, 1.1f, 0.95f), Vector3.One];

    /// <summary>The lid.</summary>
    [Designer] Transform Top = null!;

    Vector3 bottomStartPosition, topStartPosition, topStartScale;

    public void SetIdle()
    {
        StopRoutines();
        (TransformTarget!.LocalPosition, TransformTarget.LocalScale) = (bottomStartPosition, baseScale);
        (Top.LocalPosition, Top.LocalScale, Top.SceneObject.IsOn) = (topStartPosition, topStartScale, true);
    }

    public void SetJumping()
    {
        SetIdle();
        Run(JumpAnimation(TransformTarget!, (JumpInLocalSpace ? TransformTarget!.Up : Vector3.UnitY) * JumpHeight, true, baseScale));
        JumpWithLid();
    }

    public Routine OpenUp()
    {
        SetIdle();
        return Run(Open());
    }

    protected override void OnWake()
    {
        base.OnWake();
        bottomStartPosition = TransformTarget!.LocalPosition;
        (topStartPosition, topStartScale) = (Top.LocalPosition, Top.LocalScale);
    }

    protected override void OnEnable()
    {
        SetIdle();
        base.OnEnable();
        JumpWithLid();
    }

    void JumpWithLid() => Run(JumpAnimation(Top, LidJump * JumpHeight, true));

    IEnumerator Open()
    {
        // The squeeze is waited for, whereas the burst goes on while the lid is already flying.
        yield return Finish(TweenScaleMulti.Begin(TransformTarget!.SceneObject, 0.4f, baseScale, crouch)!);
        TweenScaleMulti.Begin(TransformTarget.SceneObject, 0.1f, baseScale, burst);
        ThrowLid();
        // The lid itself is hidden only after the copy was made, so that the copy is visible.
        // SetIdle turns it on again.
        Top.SceneObject.IsOn = false;
    }

    void ThrowLid()
    {
        var lid = Top.SceneObject.Copy(Top);
        (lid.Transform.LocalPosition, lid.Transform.LocalScale, lid.Transform.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
        // Detached only once it lies exactly on the lid: the zero position is meant relative to
        // Top, and as a child the copy would vanish with it.
        lid.Transform.SetParent(null);
        var flight = lid.Add<ObjectParticle>();
        (flight.UseBounce, flight.Life, flight.AngleSpeed) = (true, Chance.Range(1.3f, 2), new(0, 0, Chance.Range(-270f, 270)));
        (flight.Speed, flight.Gravity) = (new(Chance.Range(-2f, 2), 6, Chance.Range(-2f, 2)), new(0, -9.81f, 0));
    }
}
