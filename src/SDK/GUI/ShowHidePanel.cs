namespace Tervik.SDK.GUI;

/// <summary>A picture that fades in and out.</summary>
public class ShowHidePanel : Component
{
    float visibleAlpha;

    /// <summary>Taken from its own object when not given.</summary>
    [Designer] public Image? Image { get; set; }

    [Designer] public FloatLinearTweener? Alpha { get; set; }

    public event Action? OnHidden;

    public void SetVisible(bool isVisible, float speed)
    {
        if (isVisible)
            DoShow(speed);
        else
            DoHide(speed);
    }

    /// <param name="speed">How much of the alpha comes back in a second.</param>
    public void DoShow(float speed) => Fade(visibleAlpha, speed, null);

    public void DoHide(float speed) => Fade(0, speed, _ =>
    {
        Image!.IsEnabled = false;
        OnHidden?.Invoke();
    });

    protected override void OnWake()
    {
        Image ??= GetOrAdd<Image>();
        Alpha ??= GetOrAdd<FloatLinearTweener>();
        visibleAlpha = Image.Color.A;
        var alpha = Image.IsEnabled ? visibleAlpha : 0;
        Alpha.Set(alpha, alpha, alpha, 0, 0, value => Image.Color = Image.Color.WithAlpha(value), null);
        Alpha.ResetToBeginning();
    }

    /// <summary>A fade that was asked for while the panel was hidden, or broken off by hiding it, goes on.</summary>
    protected override void OnEnable()
    {
        if (Alpha!.value != Alpha.to)
            Alpha.PlayForward();
    }

    void Fade(float alpha, float speed, Action<bool>? onFinished)
    {
        Image!.IsEnabled = true;
        Alpha!.Set(Alpha.value, Alpha.value, alpha, speed, speed, Alpha.onApplyValue, onFinished);
        Alpha.ResetToBeginning();
        Alpha.PlayForward();
    }
}
