namespace Tervik.SDK.Behaviours;

/// <summary>Keeps its object facing the camera, however both turn.</summary>
public sealed class BillboardRealtime : Component
{
    [Designer] public bool NullifyZ { get; set; } = true;

    protected override void OnFrame() => Billboard.ApplyBillboardRotation(Transform, null, false, false, NullifyZ, false);
}
