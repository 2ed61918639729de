namespace Tervik.SDK.WorldBubbles;

/// <summary>Something small that floats above a thing in the world: an icon, a clock, a few words.</summary>
public class Bubble : Component, IClickable
{
    const float MoveTime = 1;

    static readonly int aHideHash = NameHash.Of("Hide");

    [Designer] Animator? animations;

    Vector2 targetPosition;
    float targetRotation;
    Routine? moving;

    public event Action? OnShow;
    public event Action? OnHide;
    public event Action? OnRemove;

    public BubbleGroup? Owner { get; internal set; }

    /// <summary>How far it leans on the arc of its group, in degrees; for those that can lean.</summary>
    public virtual float Rotation { get => 0; set { } }

    public void Show() => SceneObject.IsOn = true;

    /// <summary>Hides the bubble, with its animation if it has one; then the routine that waits for the end is returned.</summary>
    public virtual Routine? Hide()
    {
        if (IsActive && StartHiding())
            return Run(HideAfterAnimation());
        SceneObject.IsOn = false;
        return null;
    }

    public Routine? Remove(float _delay, bool _updatePositons) => Owner?.RemoveBubble(this, _delay, _updatePositons);

    /// <summary>The player tapped the bubble, which needs a collider for that.</summary>
    public virtual void OnTap() { }

    internal void MoveTo(Vector2 position, float rotation, bool isInstant)
    {
        (targetPosition, targetRotation) = (position, rotation);
        moving?.Stop();
        if (isInstant || !IsActive)
            Arrive();
        else
            moving = Run(Move());
    }

    protected override void OnEnable() => OnShow?.Invoke();

    protected override void OnDisable()
    {
        if (moving != null)
            Arrive();
        OnHide?.Invoke();
    }

    protected override void OnDestroy()
    {
        OnRemove?.Invoke();
        Owner.OrNull()?.Forget(this);
    }

    bool StartHiding()
    {
        if (!animations.IsAlive())
            return false;
        if (animations.HasParameter(aHideHash))
            animations.SetTrigger(aHideHash);
        else if (animations.HasState(aHideHash))
            animations.Play(aHideHash);
        else
            return false;
        return true;
    }

    IEnumerator HideAfterAnimation()
    {
        yield return animations!.WaitForAnimationEnd(0);
        SceneObject.IsOn = false;
    }

    IEnumerator Move()
    {
        var (from, lean) = (Transform.LocalPosition, Rotation);
        var turn = MathF.IEEERemainder(targetRotation - lean, 360);
        for (var passed = Time.Delta; passed < MoveTime; passed += Time.Delta)
        {
            var part = Ease.BackInOut.At(passed / MoveTime);
            Rotation = lean + turn * part;
            Transform.LocalPosition = new(Vector2.Lerp(new(from.X, from.Y), targetPosition, part), 0);
            yield return null;
        }
        Arrive();
    }

    void Arrive()
    {
        moving = null;
        Transform.LocalPosition = new(targetPosition, 0);
        Rotation = targetRotation;
    }
}
