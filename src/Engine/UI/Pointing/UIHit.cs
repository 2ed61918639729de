namespace Tervik.Engine.UI.Pointing;

/// <summary>An element under the pointer.</summary>
/// <param name="Raycaster">The one that answered, if the canvas has one.</param>
/// <param name="Depth">Its place in the order of drawing, higher above lower. -1 stands for the top of its canvas.</param>
public readonly record struct UIHit(SceneObject Object, Raycaster? Raycaster = null, int Depth = -1);
