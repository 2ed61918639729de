namespace Tervik.SDK.Lists;

/// <summary>A <see cref="PooledScrollPanel"/> with several rows side by side.</summary>
public sealed class PooledScrollGridPanel : PooledScrollPanel;
