namespace Tervik.Town.Meadow;

/// <summary>Leads taps on the land to what stands there.</summary>
public sealed class Taps : Component
{
    protected override void OnEnable() => GameCamera.OnClick += Tap;
    protected override void OnDisable() => GameCamera.OnClick -= Tap;

    static void Tap(bool isAllowed)
    {
        if (isAllowed && Colliders.TryHit(GameCamera.Camera.MouseRay(), out var hit, layers: 1 << Layers.Clickable))
            hit.SceneObject.GetInParents<ITappable>()?.Tap();
    }
}
