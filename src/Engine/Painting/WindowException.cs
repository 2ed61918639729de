namespace Tervik.Engine.Painting;

/// <summary>The window can't show the game. The message tells the player why.</summary>
public sealed class WindowException(string message) : Exception(message);
