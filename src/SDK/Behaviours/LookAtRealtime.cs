namespace Tervik.SDK.Behaviours;

/// <summary>Stretches its object along its z axis from where it stands to a target.</summary>
public sealed class LookAtRealtime : Component
{
    [Designer] public Transform? Target { get; set; }

    protected override void OnFrame()
    {
        if (!Target.IsAlive())
            return;
        var way = Target.Position - Transform.Position;
        var length = way.Length();
        if (length > 0)
            Transform.Rotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(way.X, way.Z), -MathF.Asin(way.Y / length), 0);
        Transform.LocalScale = Transform.LocalScale.SetZ(length);
    }
}
