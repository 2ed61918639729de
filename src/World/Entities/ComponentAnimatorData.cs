namespace Tervik.SDK.Entities;

/// <summary>Tells the animators of an entity's view what to do, whatever the view is made of. Without a view nothing happens.</summary>
public sealed class ComponentAnimatorData : ComponentData<ComponentAnimator, ComponentAnimatorSettings>
{
    bool isEnabled = true;
    Animator[] animators = [];

    /// <summary>Whether to drive all animators of the view instead of the first one.</summary>
    [Designer]
    public bool UseMultipleAnimators
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            FindAnimators();
        }
    }

    public Animator? animator => animators.FirstOrDefault();

    /// <summary>Seconds that the present state takes.</summary>
    public float AnimationLength => animator?.CurrentState().Length ?? 0;

    public float TimeTillAnimationEnd => animator?.CurrentState() is { } state ? (1 - state.NormalizedTime) * state.Length : 0;

    /// <summary>Lets the animators run or freezes them, also those of views to come.</summary>
    public void SetEnable(bool enabled)
    {
        isEnabled = enabled;
        foreach (var animator in animators)
            animator.IsEnabled = enabled;
    }

    /// <summary>Moves the animators on by hand.</summary>
    public void UpdateAnimator(float deltaTime)
    {
        for (var i = animators.Length - 1; i >= 0; i--)
            animators[i].Update(deltaTime);
    }

    public bool HasState(string animName) => Array.Exists(animators, animator => animator.HasState(animName));

    public void SwitchToState(string animName)
    {
        foreach (var animator in animators)
            animator.Play(animName);
    }

    /// <summary>Goes to a part, 0 to 1, of the state that begins or plays.</summary>
    public void ForceNomralizedTime(float value)
    {
        foreach (var animator in animators)
        {
            var next = animator.NextState();
            animator.Play((next.Length > 0 ? next : animator.CurrentState()).Hash, value);
        }
    }

    public void ResetTrigger(params string[] triggers)
    {
        foreach (var animator in animators)
            foreach (var trigger in triggers)
                animator.ResetTrigger(trigger);
    }

    public bool HasParameter(int hash) => Array.Exists(animators, animator => animator.HasParameter(hash));

    public bool HasParameter(string name) => HasParameter(NameHash.Of(name));

    public void SetTrigger(int hash)
    {
        foreach (var animator in animators)
            animator.SetTrigger(hash);
    }

    public void SetTrigger(string name) => SetTrigger(NameHash.Of(name));

    public void SetFloat(int hash, float value)
    {
        foreach (var animator in animators)
            animator.SetFloat(hash, value);
    }

    public void SetFloat(string name, float value) => SetFloat(NameHash.Of(name), value);

    public void SetInteger(int hash, int value)
    {
        foreach (var animator in animators)
            animator.SetInt(hash, value);
    }

    public void SetInteger(string name, int value) => SetInteger(NameHash.Of(name), value);

    public void SetBool(int hash, bool value)
    {
        foreach (var animator in animators)
            animator.SetBool(hash, value);
    }

    public void SetBool(string name, bool value) => SetBool(NameHash.Of(name), value);

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        FindAnimators();
        SetEnable(isEnabled);
    }

    public override void OnViewDisable()
    {
        base.OnViewDisable();
        animators = [];
    }

    void FindAnimators()
    {
        if (View.OrNull()?.SceneObject is not { } view)
            return;
        var all = view.GetAllInChildren<Animator>(withInactive: true);
        animators = UseMultipleAnimators ? [.. all] : [.. all.Take(1)];
    }
}
