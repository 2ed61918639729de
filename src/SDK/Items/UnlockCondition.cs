namespace Tervik.SDK.Items;

/// <summary>What the player has to reach before a feature opens. Once passed it stays passed.</summary>
public abstract class UnlockCondition
{
    protected bool isUnlocked;

    /// <summary>Raised by every <see cref="TryUnlock"/> that finds the condition passed.</summary>
    public event Action? OnUnlocked;

    /// <summary>Called when the feature starts. Rules subscribe here to what can change them.</summary>
    public virtual void Init() => isUnlocked = true;

    /// <summary>Drops what <see cref="Init"/> subscribed to.</summary>
    public abstract void Unsubscribe();

    /// <summary>Evaluates the rule; a failing one tells the player why, if wanted.</summary>
    protected abstract bool CheckUnlocked(bool showLockMessage);

    public bool IsUnlocked(bool showLockMessage) => isUnlocked = isUnlocked || CheckUnlocked(showLockMessage);

    public void TryUnlock()
    {
        if (IsUnlocked(showLockMessage: false))
            OnUnlocked?.Invoke();
    }
}
