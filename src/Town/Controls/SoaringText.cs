namespace Tervik.Town.Controls;

/// <summary>The one short message that floats over the town, stands still for a moment and fades.</summary>
public sealed class SoaringText : Component
{
    public const string needLevelKey = "Level_needed";

    /// <summary>From a press anywhere to the fade of a message that stands still.</summary>
    const float PressDelay = 0.1f;

    [Designer] Text text = null!;
    [Designer] TweenColor colorTweener = null!;

    /// <summary>Its end is the end of the message.</summary>
    [Designer] TweenScale scaleTweener = null!;

    /// <summary>How long a message stands still.</summary>
    [Designer] float delay;

    float duration = 1;
    double fadesAt;

    /// <summary>Runs while a message stands still. A newer one then only stays longer.</summary>
    Routine? standing;

    static SoaringText() => Statics.OnReset(() => instance = null);

    public static SoaringText? instance { get; private set; }

    public event Action? hideMessage;

    public static void Show(string text, float duration) => instance.OrNull()?.Init(text, duration);

    /// <summary>Says which level it takes.</summary>
    public static void Show(int level, float duration) => instance.OrNull()?.Init(level, duration);

    /// <summary>Whether the player has reached a level. If not, he is told which one it takes.</summary>
    public static bool RequireLevel(int level, float duration = 1)
    {
        if (Player.Current.level >= level)
            return true;
        Show(level, duration);
        return false;
    }

    public static void Hide() => instance.OrNull()?.Deinit();

    /// <summary>Whether a message is shown, or fading.</summary>
    public new bool IsActive() => text.SceneObject.IsActive;

    /// <param name="duration">Seconds that the fade takes.</param>
    public void Init(string text, float duration)
    {
        (this.duration, fadesAt) = (duration, Time.Now + delay);
        this.text.Value = text;
        if (standing is { IsRunning: true })
            return;
        GameCamera.OnPreClick -= AnimStartDelay;
        GameCamera.OnPreClick += AnimStartDelay;
        this.text.SceneObject.IsOn = true;
        (this.text.Transform.LocalScale, this.text.Color) = (Vector3.One, Color.White);
        Rewind();
        StopRoutines();
        standing = Run(WaitStart());
    }

    public void Init(int level, float duration) => Init(Language.Get(needLevelKey, $"{level}"), duration);

    public void InitTag(string tag) => Init(Language.Get(tag), 1);

    /// <summary>Says something else in the time of the present message.</summary>
    public void UpdateText(string text, float duration) => this.text.Value = text;

    public void Deinit()
    {
        hideMessage?.Invoke();
        text.SceneObject.IsOn = false;
        (colorTweener.IsEnabled, scaleTweener.IsEnabled) = (false, false);
        StopRoutines();
    }

    protected override void OnWake() => instance = this;

    protected override void OnEnable()
    {
        Messages.OnMessageShowRequested += Init;
        Messages.OnMessageHideRequested += Hide;
        GUIManager.OnWindowOpened += GuiManagerOnOnWindowOpened;
    }

    protected override void OnDisable()
    {
        Messages.OnMessageShowRequested -= Init;
        Messages.OnMessageHideRequested -= Hide;
        GUIManager.OnWindowOpened -= GuiManagerOnOnWindowOpened;
        GameCamera.OnPreClick -= AnimStartDelay;
    }

    void GuiManagerOnOnWindowOpened(WindowBase window) => Hide();

    IEnumerator WaitStart()
    {
        while (Time.Now < fadesAt)
            yield return null;
        AnimStart();
    }

    /// <summary>Whoever presses has read it.</summary>
    void AnimStartDelay(bool areClicksAllowed)
    {
        StopRoutines();
        this.CallTimeout(AnimStart, PressDelay);
    }

    void AnimStart()
    {
        StopRoutines();
        scaleTweener.Finished = _ => Hide();
        (colorTweener.Duration, scaleTweener.Duration) = (duration, duration);
        Rewind();
        colorTweener.PlayForward();
        scaleTweener.PlayForward();
        GameCamera.OnPreClick -= AnimStartDelay;
    }

    void Rewind()
    {
        colorTweener.ResetToBeginning();
        scaleTweener.ResetToBeginning();
        (colorTweener.IsEnabled, scaleTweener.IsEnabled) = (false, false);
    }
}
