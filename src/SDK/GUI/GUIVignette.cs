namespace Tervik.SDK.GUI;

/// <summary>Darkens the edges of the screen while the player is shown something.</summary>
public sealed class GUIVignette : ShowHidePanel
{
    static GUIVignette() => Statics.OnReset(() => Main = null);

    public static GUIVignette? Main { get; private set; }

    public static void Show(float speed) => Main.OrNull()?.DoShow(speed);

    public static void Hide(float speed) => Main.OrNull()?.DoHide(speed);

    protected override void OnWake()
    {
        base.OnWake();
        Main = Main.OrNull() ?? this;
    }
}
