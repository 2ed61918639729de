namespace Tervik.Town.Meadow;

/// <summary>Leads taps on the land to what stands there.</summary>
public sealed class Taps : Component
{
    protected override void OnEnable() => GameCamera.OnClick += Tap;
    protected override void OnDisable() => GameCamera.OnClick -= Tap;

    static void Tap(bool isAllowed)
    {
        if (!Colliders.TryHit(GameCamera.Camera.MouseRay(), out var hit, layers: 1 << Layers.Clickable))
            return;
        Transform? target = hit.SceneObject.Transform;
        if (!GameCamera.CheckClickAllowed(ref target, false))
            return;
        // A tap on a bubble is also one on what it floats over.
        for (var at = target; at.IsAlive(); at = at.Parent)
            at.SceneObject.Get<IClickable>()?.OnTap();
    }
}
