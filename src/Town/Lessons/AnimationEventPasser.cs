namespace Tervik.Town.Lessons;

/// <summary>Lets an animation call whoever waits for its event.</summary>
public sealed class AnimationEventPasser : Component
{
    [Designer] bool singleUse;

    public Action? OnAnimationEvent { get; set; }

    public void SendAnimationEvent()
    {
        OnAnimationEvent?.Invoke();
        if (singleUse)
            OnAnimationEvent = null;
    }
}
