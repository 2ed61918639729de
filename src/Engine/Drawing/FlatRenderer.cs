namespace Tervik.Engine.Drawing;

/// <summary>Something flat in the world, drawn over the solid things behind it: first by layer, then by order, then from far to near.</summary>
public abstract class FlatRenderer : Renderer
{
    [Designer] public int SortingLayer { get; set; }
    [Designer] public int SortingOrder { get; set; }
    [Designer] public Material Material { get; set; } = Material.Default;
}
