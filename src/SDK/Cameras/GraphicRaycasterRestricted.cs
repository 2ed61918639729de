namespace Tervik.SDK.Cameras;

/// <summary>
/// Stands on a canvas that can be restricted. Where listeners take every hit away, the pointer meets the camera instead: nothing answers, and the
/// map below doesn't either.
/// </summary>
public sealed class GraphicRaycasterRestricted : Raycaster
{
    readonly List<UIHit> own = [];

    static GraphicRaycasterRestricted() => Statics.OnReset(() => (OnRaycast, OnEmptyRaycast) = (null, null));

    public static event Action<List<UIHit>, PointerEvent>? OnRaycast;
    public static event Action<PointerEvent>? OnEmptyRaycast;

    public override void Raycast(PointerEvent pointer, List<UIHit> hits)
    {
        own.Clear();
        base.Raycast(pointer, own);
        if (own.Count == 0)
        {
            OnEmptyRaycast?.Invoke(pointer);
            return;
        }
        OnRaycast?.Invoke(own, pointer);
        if (own.Count == 0 && GameCamera.Instance.IsAlive())
            own.Add(new(GameCamera.Instance.SceneObject, this));
        hits.AddRange(own);
    }
}
