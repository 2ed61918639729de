/*
 * Moves a transform through a crouch, a leap, a landing and a random pause. OnEnable restores the
 * size and runs JumpAnimation, which waits for the crouch, lets the stretch play beside Jump, then
 * waits for the landing. The static overloads do the same for other callers, once or looped.
 */
namespace Tervik.SDK.Behaviours;

/// <summary>Keeps an object jumping, with squash and stretch.</summary>
public class AnimJumping : PopOnEnable
{
    /// <summary>
    /// The crouch ends where take-off begins, and landing ends at one, where the next crouch
    /// begins.
    /// </summary>
    static readonly Vector3[] crouch = [Vector3.One, new(1.05f, 0.95f, 1.05f)];
    static readonly Vector3[] takeOff = [new(1.05f, 0.95f, 1.05f), new(0.9f, 1.15f, 0.9f), new(0.95f, 1.1f, 0.95f)];
    static readonly Vector3[] landing = [new(1.05f, 0.95f, 1.05f), new(1.09f, 0.88f, 1.09f), new(0.98f, 1.05f, 0.98f), Vector3.One];

    [Designer] public float JumpHeight { get; set; } = 0.8f;
    [Designer] public bool JumpInLocalSpace { get; set; } = true;

    /// <summary>The size at rest.</summary>
    protected Vector3 baseScale { get; private set; }

    protected override void OnWake() => baseScale = (TransformTarget ??= Transform).LocalScale;

    protected override void OnEnable()
    {
        // A tween may have been cut short, so the resting size returns with the present signs:
        // base 1, 1, 1 and scale -0.9, 1.15, 0.9 give -1, 1, 1.
        TransformTarget!.LocalScale = baseScale.Abs() * TransformTarget.LocalScale.Sign();
        base.OnEnable();
        var up = JumpInLocalSpace ? TransformTarget.Up : Vector3.UnitY;
        Run(JumpAnimation(TransformTarget, up * JumpHeight, true, baseScale));
    }

    public static IEnumerator JumpAnimation(Transform _obj, float _height, bool _isLooped, Vector3? _baseScale = null) =>
        JumpAnimation(_obj, Vector3.UnitY * _height, _isLooped, _baseScale);

    public static IEnumerator JumpAnimation(Transform _obj, Vector3 _jumpOffset, bool _isLooped, Vector3? _baseScale = null)
    {
        var scale = _baseScale ?? _obj.LocalScale;
        yield return Wait.Seconds(Chance.Range(0.1f, 2));
        while (true)
        {
            yield return Finish(TweenScaleMulti.Begin(_obj.SceneObject, 0.15f, scale, crouch)!);
            TweenScaleMulti.Begin(_obj.SceneObject, 0.3f, scale, takeOff);
            yield return Jump(_obj, _jumpOffset);
            yield return Finish(TweenScaleMulti.Begin(_obj.SceneObject, 0.6f, scale, landing)!);
            if (!_isLooped)
                yield break;
            yield return Wait.Seconds(Chance.Range(1f, 4));
        }
    }

    static IEnumerator Jump(Transform thing, Vector3 offset)
    {
        var ground = thing.LocalPosition;
        // Under a parent scaled by two, a world offset of 0.8 becomes a local 0.4, which keeps the
        // height in the world.
        var top = thing.Parent is { } parent ? parent.ToLocal(thing.Position + offset) - ground : offset;
        try
        {
            // A flight takes 1 / 1.5, about 0.67 seconds; the sine is 0 at the start, 1 half way
            // and 0 at the end.
            for (var way = 0f; way <= 1; way += Time.Delta * 1.5f)
            {
                thing.LocalPosition = ground + top * MathF.Sin(MathF.PI * way);
                yield return null;
            }
        }
        finally
        {
            // It may be hidden in mid-air.
            thing.LocalPosition = ground;
        }
    }

    protected static IEnumerator Finish(Tween tween)
    {
        while (tween.IsActive)
            yield return null;
    }
}
