namespace Tervik.SDK.Behaviours;

/// <summary>Lets an animator keep its state while it is hidden, and start from rest when it appears again.</summary>
public sealed class AnimatorResetter : Component
{
    /// <summary>The first one below it when not given.</summary>
    [Designer] public Animator? Animator { get; set; }

    bool requireRestore;

    protected override void OnWake()
    {
        Animator ??= GetInChildren<Animator>(withInactive: true);
        if (Animator != null)
            Animator.KeepsState = true;
    }

    protected override void OnEnable()
    {
        if (requireRestore)
            Animator?.Rest();
        requireRestore = false;
    }

    protected override void OnDisable() => requireRestore = true;
}
