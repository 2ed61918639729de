/*
 * Gives views plain storage for their data and empty hooks, so that a subclass overrides only what
 * it needs.
 */
namespace Tervik.SDK.Lists;

/// <inheritdoc cref="IPooledScrollPanelItem"/>
public class PooledScrollPanelItem : Component, IPooledScrollPanelItem
{
    public virtual object? Data { get; set; }

    public virtual void OnShow() { }
    public virtual void OnHide() { }
}
