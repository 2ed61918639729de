/*
 * Play sizes and tilts the sprite, then starts Drop, which runs the rest as one coroutine. Drop
 * swells the item in while Jump moves it frame by frame, then shrinks it, puffs, and plays one to
 * five particle effects before it despawns the object. The item starts wherever its transform
 * already stands.
 */
namespace Tervik.World.Gains;

/// <summary>The item jumps out onto the ground, bounces, and after a while bursts into what flies to the counter.</summary>
public sealed class DropItemAnimation : DropAnimation
{
    const float StageTime = 0.3f, PartPause = 0.2f, MostTilt = 15;
    const int MostParts = 5;

    /// <summary>How far its middle is above the ground on which it lies, as a part of its size.</summary>
    const float Standing = 0.35f;

    static readonly Vector3 gravity = new(0, -8, 0);
    /// <summary>
    /// Sideways speed keeps 0.8 of itself, and a fall at -5 turns into a rise at 1.
    /// </summary>
    static readonly Vector3 bounce = new(0.8f, -0.2f, 0.8f);

    [Designer] SpriteRenderer Image = null!;

    /// <summary>Whether many look as large as one.</summary>
    [Designer] bool fixedSize;
    [Designer] float defaultItemSize = 1;

    /// <summary>So many are shown at the usual size.</summary>
    [Designer] double countScaleDivider = 15;

    public override void Play(ItemData? item, double count, DisplayType displayType, Transform? from, Transform? to, ResourceIndicator? indicator)
    {
        var amount = Math.Abs(count);
        // With a divider of 15, amounts of 2 to 10 give 0.7, 15 gives 1, and 30 or more give 2.
        var growth = amount > 1 && !fixedSize ? (float)Math.Clamp(amount / countScaleDivider, 0.7, 2) : 1;
        Transform.LocalScale = new(defaultItemSize * growth);
        Billboard.ApplyBillboardRotation(Transform, GameCamera.Camera, false, false, true, false);
        Transform.LocalRotation *= Angles.ToRotation(new(0, 0, Chance.Range(-MostTilt, MostTilt)));
        Image.Sprite = item?.IconDrop;
        Run(Drop(item, amount));
    }

    IEnumerator Drop(ItemData? item, double amount)
    {
        var size = Transform.LocalScale;
        TweenScaleMulti.Begin(SceneObject, StageTime, size, Vector3.Zero, new(1.3f, 1.3f, 1), Vector3.One);
        yield return Jump(size);
        yield return null;
        TweenScaleMulti.Begin(SceneObject, StageTime, size, Vector3.One, new(1.1f, 1.1f, 1), Vector3.One, Vector3.Zero);
        yield return Wait.Seconds(StageTime);
        AudioController.Play("pop", 1);
        Effects.Play(Transform.Position, "Puff");
        // The cap comes before the cast, so a huge amount can't overflow the int. 12 gives five
        // parts of 2.4 each; 0.5 gives one part, raised to 1.
        var parts = Math.Clamp((int)Math.Min(amount, MostParts), 1, MostParts);
        for (var i = 0; i < parts; i++)
        {
            DropAnimator.PlayParticleEffect(item?.ID ?? -1, Math.Max(1, amount / parts), SceneObject, DisplayType.Normal);
            yield return Wait.Seconds(PartPause);
        }
        Despawn();
    }

    IEnumerator Jump(Vector3 size)
    {
        var speed = new Vector3(Chance.Range(-1.3f, 1.3f), Chance.Range(3f, 6f), Chance.Range(-1.3f, 1.3f));
        // Dividing by the first squared speed makes the turn begin at the drawn rate and then
        // follow the square of the speed: at half the speed, a quarter of the rate. The upward
        // speed is at least 3, so the divisor is never zero.
        var spin = Chance.Range(-MostTilt, MostTilt) / speed.LengthSquared();
        // The ground is at height 0, or at the item's own height if it starts lower.
        var floor = MathF.Min(Transform.Position.Y, 0) + Standing * size.Y;
        var life = Chance.Range(1.5f, 2.5f);
        for (var time = 0f; time < life; time += Time.Delta)
        {
            Transform.LocalPosition += speed * Time.Delta;
            Transform.LocalRotation *= Angles.ToRotation(new(0, 0, spin * speed.LengthSquared() * Time.Delta));
            speed += gravity * Time.Delta;
            // Only a falling item bounces; the flipped speed keeps it from being caught again on
            // its way up.
            if (Transform.LocalPosition.Y <= floor && speed.Y < -0.01f)
            {
                TweenScaleMulti.Begin(SceneObject, StageTime, size, Vector3.One, new(1.1f, 0.8f, 1), new(0.95f, 1.1f, 1), Vector3.One);
                Transform.LocalPosition = Transform.LocalPosition.SetY(floor - 0.01f);
                speed *= bounce;
            }
            yield return null;
        }
    }
}
