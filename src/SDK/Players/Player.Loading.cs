using System.Text;

namespace Tervik.SDK;

partial class Player
{
    public enum LoadPhase { NotLoaded, BeforeLoad, BeforeDeserialize, Deserialize, Load, AfterLoad, Success, Failed }

    public delegate JsonObject? LegacyParser(PlayerStoredBase component, JsonObject? data);

    /// <summary>The class that keeps the saved game on some platforms.</summary>
    public sealed class ProfileLoaderOverride
    {
        [Designer] public PlatformType[] Platforms { get; set; } = [];
        [Designer] public TypeSerialized? ProfilerLoader { get; set; }
    }

    const int HighestLevel = 9999;

    PlayerProfile? currentProfileLoader;

    /// <summary>The saved game of this run: a JSON text for each stored component, and the header. To be read, not changed: it may still be on its way to the disk.</summary>
    public static Dictionary<string, string> param => texts.Result;

    /// <summary>The same for whoever has time until its texts are made.</summary>
    public static Task<Dictionary<string, string>> LatestProfile => texts;

    /// <summary>Raised while the own player wakes, so whatever wakes later misses its first one.</summary>
    public static event Action<Player, bool>? OnBeforeLoad;
    public static event Action<Player, bool>? OnLoaded;
    public static event Action<Player, bool>? OnAfterLoaded;
    public static event Action<Player, bool>? OnLoadFinished;

    /// <summary>Raised once after the first load of a game that an older version saved; that version comes along.</summary>
    public static event Action<Player, GameVersion>? OnVersionChanged;

    /// <summary>Converts sections of an older version.</summary>
    public static LegacyParser? legacyParser { get; set; }

    /// <summary>The class that keeps the saved game, unless one is named for the platform.</summary>
    [Designer] TypeSerialized? profileLoaderDefault = new(typeof(PlayerProfileLocal));
    [Designer] ProfileLoaderOverride[] profileLoaderOverrides = [];

    public LoadPhase LoadingPhase { get; private set; }
    public bool Loaded => LoadingPhase == LoadPhase.Success;

    /// <summary>What went wrong in the last load; empty when nothing did.</summary>
    public string? LastLoadError { get; private set; }

    public GameVersion VersionLoaded { get; private set; }
    public GameVersion VersionSaving { get; private set; }
    public GameVersion VersionCurrent => GameVersion.Current;
    public bool IsVersionChanged => GameVersion.Current > VersionLoaded;
    public bool IsNewProfile { get; private set; }

    public PlayerProfile? CurrentProfileLoader => IsCurrent() ? currentProfileLoader ??= MakeLoader() : null;

    public static Dictionary<string, string> GetLastLoadedProfile() => param;

    /// <summary>Loads the own player's saved game; null for any other player.</summary>
    public Routine? Load() => CurrentProfileLoader is { } loader ? Run(Load(loader)) : null;

    /// <summary>
    /// Loads a given saved game, a friend's for example. The own town stays as the player leaves it, even if a lesson held back
    /// its saves: that ends here.
    /// </summary>
    public Routine Load(Dictionary<string, string>? profile)
    {
        Current.Save(forced: true);
        return Run(DoLoad(profile ?? []));
    }

    PlayerProfile MakeLoader()
    {
        var special = Array.Find(profileLoaderOverrides, entry => entry.Platforms.Contains(CurrentBundle.platform));
        var type = (special == null ? profileLoaderDefault : special.ProfilerLoader)?.Type
            ?? throw new InvalidOperationException("ProfileLoader is not specified.");
        var loader = (PlayerProfile)Activator.CreateInstance(type)!;
        loader.Init(this);
        return loader;
    }

    IEnumerator Load(PlayerProfile loader)
    {
        do
        {
            Dictionary<string, string>? profile = null;
            if (loader.Load(loaded => profile = loaded) is { } loading)
                yield return loading;
            if (profile != null)
                yield return DoLoad(profile, loader);
            else
                // A new town must not take the place of one that only couldn't be fetched.
                (LoadingPhase, LastLoadError) = (LoadPhase.Failed, "The saved game didn't arrive.");
        }
        while (LoadingPhase == LoadPhase.Deserialize);
    }

    /// <param name="loader">Asked for an older game when a part of this one can't be read. The load ends in its midst then.</param>
    IEnumerator DoLoad(Dictionary<string, string> profile, PlayerProfile? loader = null)
    {
        var firstLoad = !Loaded;
        LoadingPhase = LoadPhase.NotLoaded;
        VersionSaving = VersionLoaded = GameVersion.Current;
        Active = this;
        LoadingPhase = LoadPhase.BeforeLoad;
        OnBeforeLoad?.Invoke(this, firstLoad);
        yield return null;

        var errors = new StringBuilder();
        FindGaps(profile, loader, errors);
        ReadHeader(profile, firstLoad);
        ReadSections(profile, errors);
        if (errors.Length > 0 && loader?.Reject() == true)
        {
            Log.Error($"A part of the saved game can't be read, so an older one is tried.\n{errors}");
            yield break;
        }
        if (IsCurrent())
            Remember(profile);
        yield return null;

        LoadingPhase = LoadPhase.Load;
        Raise(OnLoaded, nameof(OnLoaded), firstLoad, errors);
        yield return null;

        LoadingPhase = LoadPhase.AfterLoad;
        Raise(OnAfterLoaded, nameof(OnAfterLoaded), firstLoad, errors);
        LastLoadError = errors.ToString();
        LoadingPhase = LastLoadError == "" ? LoadPhase.Success : LoadPhase.Failed;
        if (IsVersionChanged && firstLoad && OnVersionChanged.TryExecute(this, VersionLoaded) is { } migrationError)
            // Half a migration must never be saved as the new version.
            (LoadingPhase, LastLoadError) = (LoadPhase.Failed, $"{LastLoadError}{nameof(OnVersionChanged)}: \n{migrationError}\n");
        if (LastLoadError != "")
            Log.Error(LastLoadError);
        yield return null;

        if (OnLoadFinished.TryExecute(this, firstLoad) is { } failure)
            Log.Error(failure);
        if (Statistics.isFirstWaveLog)
            foreach (var component in components)
                component.LaunchPadTest();
    }

