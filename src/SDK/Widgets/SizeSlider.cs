namespace Tervik.SDK.Widgets;

/// <summary>Makes a bar narrower from its full size, so that its ends keep their shape.</summary>
public sealed class SizeSlider : Slider
{
    Vector2 full;
    bool isWaiting;

    [Designer] public RectTransform? Image { get; set; }

    /// <summary>Is full at 0 and empty at 1.</summary>
    [Designer] public bool InvertSlider { get; set; }

    /// <summary>Whether the bar always keeps some of its width.</summary>
    [Designer] public bool useSafeWidth { get; set; } = true;

    [Designer] public float safeWidthPart { get; set; } = 0.1f;

    bool IsInitialized => full != Vector2.Zero;

    /// <summary>Measures the full bar, or waits until the layout has given it a size.</summary>
    public void Init()
    {
        Image ??= (RectTransform)Transform;
        if (Image.Size is { X: > 0, Y: > 0 } size)
        {
            full = size;
            Show(Value);
        }
        else if (!isWaiting)
        {
            isWaiting = true;
            if (IsActive)
                Run(InitLater());
        }
    }

    protected override void OnEnable()
    {
        if (isWaiting)
            Run(InitLater());
    }

    protected override void Show(float value)
    {
        if (!IsInitialized)
            Init();
        else
            Image!.SizeDelta = new(WidthAt(InvertSlider ? 1 - value : value), IsStretched(1) ? 0 : full.Y);
    }

    /// <summary>Where the rectangle stretches with its parent, its width counts from there.</summary>
    float WidthAt(float part)
    {
        var shown = useSafeWidth ? MathF.Max(part, safeWidthPart) : part;
        return (IsStretched(0) ? shown - 1 : shown) * full.X;
    }

    bool IsStretched(int axis) => Image!.AnchorMin[axis] != Image.AnchorMax[axis];

    IEnumerator InitLater()
    {
        yield return null;
        isWaiting = false;
        Init();
    }
}
