namespace Tervik.World.Land;

public static class ExAreas
{
    /// <summary>The number of the area to which a cell belongs; -1 for none.</summary>
    public static int AreaIndex(this Node? node) => AreaManager.AreaGet(node);
}
