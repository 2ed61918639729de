namespace Tervik.Engine.UI.Layout;

/// <summary>Makes its own rectangle as large as what stands on it would like.</summary>
public sealed class ContentFitter : Component
{
    [Designer] public bool FitsWidth { get; set; }
    [Designer] public bool FitsHeight { get; set; } = true;

    internal void Fit(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight))
            return;
        var rect = (RectTransform)Transform;
        var size = rect.Size;
        size[axis] = LayoutPass.ExtentOf(rect, axis).Preferred;
        rect.Size = size;
    }

    protected internal override void OnEnable() => LayoutPass.Mark((RectTransform)Transform);
}
