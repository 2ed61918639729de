namespace Tervik.SDK.GUI;

/// <summary>The shade behind the windows. A tap on it closes the window in front.</summary>
public sealed class WindowBackground : Component, IClickHandler
{
    [Flags]
    public enum Mode
    {
        Transparent = 0,
        Solid = 1,
        Vignette = 2,
        Clickable = 4,
        SolidClickable = Solid | Clickable,
        VignetteClickable = Vignette | Clickable,
        StripesShadow = 32,
    }

    [Designer] ShowHidePanel? solidBackground;
    [Designer] ShowHidePanel? vignetteBackground;
    [Designer] ShowHidePanel? stripesBackground;

    /// <summary>Takes the taps beside the windows while it is enabled.</summary>
    [Designer] Image clickArea = null!;

    /// <summary>Of the fading, in alpha a second.</summary>
    [Designer] float speed = 4;

    static WindowBackground() => Statics.OnReset(() => Instance = null);

    public static WindowBackground? Instance { get; private set; }

    /// <summary>Raised after a tap beside the windows with its pixel.</summary>
    public event Action<Vector2>? OnClick;

    public static void Show(WindowBase window, Mode mode) => Instance.OrNull()?.SetMode(window.Transform, mode);

    /// <summary>Changes the shade where it is.</summary>
    public static void Show(Mode mode) => Instance.OrNull()?.SetMode(null, mode);

    public static void Hide() => Show(Mode.Transparent);

    /// <summary>Shows the layers of the mode, directly behind the target if there is one.</summary>
    public void SetMode(Transform? target, Mode mode)
    {
        solidBackground?.SetVisible(mode.HasFlag(Mode.Solid), speed);
        vignetteBackground?.SetVisible(mode.HasFlag(Mode.Vignette), speed);
        stripesBackground?.SetVisible(mode.HasFlag(Mode.StripesShadow), speed);
        clickArea.IsEnabled = mode.HasFlag(Mode.Clickable);
        if (target != null)
            StandBehind(target);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (!clickArea.IsEnabled || pointer.IsStray)
            return;
        if (GUIManager.AnyWindowsOpened(ignoreSecondary: true))
            CloseFront();
        OnClick?.Invoke(pointer.Position);
    }

    protected override void OnWake() => Instance = this;

    void StandBehind(Transform target)
    {
        Transform.SetParent(target.Parent, keepWorldPlace: false);
        // Leaving its place below the target moves the target down by one.
        var isBelow = Transform.SiblingIndex < target.SiblingIndex;
        Transform.SiblingIndex = target.SiblingIndex - (isBelow ? 1 : 0);
    }

    static void CloseFront()
    {
        var front = WindowBase.Opened.AsEnumerable().Reverse()
            .Where(window => !window.Settings.IsHideDarkBack() && !window.Settings.IsSecondary())
            .MaxBy(window => window.Transform.SiblingIndex);
        if (front != null)
            front.Close();
        else
            GUIManager.CloseAllWindows(false);
    }
}
