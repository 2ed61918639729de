namespace Tervik.Engine.UI.Layout;

/// <summary>Sets its children side by side, from the left.</summary>
public sealed class HorizontalLayout() : LineLayout(line: 0);
