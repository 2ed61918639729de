/*
 * Finds which languages have a table, picks one in Init and answers lookups of tags from the table
 * in use. A switch goes through SwitchLanguage to DoSwitch, which saves the choice, replaces
 * CurrentEntries and then tells the receivers. Init runs on demand from AvailableLanguageCodes,
 * and so from HasLanguage and SwitchLanguage, but not from Get: before it, tags read as missing.
 * Lookups put the tag in small letters first, so the keys of a table must be in small letters too.
 * The remaining methods put durations and hours into words.
 */
using System.Globalization;

namespace Tervik.SDK.Localisation;

/// <summary>Chooses the language and gives the texts behind tags.</summary>
public static class Language
{
    const string Preference = "Language";

    static readonly Dictionary<string, string> noEntries = [];

    static bool isInitialized;
    static LanguageCode currentLanguage;
    static LanguageCode[] availableLanguageCodes = [];

    /// <summary>
    /// Clears isInitialized along with the rest, so that the next Init searches and chooses again
    /// instead of keeping an empty list.
    /// </summary>
    static Language() => Statics.OnReset(() =>
    {
        (isInitialized, currentLanguage, availableLanguageCodes) = (false, LanguageCode.N, []);
        (Settings, CurrentEntries) = (null, noEntries);
    });

    public static LocalizationSettings? Settings { get; private set; }

    /// <summary>The texts of the chosen language by tag.</summary>
    public static IReadOnlyDictionary<string, string> CurrentEntries { get; private set; } = noEntries;

    /// <summary>
    /// Reading it doesn't run Init. Setting the present value does nothing, so receivers aren't
    /// told again, and a language without texts is refused as in SwitchLanguage.
    /// </summary>
    public static LanguageCode CurrentLanguage
    {
        get => currentLanguage;
        set
        {
            if (value != currentLanguage)
                SwitchLanguage(value);
        }
    }

    /// <summary>The languages that have texts.</summary>
    public static LanguageCode[] AvailableLanguageCodes
    {
        get
        {
            Init();
            return availableLanguageCodes;
        }
    }

    public static string[] AvailableLanguages => [.. AvailableLanguageCodes.Select(code => code.ToString())];

    /// <summary>Chooses the language of the last run, else the device's, else the default one.</summary>
    public static void Init()
    {
        if (isInitialized)
            return;
        // Set before the work below, because HasLanguage and SwitchLanguage come back here through
        // AvailableLanguageCodes and would otherwise call Init without end.
        isInitialized = true;
        CurrentBundle.InfoCollector += static (ref string info) => info += $"  game: {CurrentLanguage}";
        Settings = Assets.Find<LocalizationSettings>(LocalizationSettings.SettingsResourcesPath + LocalizationSettings.SettingsAssetName);
        // Needs Settings in place already, since GetLanguageFile builds its path from them.
        availableLanguageCodes = [.. Enum.GetValues<LanguageCode>().Where(code => GetLanguageFile(code) != null)];
        if (availableLanguageCodes.Length > 0)
            SwitchLanguage(SavedLanguage() ?? FirstLanguage());
    }

    public static bool HasLanguage(LanguageCode code) => AvailableLanguageCodes.Contains(code);

    /// <summary>Shows the game in another language from now on. Without its texts the present one stays.</summary>
    public static bool SwitchLanguage(LanguageCode code)
    {
        if (HasLanguage(code))
        {
            DoSwitch(code);
            return true;
        }
        Log.Error($"Could not switch from language {currentLanguage} to {code}");
        // A language already in use stays. Only with the value that a reset leaves is the first
        // available one taken, and the result is still false because it isn't the one asked for.
        if (currentLanguage != LanguageCode.N)
            return false;
        if (availableLanguageCodes.Length > 0)
        {
            DoSwitch(availableLanguageCodes[0]);
            Log.Error($"Switched to {currentLanguage} instead");
        }
        else
            Log.Error(Settings == null
                ? "Please verify that you have Language Tables in Resources folder"
                : $"Please verify that you have the file: Resources/{Settings.GetSheetPath(code)}");
        return false;
    }

    public static bool Has(string? key) => key != null && CurrentEntries.ContainsKey(key.ToLowerInvariant());

    /// <summary>The text of a tag with the values in the places of {0}, {1} and so on. A missing tag shows itself.</summary>
    public static string Get(string? key, params string?[]? values)
    {
        if (key == null)
            return "";
        key = key.ToLowerInvariant();
        // The values are kept visible behind the marker: the missing tag Shop with the value 5
        // reads "#!#shop#!#, 5".
        if (!CurrentEntries.TryGetValue(key, out var text))
            return string.Join(", ", (values ?? []).Prepend($"#!#{key}#!#"));
        // Goes from the highest place down, so a {0} inside the value for {1} is filled in as
        // well. A null value removes its place from the text.
        for (var i = (values?.Length ?? 0) - 1; i >= 0; i--)
            text = text.Replace($"{{{i}}}", values![i]);
        return text;
    }

