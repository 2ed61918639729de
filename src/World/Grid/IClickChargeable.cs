namespace Tervik.SDK.World;

/// <summary>Something in the world that answers to a long press.</summary>
public interface IClickChargeable
{
    SceneObject SceneObject { get; }
    Transform Transform { get; }

    /// <summary>It was held long enough.</summary>
    void OnTapCharged();
}
