namespace Tervik.SDK;

/// <summary>Base of the stored components, through which features find a player's component: <c>PlayerItems.Current</c>.</summary>
public abstract class PlayerStored<T> : PlayerStoredBase where T : PlayerStored<T>
{
    static readonly Dictionary<Player, T?> cachedLinks = [];
    static T? current, active;
    static Player? lastCheckedActive;

    static PlayerStored() => Statics.OnReset(() =>
    {
        cachedLinks.Clear();
        (current, active, lastCheckedActive) = (null, null, null);
    });

    /// <summary>The component of the own player; null before that player wakes.</summary>
    public static T Current => (current = current.OrNull() ?? Get(Player.Current))!;

    /// <summary>The component of the player whose town is shown.</summary>
    public static T Active
    {
        get
        {
            if (active.IsAlive() && lastCheckedActive == Player.Active)
                return active;
            lastCheckedActive = Player.Active;
            return (active = Get(lastCheckedActive))!;
        }
    }

    /// <summary>The component of a player. The first answer is kept, also when it is null.</summary>
    public static T? Get(Player? owner)
    {
        if (owner == null)
            return null;
        if (!cachedLinks.TryGetValue(owner, out var component))
            cachedLinks.Add(owner, component = owner.GetComponent<T>());
        return component;
    }

    protected override void OnDestroy() => cachedLinks.Remove(Player);
}
