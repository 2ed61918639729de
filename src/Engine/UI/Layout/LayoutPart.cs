namespace Tervik.Engine.UI.Layout;

/// <summary>Something on a rectangle that has a say in the layout.</summary>
public abstract class LayoutPart : Component
{
    public RectTransform Rect => (RectTransform)Transform;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkLayout();
    }

    protected void MarkLayout()
    {
        if (IsActive)
            LayoutPass.Mark(Rect);
    }

    protected internal override void OnEnable() => MarkLayout();
}
