namespace Tervik.Engine.Objects;

/// <summary>
/// The transform of an interface element: a rectangle tied to its parent's by two anchors (0 to 1 of the parent's rectangle).
/// Where the anchors lie apart the rectangle stretches with the parent.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 sizeDelta = new(100);
    Vector2 anchoredPosition;
    Vector2 size = new(100);
    float depth;

    /// <summary>Grows whenever any rectangle comes, goes or changes its place among others, so that drawing and hit order are worked out anew.</summary>
    internal static int Arrangement { get; set; }

    [Designer] public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    [Designer] public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point of the rectangle (0 to 1) that the position means and about which it turns and scales.</summary>
    [Designer]
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            Set(ref pivot, value);
            // The same size lies elsewhere around the pivot.
            TellResized();
        }
    }

    /// <summary>The size beyond the part of the parent that lies between the anchors.</summary>
    [Designer] public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>Where the pivot lies, seen from its place between the anchors.</summary>
    [Designer] public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    public Vector2 Size
    {
        get => size;
        set => SizeDelta = value - ParentRect.Size * (anchorMax - anchorMin);
    }

    /// <summary>The rectangle around the pivot, in local units.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, depth);
        set
        {
            if (depth != value.Z)
            {
                depth = value.Z;
                Invalidate();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>Covers the parent, less a margin on every side.</summary>
    public void Fill(float margin = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SizeDelta = new(-2 * margin);
        AnchoredPosition = margin * (Vector2.One - 2 * pivot);
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new(rect.Min, 0));
        corners[1] = ToWorld(new(rect.X, rect.Max.Y, 0));
        corners[2] = ToWorld(new(rect.Max, 0));
        corners[3] = ToWorld(new(rect.Max.X, rect.Y, 0));
    }

    Rect ParentRect => Parent is RectTransform parent ? parent.Rect : default;

    Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            return parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);
        }
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Invalidate();
        RefreshSize();
    }

    internal override void OnRearranged(bool hasNewParent)
    {
        Arrangement++;
        if (hasNewParent)
            RefreshSize();
    }

    /// <summary>Works out the size here and, if it changed, in everything that stretches with it.</summary>
    void RefreshSize()
    {
        var next = ParentRect.Size * (anchorMax - anchorMin) + sizeDelta;
        if (next == size)
            return;
        size = next;
        foreach (var child in Children)
            (child as RectTransform)?.RefreshSize();
        TellResized();
    }

    void TellResized() => SceneObject?.Tell(static c => c.OnResized(), withChildren: false);
}
