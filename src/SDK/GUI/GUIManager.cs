namespace Tervik.SDK.GUI;

/// <summary>Stands on the canvas of the interface and owns its windows as a whole.</summary>
[Needs<Canvas>]
public sealed partial class GUIManager : Component, ISceneChecked
{
    /// <summary>Until then the player sees nothing of the windows that wake and hide again.</summary>
    const float StartTime = 0.1f;

    /// <summary>How long the window of the game keeps its size before layouts follow, so that they don't at every step of a drag.</summary>
    const float SettleTime = 0.2f;

    static GUIManager? instance;

    /// <summary>Replaces the look of everything that has no material of its own.</summary>
    [Designer] Material? customUIShader;

    /// <summary>The canvas's own camera when not given.</summary>
    [Designer] Camera? canvasCamera;

    [Designer] List<string> uiParts = ["Main", "Bubbles"];

    Routine? settling;

    static GUIManager() => Statics.OnReset(() =>
    {
        (instance, Canvas, UILayer) = (null, null, Layers.UI);
        (OnReturn, OnCloseAllWindows, OnDimentionChangeGlobal, OnUIVisibilityChanged) = (null, null, null, null);
        ForgetRequests();
    });

    public static GUIManager? Instance => instance = instance.OrNull() ?? Scenes.Find<GUIManager>();

    /// <summary>Raised by every press of the back key, with whether a window was open.</summary>
    public static event Action<bool>? OnReturn;

    /// <summary>Raised when the canvas has settled at another size, and once after the start.</summary>
    public static event Action? OnDimentionChangeGlobal;

    public static Canvas? Canvas { get; private set; }

    /// <summary>Sees the canvas.</summary>
    public static Camera? Camera => Instance?.canvasCamera.OrNull() ?? Canvas.OrNull()?.Camera;

    public static int UILayer { get; set; } = Layers.UI;

    public static bool IsLandscape => Screen.IsLandscape;

    /// <summary>True until all windows are known.</summary>
    public static bool IsInitializing => WindowBase.IsInitializing;

    IEnumerable<string> ISceneChecked.FindMistakes(SceneObject scene) =>
        FloatingGUI.Templates.Where(name => Assets.Find<Template>(name) == null).Select(name => $"there is no Template \"{name}\" to point with");

    protected override void OnWake()
    {
        instance = instance.OrNull() ?? this;
        UILayer = Layers.Of("UI");
        if (customUIShader != null)
            Material.Default = customUIShader;
        Run(Init());
    }

    protected override void OnFrame()
    {
        // While a text field has the keys, this one only ends the typing.
        if (!Input.WasPressed(Key.Escape) || UIEvents.Focus != null)
            return;
        var wasAnyWindowOpened = AnyWindowsOpened(ignoreSecondary: true);
        if (wasAnyWindowOpened)
            CloseAllWindows(false);
        OnReturn?.Invoke(wasAnyWindowOpened);
    }

    protected override void OnResized()
    {
        settling?.Stop();
        if (IsActive)
            settling = Run(TellWhenSettled());
    }

    IEnumerator Init()
    {
        var canvas = FloatingGUI.Canvas = Canvas = Get<Canvas>()!;
        canvas.IsEnabled = false;
        yield return WindowBase.InitElements(this);
        yield return Wait.Seconds(StartTime);
        canvas.IsEnabled = true;
        // The shade may have woken after the windows that are open from the beginning.
        if (WindowBase.Opened.Count > 0)
            WindowBase.Opened[^1].RefreshWindowBackground();
        settling?.Stop();
        OnDimentionChangeGlobal?.Invoke();
    }

    static IEnumerator TellWhenSettled()
    {
        yield return Wait.RealSeconds(SettleTime);
        OnDimentionChangeGlobal?.Invoke();
    }
}
