namespace Tervik.Town.Controls;

/// <summary>A text in one line, which becomes smaller as a whole when it is too wide for its place.</summary>
public sealed class AutoSizingText : Text
{
    /// <summary>The part of the place that it may fill.</summary>
    const float Fill = 0.9f;

    [Designer]
    public override string Value
    {
        get => base.Value;
        set
        {
            Wraps = false;
            base.Value = value;
            var (width, room) = (Measure().X, Rect.Size.X * Fill);
            var scale = width > room ? room / width : 1;
            Transform.LocalScale = new(scale, scale, 1);
        }
    }
}
