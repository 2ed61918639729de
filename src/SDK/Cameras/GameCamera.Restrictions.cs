namespace Tervik.SDK.Cameras;

// Who has taken what away from the player, and who has given it back.
partial class GameCamera
{
    [Flags]
    public enum Restrictions
    {
        None = 0,

        /// <summary>Taps reach only what is allowed.</summary>
        Clicks = 1,

        /// <summary>The player can't zoom.</summary>
        Zoom = 2,

        /// <summary>Dragging doesn't move the map.</summary>
        Move = 4,

        /// <summary>The interface answers only where it is allowed.</summary>
        UI = 8,

        /// <summary>The game can't lead the camera anywhere.</summary>
        Show = 16,
        Map = Clicks | Zoom | Move,
        Everything = Map | UI,
        EveruthingAndShow = Everything | Show,
    }

    static readonly Dictionary<object, Restrictions> MapRestrictions = new(ReferenceEqualityComparer.Instance);
    static readonly Dictionary<object, Permissions> MapPermissions = new(ReferenceEqualityComparer.Instance);

    /// <summary>What stays usable whatever is restricted.</summary>
    static readonly HashSet<SceneObject> AllowedTotal = [];

    public static event Action? OnUpdateRestrictions;

    /// <summary>What is taken away from the player now, all callers together.</summary>
    public static Restrictions currentRestrictions { get; private set; }

    /// <summary>Whether the game may not lead the camera.</summary>
    public static bool ShowDisabled => IsRestricted(Restrictions.Show);

    public static Restrictions GetRestrictions() => currentRestrictions;

    public static Restrictions GetRestrictions(object _caller) => MapRestrictions.GetValueOrDefault(_caller);

    public static bool GotRestictions(object _caller) => MapRestrictions.ContainsKey(_caller);

    public static bool GotPermissions(object _caller) => MapPermissions.ContainsKey(_caller);

    /// <summary>Sets what one caller takes away, in the place of what it took before.</summary>
    public static void Block(object _caller, Restrictions _rectrictions)
    {
        if (_rectrictions == Restrictions.None)
        {
            Unblock(_caller);
            return;
        }
        MapRestrictions[_caller] = _rectrictions;
        UpdateRestrictions();
    }

    /// <summary>Restricts in the camera's own name; forced, nobody else's restrictions remain.</summary>
    public static void Block(Restrictions _rectrictions, bool _forced)
    {
        if (_forced)
            Unblock(true);
        Block(Instance, _rectrictions);
    }

    public static void Unblock(object _caller)
    {
        if (MapRestrictions.Remove(_caller))
            UpdateRestrictions();
    }

    /// <summary>Takes back the camera's own restrictions, or with force everybody's.</summary>
    public static void Unblock(bool _forced)
    {
        if (!_forced)
        {
            Unblock(Instance);
            return;
        }
        MapRestrictions.Clear();
        UpdateRestrictions();
    }

    /// <summary>
    /// Gives back, in one caller's name, what anybody took away, and keeps objects usable. The lists are not copied: after changing them, call
    /// <see cref="UpdateRestrictions(object)"/>.
    /// </summary>
    public static void Allow(
        object? _caller, Restrictions _permissions, IEnumerable<SceneObject>? _allowed = null, IEnumerable<IObjectGetter>? _dynamicAllowed = null)
    {
        if (!_caller.IsAlive())
            return;
        var isChanged = Drop(_caller);
        if (_permissions != Restrictions.None || _allowed != null || _dynamicAllowed != null)
        {
            MapPermissions.Add(_caller, new(_permissions, _allowed, _dynamicAllowed));
            isChanged = true;
        }
        if (isChanged)
            UpdateRestrictions();
    }

    public static void Disallow(object? _caller)
    {
        if (_caller.IsAlive() && Drop(_caller))
            UpdateRestrictions();
    }

    /// <summary>Reads the lists again with which a caller allowed objects.</summary>
    public static void UpdateRestrictions(object _caller)
    {
        if (GotPermissions(_caller))
            UpdateRestrictions();
    }

    public static void UpdateRestrictions()
    {
        var wasUIRestricted = IsRestricted(Restrictions.UI);
        DropDestroyed();
        currentRestrictions = Restrictions.None;
        foreach (var restrictions in MapRestrictions.Values)
            currentRestrictions |= restrictions;
        AllowedTotal.Clear();
        foreach (var permissions in MapPermissions.Values)
        {
            currentRestrictions &= ~permissions.Perm;
            AllowedTotal.UnionWith(permissions.Allowed);
        }
        GraphicRaycasterRestricted.OnRaycast -= BlockUI;
        if (IsRestricted(Restrictions.UI))
        {
            if (!wasUIRestricted && Instance is { IsFPSDynamic: true })
                Instance.SetFPSMax();
            GraphicRaycasterRestricted.OnRaycast += BlockUI;
        }
        Guard.Raise(OnUpdateRestrictions);
    }

    static bool IsRestricted(Restrictions what) => (currentRestrictions & what) != 0;

    void Hold(Restrictions what) => Block(this, GetRestrictions(this) | what);

    void Release(Restrictions what) => Block(this, GetRestrictions(this) & ~what);

    static bool Drop(object caller)
    {
        if (!MapPermissions.Remove(caller, out var permissions))
            return false;
        permissions.Dispose();
        return true;
    }

    static void DropDestroyed()
    {
        var gone = MapRestrictions.Keys.Concat(MapPermissions.Keys).Where(caller => !caller.IsAlive()).ToArray();
        if (gone.Length == 0)
            return;
        Log.Warning("Permission owner got destroyed!");
        foreach (var caller in gone)
        {
            Drop(caller);
            MapRestrictions.Remove(caller);
        }
    }
}
