namespace Tervik.Town.Lessons;

/// <summary>
/// Somebody tells the player what to do: a speaker of the town at whom the panel points, or else his portrait. It closes two frames late, so that it
/// stands still from one line to the next.
/// </summary>
public sealed partial class UITutorialInterface : WindowBase
{
    /// <summary>What the panel leaves free at the right while another window is open: more where there is room, but always the counters of what arrives.</summary>
    const float Inset = 256, LeastInset = 160;

    /// <summary>What the shop and the panel take beside each other.</summary>
    const float ShopAndPanel = 800;

    static UITutorialInterface? instance;
    static Routine? CloseRoutine;

    [Designer] Button nextButton = null!;
    [Designer] Text text = null!;

    /// <summary>Holds the text, and comes to the same place whenever the window opens.</summary>
    [Designer] RectTransform dialogBubble = null!;

    /// <summary>Shows a speaker who isn't in sight.</summary>
    [Designer] MobPrefabPool mobPanel = null!;

    /// <summary>Is there only with him.</summary>
    [Designer] SceneObject portrait = null!;

    /// <summary>What stands at the <see cref="Position"/>.</summary>
    [Designer] RectTransform mainPanel = null!;

    /// <summary>On whose behalf the line stays.</summary>
    TutorialBase? owner;
    bool justShown;
    Vector3 bubblePlace;
    TutorialPosition position;

    static UITutorialInterface() => Statics.OnReset(() =>
        (instance, CloseRoutine, activeUnit, onTutorialOpen, onTutorialClose) = (null, null, null, null, null));

    public static event Action<UITutorialInterface>? onTutorialOpen;
    public static event Action<UITutorialInterface>? onTutorialClose;

    /// <summary>What happens when the player has read it.</summary>
    public event Action? OnNext;

    public static Button? NextButton => instance?.nextButton;

    public TutorialPosition Position { get => position; set => SetPosition(value); }

    /// <summary>Whether the panel stands at the right, with everything in it the other way round but the letters.</summary>
    bool IsMirrored => position is TutorialPosition.TopRight or TutorialPosition.BottomRight or TutorialPosition.OverHead;

    /// <param name="_onNext">Called when the player has read it; without it there is no button for that.</param>
    /// <param name="_forceButton">Whether a tap on the map closes the window when there is no button.</param>
    /// <param name="mob">Who speaks: somebody of the town, a definition, a template, or null.</param>
    public static void Show(string _text, Action? _onNext, TutorialPosition _position, bool _forceButton, object? mob, bool _closeOnAnyClick)
    {
        if (GUIManager.GetWindow<UITutorialInterface>() is not { } window)
        {
            _onNext?.Invoke();
            return;
        }
        window.BelongTo(null);
        // The next line of whoever spoke before may come out of this already.
        while (window.OnNext != null)
            window.Continue();
        window.OnNext = _onNext;
        window.text.Value = _text;
        window.nextButton.SceneObject.IsOn = _onNext != null;
        GameCamera.OnClick -= window.OnMapClick;
        if (_forceButton && _onNext == null || _closeOnAnyClick)
            GameCamera.OnClick += window.OnMapClick;
        CancelClose();
        if (!window.IsOpened && !window.Open())
        {
            // Nobody waits for a line that can't be read.
            Log.Warning($"Nobody can say \"{_text}\" now.");
            window.Continue();
            return;
        }
        window.SetPosition(_position);
        window.Run(window.GuardFrame());
        StopMobTalking();
        window.SetSpeaker(mob);
    }

    /// <summary>The line that is shown goes with a script, if not before.</summary>
    public static void StayWith(ITutorialStageController root) => instance?.BelongTo(root as TutorialBase);

    /// <summary>Closes the window soon, but not, if weak, what has been shown in this frame.</summary>
    public static void Hide(bool _weak)
    {
        if (instance is { IsOpened: true } window && !(_weak && window.justShown))
            window.Close();
    }

    public static bool IsOpen() => instance is { IsActive: true, isClosing: false };

    public override void Initialize()
    {
        base.Initialize();
        instance = this;
        bubblePlace = dialogBubble.LocalPosition;
        tailSize = tail.SizeDelta;
        nextButton.Clicked.Raised += NextStep;
        // Balloons over heads are told by the same people.
        BubbleDialog.OnTalkBegin += StartMobTalking;
        BubbleDialog.OnTalkEnd += StopMobTalking;
    }

    /// <summary>It never closes at once.</summary>
    protected override bool TryClose()
    {
        if (IsOpened && IsActive && CloseRoutine == null)
            CloseRoutine = Delay.Coroutine(CloseLate());
        return false;
    }

    protected override void OnOpen()
    {
        CancelClose();
        OnOpened += OnWindowOpened;
        OnClosed += OnWindowClosed;
        onTutorialOpen?.Invoke(this);
        portrait.IsOn = true;
        dialogBubble.LocalPosition = bubblePlace;
    }

    protected override void OnClose()
    {
        StopMobTalking();
        OnOpened -= OnWindowOpened;
        OnClosed -= OnWindowClosed;
        GameCamera.OnClick -= OnMapClick;
        Continue();
        onTutorialClose?.Invoke(this);
    }

    static void CancelClose() => Delay.StopCoroutineNow(ref CloseRoutine);

    void BelongTo(TutorialBase? root)
    {
        owner?.OnOver -= OnOwnerOver;
        owner = root;
        owner?.OnOver += OnOwnerOver;
    }

    void OnOwnerOver(ITutorialStageController root)
    {
        BelongTo(null);
        OnNext = null;
        Close();
    }

    void NextStep()
    {
        Close();
        Continue();
    }

    /// <summary>The tap may have brought the next line just now.</summary>
    void OnMapClick(bool areClicksAllowed) => Hide(true);

    /// <summary>Each is called once.</summary>
    void Continue()
    {
        var next = OnNext;
        OnNext = null;
        next?.Invoke();
    }

    IEnumerator CloseLate()
    {
        yield return null;
        yield return null;
        CloseRoutine = null;
        var next = OnNext;
        OnNext = null;
        Close(true);
        next?.Invoke();
    }

    IEnumerator GuardFrame()
    {
        justShown = true;
        yield return null;
        justShown = false;
    }

    void OnWindowOpened(WindowBase window) => SetInset(Math.Clamp(((RectTransform)Transform.Parent!).Size.X - ShopAndPanel, LeastInset, Inset));

    /// <summary>A hint that goes leaves the strip behind from which something is dragged.</summary>
    void OnWindowClosed(WindowBase window)
    {
        if (!Opened.Exists(other => other != this))
            SetInset(0);
    }

    void SetInset(float right)
    {
        var place = (RectTransform)Transform;
        (place.SizeDelta, place.AnchoredPosition) = (new(-right, 0), new(-right * place.Pivot.X, 0));
    }

    void SetPosition(TutorialPosition value)
    {
        if (position == value)
            return;
        position = value;
        var isBelow = value is TutorialPosition.BottomLeft or TutorialPosition.BottomRight or TutorialPosition.OverHead or TutorialPosition.Bottom;
        mainPanel.AnchorMin = mainPanel.AnchorMax = new(IsMirrored ? 1 : 0, isBelow ? 0 : 1);
        text.Transform.LocalScale = mainPanel.LocalScale = nextButton.Transform.LocalScale = mobPanel.Transform.LocalScale = new(IsMirrored ? -1 : 1, 1, 1);
        mainPanel.AnchoredPosition = new(0, (isBelow ? mainPanel.Pivot.Y : mainPanel.Pivot.Y - 1) * mainPanel.Size.Y);
    }
}
