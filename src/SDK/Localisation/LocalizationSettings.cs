using System.Globalization;

namespace Tervik.SDK.Localisation;

/// <summary>How the first language is chosen and where the texts of each one are.</summary>
public sealed class LocalizationSettings : Asset
{
    public const string SettingsResourcesPath = "Languages/";
    public const string SettingsAssetName = "_LocalizationSettings";

    [Designer] public bool UseSystemLanguageByDefault { get; private set; } = true;
    [Designer] public LanguageCode DefaultLanguage { get; private set; } = LanguageCode.EN;
    [Designer] public string SheetName { get; private set; } = "{0}_Goggle Sheets";

    public string GetSheetName(LanguageCode code) => string.Format(CultureInfo.InvariantCulture, SheetName, code);

    public string GetSheetPath(LanguageCode code) => SettingsResourcesPath + GetSheetName(code);

    /// <summary>The code of this name, in small or capital letters; English for a name that doesn't exist.</summary>
    public static LanguageCode GetLanguageEnum(string text)
    {
        var name = text.ToUpperInvariant();
        if (IsLanguageCode(name))
            return Enum.Parse<LanguageCode>(name);
        Log.Error($"ERORR: There is no language: [{name}]");
        return LanguageCode.EN;
    }

    public static bool IsLanguageCode(string text) => Enum.IsDefined(typeof(LanguageCode), text.ToUpperInvariant());
}
