namespace Tervik.Town.Controls;

/// <summary>Passes on by name what happens in an animation.</summary>
public sealed class AnimatorEventReciever : Component
{
    public event Action<string>? onEvent;

    /// <summary>Called by animations.</summary>
    public void MakeEvent(string eventName) => onEvent?.Invoke(eventName);
}
