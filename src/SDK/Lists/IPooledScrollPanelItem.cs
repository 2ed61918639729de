namespace Tervik.SDK.Lists;

/// <summary>What shows a row of a <see cref="PooledScrollPanel"/> while it is in sight.</summary>
public interface IPooledScrollPanelItem
{
    SceneObject SceneObject { get; }
    Transform Transform { get; }

    /// <summary>The row's data. The view may put something else in its place while it is shown.</summary>
    object? Data { get; set; }

    void OnShow();
    void OnHide();
}
