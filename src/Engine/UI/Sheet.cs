namespace Tervik.Engine.UI;

/// <summary>The elements of a canvas that are drawn in one go, lowest first.</summary>
sealed class Sheet(Canvas canvas)
{
    int index;

    /// <summary>The canvas itself, or the outermost around it.</summary>
    public Canvas Root { get; private set; } = null!;

    public List<Graphic> Graphics { get; } = [];

    /// <summary>How far from its camera a sheet in the world stands; the nearer covers the farther.</summary>
    float distance;

    /// <summary>Takes away all elements, so that they can be listed anew.</summary>
    public void Clear(Canvas root, int index)
    {
        (Root, this.index) = (root, index);
        Graphics.Clear();
    }

    public void RefreshDistance() => distance = Root.IsInWorld ? Root.Distance : 0;

    public static int Compare(Sheet a, Sheet b) =>
        a.Root.IsInWorld != b.Root.IsInWorld ? (a.Root.IsInWorld ? -1 : 1)
        : a.Layer != b.Layer ? a.Layer.CompareTo(b.Layer)
        : a.Order != b.Order ? a.Order.CompareTo(b.Order)
        : a.distance != b.distance ? b.distance.CompareTo(a.distance)
        : a.index.CompareTo(b.index);

    int Layer => canvas.SortingLayer;
    int Order => canvas.SortingOrder;
}
