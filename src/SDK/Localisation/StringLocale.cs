using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Localisation;

/// <summary>A tag in a definition or on an object, that reads as its text in the chosen language.</summary>
public sealed class StringLocale : IChecked
{
    [Designer] string? tag;

    public StringLocale() { }

    public StringLocale(string? tag) => this.tag = tag;

    public string? Tag { get => tag; set => tag = value; }

    /// <summary>The text of the tag; setting it sets the tag.</summary>
    public string? Text { get => tag == null ? null : Language.Get(tag); set => tag = value; }

    public string Get(params string?[]? values) => Language.Get(tag, values);

    public override string? ToString() => Text;

    IEnumerable<string> IChecked.FindMistakes() => string.IsNullOrEmpty(tag) ? [] : LocalizationTable.FindGaps([tag]);

    public static implicit operator string?(StringLocale? locale) => locale?.Text;

    public static implicit operator StringLocale(string? tag) => new(tag);
}

public static class _StringLocale
{
    public static bool IsAssigned([NotNullWhen(true)] this StringLocale? locale) => !string.IsNullOrEmpty(locale?.Tag);
}
