namespace Tervik.Engine.UI;

/// <summary>The elements of a canvas that are drawn in one go, lowest first.</summary>
sealed class Sheet(Canvas root, Canvas canvas, int index)
{
    public Canvas Root => root;
    public List<Graphic> Graphics { get; } = [];

    /// <summary>How far from its camera a sheet in the world stands; the nearer covers the farther.</summary>
    float distance;

    public void RefreshDistance() => distance = root.IsInWorld ? root.Distance : 0;

    public static int Compare(Sheet a, Sheet b) =>
        a.Root.IsInWorld != b.Root.IsInWorld ? (a.Root.IsInWorld ? -1 : 1)
        : a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer)
        : a.Order != b.Order ? a.Order.CompareTo(b.Order)
        : a.distance != b.distance ? b.distance.CompareTo(a.distance)
        : a.Index.CompareTo(b.Index);

    int Layer => canvas.SortingLayer;
    int Order => canvas.SortingOrder;
    int Index => index;
}
