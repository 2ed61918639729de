namespace Tervik.World.People;

/// <summary>A component that rests on the copy of a character in a window.</summary>
public interface IDisableInGUI;
