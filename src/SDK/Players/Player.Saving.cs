using System.Buffers;
using System.Globalization;
using System.Text;

namespace Tervik.SDK;

partial class Player
{
    /// <summary>Clears the flag to hold back a save, and names what holds it.</summary>
    public delegate string? CanSaveDelegate(ref bool canSave);

    const float AutosaveInterval = 180;

    /// <summary>Seconds of pause after which the player is said to come back.</summary>
    const long SessionPause = 181;

    static readonly Task<Dictionary<string, string>> noTexts = Task.FromResult<Dictionary<string, string>>([]);

    /// <summary>The saved game of this run. Its texts are made in the background, always in a new map: an older one may still be on its way to the disk.</summary>
    static Task<Dictionary<string, string>> texts = noTexts;

    /// <summary>The sections of the latest save, one after the other. Used again once the texts are made, since this much memory is dear.</summary>
    static readonly ArrayBufferWriter<byte> written = new();

    static Routine? saveTimeout;

    Routine? autosave;
    long pauseTime;

    /// <summary>Asked before every save that isn't forced.</summary>
    public static event CanSaveDelegate? CanSave;
    public static event Action<Player>? OnSaved;
    public static event Action<Player>? OnNewSession;

    /// <summary>Whether a game is shown that the player hasn't decided to keep. Not even a forced save writes it over his own.</summary>
    public bool IsOnTrial { get; set; }

    /// <summary>Raised after each save of this player, with what was saved.</summary>
    public event Action<Dictionary<string, string>>? OnPlayerSaved;

    /// <summary>Saves the own player. Nothing is written while it loads, after a load with errors, or while somebody holds it back.</summary>
    public void Save(bool forced)
    {
        if (!IsCurrent() || IsOnTrial || !IsSaveSafe() || !forced && !IsSaveAllowed())
            return;
        var before = param;
        written.ResetWrittenCount();
        var sections = new List<(string Key, Range Text)>();
        foreach (var component in components)
            if (component.CanSave() && TryWrite(component, out var text))
                sections.Add((component.GetNameShort(), text));
        var header = Header();
        texts = Task.Run(() => MakeTexts(before, sections, header));
        CurrentProfileLoader!.Save(texts);
        LastSaveUpdated = Time.LocalNow;
        OnSaved?.Invoke(this);
        OnPlayerSaved?.Invoke(param);
    }

    /// <summary>Starts the saves at intervals, the first one an interval from now.</summary>
    public void AutosaveBegin()
    {
        if (IsCurrent())
            this.StartCoroutine(Autosave(), ref autosave);
    }

    public void AutosaveStop()
    {
        if (IsCurrent())
            this.StopCoroutine(ref autosave);
    }

    /// <summary>Names everything that holds back a save now, for the help report.</summary>
    public static string GetSaveBlockerList()
    {
        var names = "";
        foreach (var handler in (CanSave?.GetInvocationList() ?? []).Reverse())
        {
            var canSave = true;
            if (((CanSaveDelegate)handler)(ref canSave) is { Length: > 0 } name)
                names += "\n" + name;
        }
        return names == "" ? "" : "Save Blockers: " + names;
    }

    /// <summary>Removes the saved game.</summary>
    public void Delete() => CurrentProfileLoader?.Delete();

    /// <summary>Removes everything kept on this device.</summary>
    public static void DeleteFull()
    {
        Preferences.Clear();
        Preferences.Flush();
    }

    /// <summary>Holds back saves for a moment.</summary>
    public static void OnSave(Player player) =>
        saveTimeout = Current.CallTimeout(() => saveTimeout = null, 0.1f);

    static string? OnCanSave(ref bool canSave)
    {
        if (saveTimeout == null)
            return null;
        canSave = false;
        return "SaveTimeout";
    }

    static void OnLoad(Player player, bool firstLoad) => Current.StopCoroutine(ref saveTimeout);

    bool IsSaveSafe()
    {
        if (!Loaded && !string.IsNullOrEmpty(LastLoadError))
            Log.Error($"Can't save. There were errors during loading:\n{LastLoadError}");
        return Loaded;
    }

    static bool IsSaveAllowed()
    {
        var canSave = true;
        CanSave?.Invoke(ref canSave);
        return canSave;
    }

    /// <summary>Writes a section down at once, so that its component may go on changing it. One that can't be written stays as it was last saved.</summary>
    static bool TryWrite(PlayerStoredBase component, out Range text)
    {
        var start = written.WrittenCount;
        text = start..start;
        try
        {
            if (component.Serialize() is { } section)
                JSONHelper.Write(section, written);
            text = start..written.WrittenCount;
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"Attention! Serialization error in {component.GetNameFull()} {error.Message}\n{error.StackTrace}");
            return false;
        }
    }

    static Dictionary<string, string> MakeTexts(Dictionary<string, string> before, List<(string Key, Range Text)> sections, Dictionary<string, string> header)
    {
        var profile = new Dictionary<string, string>(before);
        foreach (var (key, text) in sections)
            profile[key] = Encoding.UTF8.GetString(written.WrittenSpan[text]);
        foreach (var (key, text) in header)
            profile[key] = text;
        return profile;
    }

    /// <summary>Keeps what was loaded for the sections that the next saves leave out. A game on trial doesn't mix with the own one.</summary>
    static void Remember(Dictionary<string, string> profile)
    {
        var all = new Dictionary<string, string>(Current.IsOnTrial ? [] : param);
        foreach (var (key, text) in profile)
            all[key] = text;
        texts = Task.FromResult(all);
    }

    Dictionary<string, string> Header()
    {
        var header = new Dictionary<string, string>
        {
            ["lvl"] = Text(level),
            ["time"] = Text(Clocks.totalTimeInGame),
            ["imei"] = IMEI,
            ["sno"] = Text(sessionNumber),
            ["ver"] = VersionSaving.ToString(),
            ["zip"] = "fix",
        };
        // During a visit the sections stay as they are, so a day that begins meanwhile has to be noticed on the way home.
        if (Active == this)
        {
            header["last"] = Text(ToBinary(Time.UtcNow));
            (header["utc"], header["zone"]) = (Text(Clocks.Ticked.UnixTime), Text(Clocks.Ticked.Offset));
            IsDateChanged = false;
        }
        return header;
    }

    static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    IEnumerator Autosave()
    {
        var interval = Wait.Seconds(AutosaveInterval);
        while (true)
        {
            yield return interval;
            Save(forced: false);
        }
    }

    void OnPause(bool isPaused)
    {
        Save(forced: false);
        if (!IsCurrent())
            return;
        if (isPaused)
            Pause();
        else
            Resume();
    }

    void Pause()
    {
        pauseTime = Clocks.UnixTime;
        AutosaveStop();
        // The system may end a program in the background without another word.
        Preferences.FlushAndWait();
    }

    void Resume()
    {
        AutosaveBegin();
        var now = Clocks.UnixTime;
        if (pauseTime == 0 || !Loaded || now - pauseTime < SessionPause)
            return;
        pauseTime = now;
        sessionNumber++;
        OnNewSession?.Invoke(this);
    }

    void OnQuit() => Save(forced: false);
}