    void Raise(Action<Player, bool>? handlers, string name, bool firstLoad, StringBuilder errors)
    {
        if (handlers.TryExecute(this, firstLoad) is { } failure)
            errors.Append($"{name}: \n{failure}\n");
    }

    void ReadHeader(Dictionary<string, string> profile, bool firstLoad)
    {
        // Nobody ever had other levels. Prices that grow with them would turn into gifts, and whoever counts up to them would never end.
        _level = Read(profile, "lvl", LevelDefault) is >= 1 and var saved ? Math.Min(saved, HighestLevel) : LevelDefault;
        VersionLoaded = ReadVersion(profile);
        if (IsVersionChanged && _level < ProfiledResetLevel)
        {
            profile.Clear();
            level = LevelDefault;
            VersionLoaded = GameVersion.Current;
        }
        IsNewProfile = profile.Count == 0;
        sessionNumber = Read(profile, "sno", 0) + (firstLoad ? 1 : 0);
        // A friend's hours are not the player's own.
        if (IsCurrent())
            Clocks.totalTimeInGame = Read(profile, "time", Clocks.totalTimeInGame);
        imei = profile.GetValueOrDefault("imei");
        ReadDay(profile);
        ReadClock(profile);
    }

    /// <summary>Without one of its parts a game would begin anew there. Only what an older one still has is missed: a new part of the player begins with nothing.</summary>
    void FindGaps(Dictionary<string, string> profile, PlayerProfile? loader, StringBuilder errors)
    {
        if (profile.Count == 0 || loader == null)
            return;
        if (!HasLevel(profile) && loader.Others().Any(HasLevel))
            errors.Append("The saved level can't be read.\n");
        foreach (var component in components)
            if (!Has(profile, component, component.CanBeEmpty) && loader.Others().Any(other => Has(other, component)))
                errors.Append($"The saved section of {component.GetNameFull()} is missing.\n");

        static bool HasLevel(Dictionary<string, string> saved) => Read(saved, "lvl", 0) >= 1;
        static bool Has(Dictionary<string, string> saved, PlayerStoredBase component, bool orEmpty = false) =>
            saved.GetValueOrDefault(component.GetNameShort()) is { } text && (orEmpty || text != "");
    }

    static T Read<T>(Dictionary<string, string> profile, string key, T fallback) where T : struct =>
        ExSystemObject.Cast(profile.GetValueOrDefault(key), fallback);

    static GameVersion ReadVersion(Dictionary<string, string> profile)
    {
        // The first version didn't write its number.
        if (profile.Count > 0 && string.IsNullOrEmpty(profile.GetValueOrDefault("ver")))
            return new(1, 0);
        var version = GameVersion.FromSaved(profile.GetValueOrDefault("ver"));
        return version.IsDefined ? version : GameVersion.Current;
    }

    void ReadSections(Dictionary<string, string> profile, StringBuilder errors)
    {
        JSONHelper.TakeUnreadable();
        var sections = components.Select(component => ReadSection(profile, component, errors)).ToArray();
        LoadingPhase = LoadPhase.BeforeDeserialize;
        ForEachComponent(errors, (component, i) =>
        {
            component.BeforeDeserialize(sections[i]);
            if (IsVersionChanged && legacyParser != null)
                sections[i] = legacyParser(component, sections[i]);
        });
        LoadingPhase = LoadPhase.Deserialize;
        ForEachComponent(errors, (component, i) => component.Deserialize(sections[i]));
        // A friend has it all at home.
        if (IsCurrent())
            errors.AppendJoin('\n', JSONHelper.TakeUnreadable());
    }

    static JsonObject? ReadSection(Dictionary<string, string> profile, PlayerStoredBase component, StringBuilder errors)
    {
        if (profile.GetValueOrDefault(component.GetNameShort()) is not { Length: > 0 } text)
            return null;
        var section = JSONHelper.Parse(text) as JsonObject;
        if (section == null)
            errors.Append($"The saved section of {component.GetNameFull()} can't be read.\n");
        return section;
    }

    void ForEachComponent(StringBuilder errors, Action<PlayerStoredBase, int> step)
    {
        for (var i = 0; i < components.Count; i++)
            if (Guard.Try(components[i], component => step(component, i)) is { } error)
                errors.Append($"BeforeDeserialization error for component {components[i].GetNameFull()}: {error.Message}\n{error.StackTrace}\n");
    }
}
