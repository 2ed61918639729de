namespace Tervik.Engine.UI.Layout;

/// <summary>Makes its own rectangle as large as what stands on it would like.</summary>
public sealed class ContentFitter : LayoutPart
{
    [Designer] public bool FitsWidth { get; set; }
    [Designer] public bool FitsHeight { get; set; } = true;

    internal void Fit(int axis)
    {
        if (!(axis == 0 ? FitsWidth : FitsHeight))
            return;
        var size = Rect.Size;
        size[axis] = LayoutPass.ExtentOf(Rect, axis).Preferred;
        Rect.Size = size;
    }
}
