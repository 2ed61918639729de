namespace Tervik.SDK.Behaviours;

/// <summary>Turns its object to face the camera when it appears or moves to another parent.</summary>
public sealed class Billboard : Component
{
    [Designer] public bool Flip { get; set; }

    /// <summary>Mirrors by the scale, instead of turning the back to the camera.</summary>
    [Designer] public bool FlipWithScale { get; set; }

    /// <summary>Lets the place in the world decide whether it is flipped, so that a row of things doesn't look alike.</summary>
    [Designer] public bool FlipRandom { get; set; }
    [Designer] public bool InvertRotation { get; set; }

    /// <summary>Turns to a camera, the main one when none is given.</summary>
    public void Rotate(Camera? cam) => ApplyBillboardRotation(Transform, cam, GetFlipped(), FlipWithScale, true, InvertRotation);

    public bool GetFlipped()
    {
        if (!FlipRandom)
            return Flip;
        var place = Transform.Position;
        return (MathF.Pow(place.X * 4172.452f, 1.8f) + MathF.Pow(place.Y * 2409.124f, 4.2f)) % 20 >= 10;
    }

    public static void ApplyBillboardRotation(
        Transform _objectTransform, Camera? _camera, bool _flip, bool _flipWithScale, bool _nullifyZ, bool _invertRotation)
    {
        if ((_camera ?? Camera.Main) is not { } camera)
            return;
        _objectTransform.Rotation = _invertRotation ? Quaternion.Inverse(camera.Transform.Rotation) : WithoutRoll(camera.Transform.Rotation);
        if (_nullifyZ && !_invertRotation)
            _objectTransform.LocalRotation = WithoutRoll(_objectTransform.LocalRotation);
        Mirror(_objectTransform, _flip, _flipWithScale);
    }

    public static void ApplyBillboardRotation(Transform _objectTransform, Quaternion _rotation, bool _flip, bool _flipWithScale)
    {
        _objectTransform.Rotation = WithoutRoll(_rotation);
        Mirror(_objectTransform, _flip, _flipWithScale);
    }

    protected override void OnEnable() => Rotate(null);

    /// <summary>In a fresh scene the camera may have come later.</summary>
    protected override void OnStart() => Rotate(null);

    protected override void OnDisable()
    {
        if (Transform.LocalScale.X < 0)
            Flip = FlipWithScale = true;
    }

    protected override void OnParentChanged()
    {
        if (IsActive)
            Rotate(null);
    }

    static void Mirror(Transform place, bool flip, bool withScale)
    {
        var scale = place.LocalScale.Abs();
        place.LocalScale = flip && withScale ? scale.SetX(-scale.X) : scale;
        if (flip && !withScale)
            place.LocalRotation *= Angles.ToRotation(new(0, 180, 0));
    }

    static Quaternion WithoutRoll(Quaternion rotation) => Angles.ToRotation(Angles.Of(rotation).SetZ(0));
}
