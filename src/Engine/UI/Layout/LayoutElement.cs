namespace Tervik.Engine.UI.Layout;

/// <summary>Tells layout groups how much room its object wants, in place of what its text or picture says. Negative values leave that as it is.</summary>
public class LayoutElement : LayoutPart
{
    Vector2 min = new(-1);
    Vector2 preferred = new(-1);
    Vector2 flexible = new(-1);
    bool ignoresLayout;

    /// <summary>Layout groups pass it over.</summary>
    [Designer] public bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    [Designer] public virtual float MinWidth { get => min.X; set => Set(ref min.X, value); }
    [Designer] public virtual float MinHeight { get => min.Y; set => Set(ref min.Y, value); }
    [Designer] public virtual float PreferredWidth { get => preferred.X; set => Set(ref preferred.X, value); }
    [Designer] public virtual float PreferredHeight { get => preferred.Y; set => Set(ref preferred.Y, value); }
    [Designer] public virtual float FlexibleWidth { get => flexible.X; set => Set(ref flexible.X, value); }
    [Designer] public virtual float FlexibleHeight { get => flexible.Y; set => Set(ref flexible.Y, value); }

    internal Extent Override(Extent own, int axis)
    {
        var (least, liked, share) = axis == 0
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        least = least < 0 ? own.Min : least;
        return new(least, MathF.Max(least, liked < 0 ? own.Preferred : liked), share < 0 ? own.Flexible : share);
    }
}
