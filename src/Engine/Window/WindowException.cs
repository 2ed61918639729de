namespace Tervik.Engine.Window;

/// <summary>The window can't open. The message tells the player why.</summary>
public sealed class WindowException(string message) : Exception(message);
