namespace Tervik.Engine.UI.Layout;

/// <summary>Sets its children below each other, from the top.</summary>
public sealed class VerticalLayout() : LineLayout(line: 1);
