namespace Tervik.SDK.Behaviours;

/// <summary>Puts its object somewhere near where it was placed.</summary>
public sealed class RandomOffset : Component
{
    [Designer] public Vector3 MaxOffset { get; set; }

    protected override void OnWake()
    {
        Transform.Position += MaxOffset.RandomXYZ(-1, 1);
        Destroy();
    }
}