    /// <summary>
    /// Without settings there is no path to build, so the tables are searched by their own code and
    /// the last match wins.
    /// </summary>
    public static LocalizationTable? GetLanguageFile(LanguageCode code) => Settings != null
        ? Assets.Find<LocalizationTable>(Settings.GetSheetPath(code))
        : Assets.All<LocalizationTable>().LastOrDefault(table => table.LanguageCode == code);

    public static IReadOnlyDictionary<string, string> LoadLanguageEntries(LanguageCode code)
    {
        if (GetLanguageFile(code) is { } table)
            return table.Get();
        Log.Error("Unable to load file ");
        return noEntries;
    }

    /// <summary>The language that a device names by its two letters.</summary>
    public static LanguageCode LanguageNameToCode(string deviceLanguage) => deviceLanguage switch
    {
        "iv" => LanguageCode.N,
        "nb" or "nn" => LanguageCode.NO,
        _ => LocalizationSettings.GetLanguageEnum(deviceLanguage),
    };

    /// <summary>A duration in words, in its one or two largest units.</summary>
    public static string SecToTime(float sec)
    {
        var span = Clocks.ToSpan(sec);
        // From one day on, minutes and seconds are dropped: 90000 seconds give time_d1 and
        // time_h1, joined by a space.
        if (span.Days >= 1)
            return Count("time_d", span.Days) + (span.Hours == 0 ? "" : " " + Count("time_h", span.Hours));
        // The first arm that fits wins, so the later ones can count on less than an hour. 3725
        // seconds give time_hm with 1 and 2 and lose the 5 seconds; 0 seconds give time_s with 0.
        return (span.Hours, span.Minutes, span.Seconds) switch
        {
            ( >= 1, 0, _) => Count("time_h", span.Hours),
            ( >= 1, var minutes, _) => Get("time_hm", $"{span.Hours}", $"{minutes}"),
            (_, 0, var seconds) => Get("time_s", $"{seconds}"),
            (_, var minutes, 0) => Get("time_m", $"{minutes}"),
            var (_, minutes, seconds) => Get("time_ms", $"{minutes}", $"{seconds}"),
        };
    }

    public static string HourToString(int hour)
    {
        hour = Math.Clamp(hour, 0, 23);
        if (currentLanguage == LanguageCode.RU)
            return $"{hour}:00";
        // Hour 0 becomes 12 am, 12 becomes 12 pm and 13 becomes 1 pm.
        return $"{(hour + 11) % 12 + 1} {(hour < 12 ? "am" : "pm")}";
    }

    /// <summary>Many languages count one, a few and many with different words.</summary>
    static string Count(string key, int number)
    {
        var isTeen = number is >= 10 and <= 19;
        // 21 takes the ending 1 and 3 takes 2, while 5 and 11 take 5. A table needs the key with
        // all three endings.
        var form = (number % 10) switch
        {
            1 when !isTeen => "1",
            2 or 3 or 4 when !isTeen => "2",
            _ => "5",
        };
        return Get(key + form, $"{number}");
    }

    /// <summary>
    /// Null when nothing is saved or the saved language has no table now, which leaves the choice
    /// to FirstLanguage. A saved name that is no code counts as English.
    /// </summary>
    static LanguageCode? SavedLanguage()
    {
        var saved = Preferences.GetText(Preference);
        if (saved == "")
            return null;
        var code = LocalizationSettings.GetLanguageEnum(saved);
        return HasLanguage(code) ? code : null;
    }

    static LanguageCode FirstLanguage()
    {
        var fallback = Settings?.DefaultLanguage ?? LanguageCode.EN;
        // Missing settings don't end the search here; the device's language is then tried, with
        // English to fall back on.
        if (Settings is { UseSystemLanguageByDefault: false })
            return fallback;
        var device = LanguageNameToCode(CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);
        LanguageCode[] relatives = device switch
        {
            LanguageCode.EN => [LanguageCode.EN, LanguageCode.EN_GB, LanguageCode.EN_US],
            LanguageCode.PT => [LanguageCode.PT, LanguageCode.PT_BR],
            _ => [device],
        };
        // The first relative with a table wins, in the order listed. The fallback itself isn't
        // checked; SwitchLanguage handles one without texts.
        return relatives.FirstOrDefault(HasLanguage, fallback);
    }

    static void DoSwitch(LanguageCode code)
    {
        // A language taken as a substitute is saved too, so the next Init prefers it while it has
        // a table.
        Preferences.Set(Preference, code.ToString());
        Preferences.Flush();
        currentLanguage = code;
        CurrentEntries = LoadLanguageEntries(code);
        // Comes last, because receivers read the new entries while they rewrite their texts.
        LanguageReciever.OnChangedLanguage(code);
    }
}
