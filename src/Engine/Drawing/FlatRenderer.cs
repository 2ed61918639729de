namespace Tervik.Engine.Drawing;

/// <summary>Something flat in the world, drawn over the solid things behind it: first by layer, then by order, then from far to near.</summary>
public abstract class FlatRenderer : Renderer
{
    SortingGroup? group;
    int knownGroup = -1;

    [Designer] public int SortingLayer { get; set; }
    [Designer] public int SortingOrder { get; set; }
    [Designer] public Material Material { get; set; } = Material.Default;

    internal SortingGroup? Group => SortingGroup.Find(Transform, ref group, ref knownGroup);

    protected internal override void OnParentChanged()
    {
        base.OnParentChanged();
        knownGroup = -1;
    }
}
