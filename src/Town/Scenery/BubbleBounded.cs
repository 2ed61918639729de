/*
 * Keeps a bubble at its place on the map while that is in view, and otherwise at the padded border
 * of the screen, turned towards its owner. Remember stores the resting pose, from which
 * OnLateFrame works out place, size and rotation anew each frame.
 */
namespace Tervik.Town.Scenery;

/// <summary>A bubble that stays in sight: when its place leaves the screen it waits at the border and points there.</summary>
public sealed class BubbleBounded : BubbleIcon
{
    /// <summary>
    /// Smoothness is the share of the way made up per second: a frame of 0.02 s covers 0.2 of it,
    /// and from 0.1 s on it jumps there.
    /// </summary>
    const float Smoothness = 10, FarDistance = 100;

    /// <summary>The part that points at the owner.</summary>
    [Designer] Transform RotationTarget = null!;

    /// <summary>The distance from the edges of the screen, in units of the interface, under whose counters it would lie.</summary>
    [Designer] float Padding = 32;
    [Designer] float AngleOffset;

    /// <summary>How large it gets far away.</summary>
    [Designer] float OffscreenSize = 1;

    Vector3 basePosition, baseScale, ownerOffset;
    Quaternion baseRotation;
    MapObject? owner;
    Action? onTap;

    public void Init(Sprite? icon, Action? onTap)
    {
        Set(icon, SpriteMode.Normal);
        this.onTap = onTap;
    }

    public void SetRotation(float angleDegrees)
    {
        Rotation = angleDegrees;
        // After the rotation, so that the new angle becomes part of the resting pose.
        Remember();
        owner = GetInParents<MapObject>(withInactive: true);
        // Aims at half the owner's height: a MapSize.Y of 4 gives 2 upwards.
        ownerOffset = owner == null ? Vector3.Zero : new(0, owner.MapSize.Y * 0.5f, 0);
    }

    public override void OnTap() => onTap?.Invoke();

    protected override void OnWake()
    {
        base.OnWake();
        Remember();
    }

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        // Starts from the remembered place, since Transform.Position may still be at the border
        // from the last frame.
        var home = Transform.Parent?.ToWorld(basePosition) ?? basePosition;
        var seen = camera.WorldToScreen(home);
        // From interface units to pixels: 32 at 2 pixels per unit are 64.
        var padding = Padding * (GUIManager.Canvas.OrNull()?.PixelsPerUnit ?? 1);
        var point = Vector2.Clamp(new(seen.X, seen.Y), new(padding), Screen.Size - new Vector2(padding));
        var step = Math.Min(1, Time.Delta * Smoothness);
        // Clamping changed nothing, so the place is in view.
        if (point == new Vector2(seen.X, seen.Y))
        {
            Transform.Position = home;
            RotationTarget.LocalRotation = Quaternion.Slerp(RotationTarget.LocalRotation, baseRotation, step);
            Transform.LocalScale = Vector3.Lerp(Transform.LocalScale, baseScale, step);
            return;
        }
        var aside = Vector2.Abs(new Vector2(seen.X, seen.Y) - Screen.Size / 2) / Screen.Size;
        // 0 at the edges and corners, so the bubble leaves without a jump. Two screen widths right
        // of the left edge, at middle height, is 1.5 + 0 - 1 = 0.5.
        var farness = Math.Clamp(aside.X + aside.Y - 1, 0, 1);
        var ray = camera.ScreenRay(point);
        var depth = Vector3.Dot(home - camera.Transform.Position, camera.Transform.Forward);
        Transform.Position = ray.Origin + ray.Direction * float.Lerp(depth, FarDistance, farness);
        // Only after the move, as PointAt measures from the bubble's new position.
        PointAt(owner == null ? home : owner.Transform.Position + ownerOffset, camera, step);
        var outer = Transform.Parent?.Scale ?? Vector3.One;
        // Dividing by the parent's scale cancels it: size 1 under a parent of scale 2 needs a
        // local scale of 0.5.
        Transform.LocalScale = Vector3.Lerp(baseScale, new Vector3(OffscreenSize) / outer, farness);
    }

    void PointAt(Vector3 target, Camera camera, float step)
    {
        // Measured in the camera's space, so that the angle fits what is seen: straight right is 0
        // degrees, straight up 90.
        var way = camera.Transform.ToLocal(target) - camera.Transform.ToLocal(Transform.Position);
        var angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        RotationTarget.LocalRotation = Quaternion.Slerp(RotationTarget.LocalRotation, Angles.ToRotation(new(0, 0, AngleOffset + angle)), step);
    }

    /// <summary>
    /// Only to be called while the bubble rests at its own place, or the border would become its
    /// home.
    /// </summary>
    void Remember() => (basePosition, baseScale, baseRotation) = (Transform.LocalPosition, Transform.LocalScale, RotationTarget.LocalRotation);
}
