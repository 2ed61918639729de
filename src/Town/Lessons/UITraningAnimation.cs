namespace Tervik.Town.Lessons;

/// <summary>Shows how something is done. It can be closed when the player has seen nearly all of it.</summary>
public sealed class UITraningAnimation : WindowBase
{
    /// <summary>Something to show, and what plays it.</summary>
    public sealed class TraningAnimation
    {
        [Designer] public Animator Animation { get; private set; } = null!;
        [Designer] public TraningAnimationEnum State { get; private set; }
    }

    /// <summary>How long before its end it has been seen, in seconds.</summary>
    const float Rest = 1.2f;

    [Designer] Button OkButton = null!;

    /// <summary>Shows whether the button can be pressed.</summary>
    [Designer] Animator okAnimator = null!;
    [Designer] TraningAnimation[] animatorList = [];
    [Designer] Text titleText = null!;

    Routine? unlocking;
    TraningAnimationEnum _currentState = TraningAnimationEnum.sowFields;

    public Animator? currentAnimator => Array.Find(animatorList, shown => shown.State == _currentState)?.Animation;

    public Button Ok => OkButton;

    /// <param name="_canSkip">Whether the player may close it at once.</param>
    public void PlayAnim(TraningAnimationEnum anim, bool _canSkip)
    {
        _currentState = anim;
        Open();
        if (_canSkip)
            ResetOkButton();
    }

    /// <summary>Lets the player close the window.</summary>
    public void ResetOkButton()
    {
        if (OkButton.IsInteractable)
            return;
        OkButton.IsInteractable = true;
        okAnimator.Play("on");
    }

    protected override bool TryClose() => OkButton.IsInteractable;

    protected override void OnOpen()
    {
        OkButton.IsInteractable = false;
        okAnimator.Play("off");
        titleText.Value = Language.Get($"{_currentState}");
        if (currentAnimator is { } shown)
            Play(shown);
        else
            ResetOkButton();
        base.OnOpen();
    }

    protected override void OnClose()
    {
        foreach (var shown in animatorList)
            shown.Animation.SceneObject.IsOn = false;
        this.StopCoroutine(ref unlocking);
        base.OnClose();
    }

    void Play(Animator shown)
    {
        shown.SceneObject.IsOn = true;
        shown.CrossFade($"{_currentState}", 0);
        if (shown.Get<AnimationEventPasser>() is { } passer)
            passer.OnAnimationEvent = ResetOkButton;
        else
            this.StartCoroutine(UnlockNearEnd(shown), ref unlocking);
    }

    IEnumerator UnlockNearEnd(Animator shown)
    {
        yield return null;
        yield return Wait.Seconds(MathF.Max(0, shown.CurrentState().Length - Rest));
        ResetOkButton();
    }
}
