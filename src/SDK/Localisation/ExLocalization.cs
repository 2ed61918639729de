/*
 * Turns tags into texts through Language.Get, and language codes into short labels.
 */
namespace Tervik.SDK.Localisation;

/// <summary>Tags read as their texts.</summary>
public static class ExLocalization
{
    public static string Localize(this string? tag) => Language.Get(tag);

    public static string CapitalLocalize(this string? tag)
    {
        var text = tag.Localize();
        // An empty text has no first letter to index. The marker of a missing tag starts with #
        // and so stays as it is.
        return text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];
    }

    public static string GetLanguageLabel(LanguageCode code) => code switch
    {
        LanguageCode.ZH => "S",
        LanguageCode.TW => "T",
        _ => code.ToString(),
    };
}
