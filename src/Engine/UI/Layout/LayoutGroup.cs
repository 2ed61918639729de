namespace Tervik.Engine.UI.Layout;

/// <summary>Places the children of its rectangle. It works at the end of a frame in which something changed that concerns it.</summary>
public abstract class LayoutGroup : LayoutPart, IExtent
{
    readonly List<RectTransform> children = [];
    readonly Extent[] extents = new Extent[2];
    readonly int[] stamps = new int[2];
    Vector4 padding;
    Vector2 align = new(0, 1);

    /// <summary>Room kept free: left, bottom, right, top.</summary>
    [Designer] public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children lie when there is room to spare: (0, 0) lower left, (1, 1) upper right.</summary>
    [Designer] public Vector2 Align { get => align; set => Set(ref align, value); }

    /// <summary>The active children that take part, in order.</summary>
    public IReadOnlyList<RectTransform> Children => children;

    /// <summary>How much room the children want together, padding included.</summary>
    protected abstract Extent Measure(int axis);

    /// <summary>Gives every child its place, and perhaps its size, along an axis; see <see cref="Place"/>.</summary>
    protected abstract void Place(int axis);

    Extent IExtent.GetExtent(int axis)
    {
        if (stamps[axis] == LayoutPass.Stamp)
            return extents[axis];
        CollectChildren();
        stamps[axis] = LayoutPass.Stamp;
        return extents[axis] = Measure(axis);
    }

    internal void Arrange(int axis)
    {
        CollectChildren();
        Place(axis);
    }

    /// <summary>Sets a child along one axis.</summary>
    /// <param name="start">From the group's left or upper edge.</param>
    /// <param name="size">The child's new size; null leaves it.</param>
    protected static void Place(RectTransform child, int axis, float start, float? size = null)
    {
        var edge = axis == 0 ? 0 : 1;
        var (min, max, delta, position) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        var length = size ?? child.Size[axis];
        min[axis] = max[axis] = edge;
        delta[axis] = length;
        position[axis] = axis == 0 ? start + length * child.Pivot.X : -start - length * (1 - child.Pivot.Y);
        (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition) = (min, max, delta, position);
    }

    /// <summary>The padding on both sides along an axis.</summary>
    protected float PaddingAlong(int axis) => axis == 0 ? padding.X + padding.Z : padding.Y + padding.W;

    /// <summary>Where content of this length begins, from the left or upper edge.</summary>
    protected float StartOf(int axis, float length)
    {
        var spare = Rect.Size[axis] - PaddingAlong(axis) - length;
        return axis == 0 ? padding.X + spare * align.X : padding.W + spare * (1 - align.Y);
    }

    void CollectChildren()
    {
        children.Clear();
        var all = Transform.Children;
        for (var i = 0; i < all.Count; i++)
            if (all[i] is RectTransform { SceneObject.IsActive: true } child && child.SceneObject.Get<LayoutElement>() is not { IgnoresLayout: true })
                children.Add(child);
    }

    protected internal override void OnChildrenChanged() => MarkLayout();
    protected internal override void OnResized() => MarkLayout();
}
