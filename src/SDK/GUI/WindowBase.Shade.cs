using static Tervik.SDK.GUI.WindowBackground;

namespace Tervik.SDK.GUI;

partial class WindowBase
{
    /// <summary>Gives the shade everything that the open windows want of it and puts it behind one of them.</summary>
    public void RefreshWindowBackground()
    {
        var mode = Mode.Transparent;
        WindowBase? front = null;
        foreach (var window in Opened)
        {
            if (!window.HasShade)
                continue;
            mode |= window.ShadeMode;
            if (front == null || TakesShadeFrom(front, window))
                front = window;
        }
        if (front == null)
            Hide();
        else
            Show(front, mode);
    }

    bool HasShade => !Settings.IsSecondary() && (!Settings.IsHideDarkBack() || Settings.IsVignetteBack() || Settings.IsStripesShadow());

    Mode ShadeMode
    {
        get
        {
            var mode = Mode.Transparent;
            if (!Settings.IsHideDarkBack())
                mode |= Settings.IsTransparentBack() || Settings.IsVignetteBack() ? Mode.Clickable : Mode.SolidClickable;
            if (Settings.IsVignetteBack())
                mode |= Mode.Vignette;
            if (Settings.IsStripesShadow())
                mode |= Mode.StripesShadow;
            return mode;
        }
    }

    /// <summary>The window that opens or closes now decides: what lies below it gives the shade away, or keeps it from one with a transparent shade.</summary>
    bool TakesShadeFrom(WindowBase front, WindowBase window)
    {
        var order = front.Transform.SiblingIndex.CompareTo(Transform.SiblingIndex);
        return window.Settings.IsTransparentBack() ? order > 0 : order < 0;
    }
}
