namespace Tervik.SDK;

/// <summary>
/// The root of one player's saved state: level, session and versions, and one stored component for each subsystem,
/// each on a child object of its own. The order of the children is the order of saving and loading.
/// </summary>
[Needs<Delay>(IsAnywhere = true)]
public sealed partial class Player : Component
{
    static readonly Type[] storedTypes = [.. ScriptInfo.Get(typeof(PlayerStoredBase), false, false).Subtypes!];
    static readonly Type[] storedTypesForced = [.. storedTypes.Where(type => !type.IsDefined(typeof(PlayerStoredOptionalAttribute), true))];

    static Player? current, active;
    static Transform? group;

    readonly List<PlayerStoredBase> components = [];
    int _level = 1;
    string? imei;

    static Player()
    {
        Statics.OnReset(Reset);
        Reset();
    }

    /// <summary>The own player; null before it wakes.</summary>
    public static Player Current => current.OrNull()!;

    /// <summary>The player whose town is shown: the own one, or a friend during a visit.</summary>
    public static Player Active
    {
        get => active.OrNull()!;
        set
        {
            if (Active == value)
                return;
            active = value;
            OnActiveChanged?.Invoke(value);
        }
    }

    /// <summary>The parent of every player's object.</summary>
    public static Transform? Group => group.OrNull();

    /// <summary>Every class of stored component.</summary>
    public static IReadOnlyList<Type> Serializers => storedTypes;

    /// <summary>Those of which every player has one.</summary>
    public static IReadOnlyList<Type> SerializersForced => storedTypesForced;

    public static event Action<Player>? OnActiveChanged;
    public static event Action<Player>? OnLevelUp;

    /// <summary>The presentation of a new level is due.</summary>
    public static event Action<Player, int>? OnLevelUpAnimation;

    /// <summary>Tells a player's name in the social network. The online services answer this.</summary>
    public static Func<Player, string?>? GetSocialID { get; set; }

    /// <summary>What the password of the saved game is made from.</summary>
    public static string Sole => General.ZipPassword;

    /// <summary>From this level on the social features are offered.</summary>
    public static int FBLevel => Current.fbLevel;
    public static bool FBAvailible => Current.level >= FBLevel;

    [Designer] public int LevelDefault { get; set; } = 1;

    /// <summary>A saved game below this level starts anew with a new version of the game; 1 keeps all.</summary>
    [Designer] public int ProfiledResetLevel { get; set; } = 4;

    [Designer] public int fbLevel { get; set; } = 5;

    /// <summary>The template for the players of friends.</summary>
    [Designer] public Template? PlayerPrefab { get; set; }

    public int level
    {
        get => _level;
        set
        {
            var isHigher = value > _level;
            _level = value;
            if (isHigher)
                OnLevelUp?.Invoke(this);
        }
    }

    public int sessionNumber { get; private set; }

    public IReadOnlyList<PlayerStoredBase> Components => components;

    /// <summary>The id set for this player, else the one of the social network, else that of the device.</summary>
    public string UserId { get => ExplicitUserId ?? (SocialID is { Length: > 0 } id ? id : IMEI); set => ExplicitUserId = value; }

    /// <summary>The id set by hand; null for none.</summary>
    public string? ExplicitUserId { get; set; }

    public string? SocialID => GetSocialID?.Invoke(this);

    /// <summary>The id of the device on which the saved game began.</summary>
    public string IMEI => string.IsNullOrEmpty(imei) ? imei = NativeTools.IMEI : imei;

    public bool IsCurrent() => this == Current;

    /// <summary>Whether this is the own player; false when there is none.</summary>
    public static bool IsCurrent(Player? player) => player?.IsCurrent() ?? false;

    public static void OnLevelUpAnimationCall(Player player, int level) => OnLevelUpAnimation?.Invoke(player, level);

    /// <summary>A player for the visit to a friend. The caller loads it.</summary>
    public static Player Create()
    {
        var template = Current?.PlayerPrefab;
        var made = template == null ? new SceneObject("Player", Group) : template.Copy(Group);
        return made.GetOrAdd<Player>();
    }

    public T? GetComponent<T>() where T : PlayerStoredBase => (T?)GetComponent(typeof(T));

    /// <summary>The stored component of exactly this class.</summary>
    public PlayerStoredBase? GetComponent(Type type) => components.Find(component => component.GetType() == type);

    public T? AddComponent<T>(bool forceCreate) where T : PlayerStoredBase => (T?)AddComponent(typeof(T), forceCreate);

    /// <summary>The stored component of this class on its own child object, both made if wanted.</summary>
    public PlayerStoredBase? AddComponent(Type? type, bool forceCreate)
    {
        if (type == null || type.IsAbstract)
            return null;
        var name = PlayerStoredBase.NameOf(type, "NameFull");
        var child = Transform.FindChild(name)?.SceneObject;
        if (child == null && !forceCreate)
            return null;
        child ??= new SceneObject(name, Transform);
        var component = (PlayerStoredBase)(child.Get(type) ?? child.Add(type));
        components.AddOnce(component);
        return component;
    }

    /// <summary>Switches the stored components on or off, for the time of a visit to a friend.</summary>
    public void SetEnabled(bool isEnabled)
    {
        foreach (var component in components)
        {
            if (isEnabled)
                component.OnActivated();
            else
                component.OnDeactivated();
            component.IsEnabled = isEnabled;
        }
    }

    protected override void OnWake()
    {
        VersionSaving = GameVersion.Current;
        current = Current ?? this;
        active = Active ?? this;
        group = Group ?? Transform.Parent;
        AdoptComponents();
        if (Group != Transform.Parent)
            Transform.SetParent(Group);
        App.Paused += OnPause;
        App.Quitting += OnQuit;
        if (!IsCurrent())
            return;
        AutosaveBegin();
        Load();
    }

    protected override void OnDestroy()
    {
        App.Paused -= OnPause;
        App.Quitting -= OnQuit;
    }

    void AdoptComponents()
    {
        foreach (var type in storedTypesForced)
            AddComponent(type, forceCreate: true);
        components.Clear();
        foreach (var child in Transform.Children)
            if (child.Get<PlayerStoredBase>() is { } component)
                components.Add(component);
    }

    static void Reset()
    {
        texts.Wait();
        (current, active, group, texts) = (null, null, null, noTexts);
        (OnActiveChanged, OnLevelUp, OnLevelUpAnimation, GetSocialID) = (null, null, null, null);
        (OnBeforeLoad, OnLoaded, OnAfterLoaded, OnLoadFinished, OnVersionChanged, legacyParser) = (null, null, null, null, null, null);
        (CanSave, OnSaved, OnNewSession, saveTimeout) = (null, null, null, null);
        CanSave += OnCanSave;
        OnLoaded += OnLoad;
    }
}
