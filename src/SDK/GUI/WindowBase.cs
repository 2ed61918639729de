namespace Tervik.SDK.GUI;

/// <summary>A window: it opens and closes with its animation and sounds, and gets along with the other windows as its settings say.</summary>
public abstract partial class WindowBase : GUIElement<WindowBase>
{
    public const string HIDE_TRIGGER = "Hide";
    public const string SHOW_TRIGGER = "Show";

    /// <summary>The parts of the main interface that stay in sight while the window is open.</summary>
    [Designer] List<string> remainingUIParts = [];

    CanvasGroup? group;

    static WindowBase() => Statics.OnReset(() => CanOpenGlobal = null);

    /// <summary>Asked for every window that is about to open; one "no" keeps it closed.</summary>
    public static event Func<WindowBase, bool>? CanOpenGlobal;

    /// <summary>The same for this window alone.</summary>
    public event Func<bool>? CanOpen;

    [Designer(Names = typeof(AudioClip))] public string OpenSound { get; set; } = "";
    [Designer(Names = typeof(AudioClip))] public string CloseSound { get; set; } = "";

    [Designer] public WindowSettings Settings { get; protected set; }

    public bool IsOpened => Opened.Contains(this);

    /// <summary>Whether it is on its way out. Nothing on it can be pressed any more then.</summary>
    public bool isClosing
    {
        get;
        private set
        {
            field = value;
            group?.IsInteractable = !value;
        }
    }

    /// <summary>For windows that fill themselves over several frames.</summary>
    protected bool isLoading { get; set; }

    protected Animator? aAnimator { get; private set; }

    /// <summary>Goes before the animator when there are both.</summary>
    protected ClipPlayer? aAnimation { get; private set; }

    /// <summary>Opens the window of a class, unless something is against it, and returns it.</summary>
    public static T? Open<T>() where T : WindowBase => GUIManager.OpenWindow<T>();

    public static void Close<T>() where T : WindowBase => GUIManager.GetWindow<T>()?.Close();

    public bool Open() => Open(false);

    public bool OpenForced() => Open(true);

    /// <summary>Returns whether the window opened: not when it is open already or, unless forced, when something is against it.</summary>
    public bool Open(bool forced)
    {
        if (IsOpened || !forced && !CheckCanOpen())
            return false;
        if (!Settings.IsNoCloseallOnOpen())
            GUIManager.CloseAllWindows(false);
        else
            Transform.ToFront();
        isClosing = false;
        SceneObject.IsOn = true;
        AnimPlay(SHOW_TRIGGER);
        AddOpened();
        RefreshWindowBackground();
        if (Settings.IsHideMainUI())
            GUIManager.UIHideAll(this, remainingUIParts);
        else if (remainingUIParts.Count > 0)
            GUIManager.UIShow(this, remainingUIParts);
        PlaySound(OpenSound);
        OnOpen();
        CallOpened();
        return true;
    }

    public void Close() => Close(false);

    public void CloseAll() => Close(false);

    /// <summary>Starts to close the window unless, when not forced, it refuses. It stays in sight until its animation has ended.</summary>
    public void Close(bool forced)
    {
        if (isClosing)
            return;
        if (!IsOpened)
        {
            SceneObject.IsOn = false;
            return;
        }
        if (!forced && !TryClose())
            return;
        isClosing = true;
        if (IsActive && AnimPlay(HIDE_TRIGGER))
            Run(FinishAfterAnimation());
        else
            AnimatorFinish();
        AddClosed();
        RefreshWindowBackground();
        if (Settings.IsHideMainUI() || remainingUIParts.Count > 0)
            GUIManager.UIReset(this);
        PlaySound(CloseSound);
        OnClose();
        CallClosed();
        OnAfterClose();
    }

    /// <summary>Closes without waiting for the animation.</summary>
    public void CloseNow()
    {
        Close(false);
        AnimatorFinish();
    }

    /// <summary>Ends a close. An animation may call it before its own end.</summary>
    public void AnimatorFinish()
    {
        if (!isClosing)
            return;
        isClosing = false;
        OnAnimatorFinish();
        SceneObject.IsOn = false;
    }

    public bool CheckCanOpen() => CanBeOpened(checkTryOpen: true, checkCanOpen: true);

    /// <summary>Whether nothing is against opening: neither the window itself nor, if they are asked, those who watch over it.</summary>
    public bool CanBeOpened(bool checkTryOpen, bool checkCanOpen) =>
        (!checkTryOpen || TryOpen())
        && (!checkCanOpen || CanOpen.Execute(ExGenericDelegates.FuncMode.All, true) && CanOpenGlobal.Execute(this, ExGenericDelegates.FuncMode.All, true));

    /// <summary>Opens the window for those who know nothing of it. Some windows are prepared first.</summary>
    public virtual void _OpenUGUI() => Open();

    public void CallShowAnimation() => AnimPlay(SHOW_TRIGGER);

    /// <summary>Shows an animation by its name; false when the window has none of that name.</summary>
    public bool AnimPlay(string name)
    {
        if (aAnimation.IsAlive())
        {
            aAnimation.Play(name);
            return aAnimation.Has(name);
        }
        if (!aAnimator.IsAlive() || !aAnimator.HasState(name))
            return false;
        var state = aAnimator.CurrentState();
        var isOver = state.Length <= 0 || state.NormalizedTime >= 1;
        if (!isOver && state.Is(name))
            return true;
        aAnimator.Play(name, from: isOver ? 0 : 1 - state.NormalizedTime);
        aAnimator.Update(0);
        return true;
    }

    /// <summary>Takes its animations from its object.</summary>
    public override void Initialize() => (aAnimator, aAnimation, group) = (Get<Animator>(), Get<ClipPlayer>(), GetOrAdd<CanvasGroup>());

    /// <summary>Whether the window agrees to be opened.</summary>
    protected virtual bool TryOpen() => true;

    /// <summary>Whether the window agrees to be closed.</summary>
    protected virtual bool TryClose() => true;

    protected virtual void OnOpen() { }

    protected virtual void OnClose() { }

    /// <summary>After everyone was told that the window closed.</summary>
    protected virtual void OnAfterClose() { }

    /// <summary>When the window is out of sight.</summary>
    protected virtual void OnAnimatorFinish() { }

    /// <summary>Hidden on its way out, with whatever it stands on, it must not come back with that.</summary>
    protected override void OnDisable() => AnimatorFinish();

    IEnumerator FinishAfterAnimation()
    {
        while (isClosing && IsPlaying(HIDE_TRIGGER))
            yield return null;
        AnimatorFinish();
    }

    bool IsPlaying(string name)
    {
        if (aAnimation.IsAlive())
            return aAnimation.IsPlaying && aAnimation.Current == name;
        return aAnimator.IsAlive() && aAnimator.CurrentState() is { NormalizedTime: < 1 } state && state.Is(name);
    }

    static void PlaySound(string id)
    {
        if (id != "")
            AudioController.Play(id, 1);
    }
}
