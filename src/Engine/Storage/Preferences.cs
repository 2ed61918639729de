using System.Globalization;

namespace Tervik.Engine.Storage;

/// <summary>
/// Values by key that last from run to run, the whole saved game among them.
/// <see cref="Flush"/> keeps all changes since the last one together: after a crash either all of them are there or none.
/// </summary>
public static class Preferences
{
    /// <summary>Ends the key of a second text, which was found when everything had to be rescued from damaged files.</summary>
    public const string Older = ".old";

    static IPreferencesStore store = new MemoryStore();
    static Dictionary<string, Lazy<string>> values = [];
    static bool isChanged;

    static Preferences() => Statics.OnReset(() =>
    {
        store.Finish();
        (Failed, HasFailed) = (null, false);
        Open(new MemoryStore());
    });

    /// <summary>Nothing could be kept, for the first time in this run or since it last worked.</summary>
    public static event Action? Failed;

    public static bool HasFailed { get; private set; }

    /// <summary>Whether what earlier runs kept was damaged, so that something may be missing.</summary>
    public static bool WasDamaged { get; private set; }

    public static IReadOnlyCollection<string> Keys => values.Keys;

    /// <summary>Goes on with what a store kept. Until then everything is forgotten at the end of the run.</summary>
    public static void Open(IPreferencesStore from)
    {
        (store, WasDamaged) = (from, false);
        values = from.Load().ToDictionary(pair => pair.Key, pair => new Lazy<string>(pair.Value));
        isChanged = false;
    }

    public static bool Has(string key) => values.ContainsKey(key);

    public static string GetText(string key, string fallback = "") => values.TryGetValue(key, out var value) ? value.Value : fallback;

    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetText(key), CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetText(key), CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public static void Set(string key, string value) => Set(key, new Lazy<string>(value));

    /// <summary>Sets a text that takes long to make. That happens in the background, or when somebody asks for it before.</summary>
    public static void Set(string key, Func<string> make) => Set(key, new Lazy<string>(make));

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));
    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Remove(string key) => isChanged |= values.Remove(key);

    public static void Clear()
    {
        values.Clear();
        isChanged = true;
    }

    /// <summary>Told by a store while it loads.</summary>
    public static void ReportDamage() => WasDamaged = true;

    /// <summary>Told by a store, on any thread.</summary>
    public static void ReportFailure() => MainThread.Post(() =>
    {
        if (HasFailed)
            return;
        HasFailed = true;
        Guard.Raise(Failed);
    });

    /// <summary>Told by a store, on any thread, when it works again after a failure.</summary>
    public static void ReportRecovery() => MainThread.Post(() => HasFailed = false);

    static void Set(string key, Lazy<string> value)
    {
        values[key] = value;
        isChanged = true;
    }

    /// <summary>Has the present state written in the background, also when that only failed the last time.</summary>
    public static void Flush()
    {
        if (!isChanged && !HasFailed)
            return;
        isChanged = false;
        store.Save(new Dictionary<string, Lazy<string>>(values));
    }

    /// <summary>Has the present state written, and tells when that is done.</summary>
    public static Task FlushAsync()
    {
        Flush();
        return Task.Run(store.Finish);
    }

    /// <summary>The same, but returns only when it is written; for the end of the program.</summary>
    public static void FlushAndWait()
    {
        Flush();
        store.Finish();
    }
}
