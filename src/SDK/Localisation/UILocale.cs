namespace Tervik.SDK.Localisation;

/// <summary>Writes the text of a tag into the text element on its object, or the first one below it.</summary>
public sealed class UILocale : LanguageReciever
{
    [Designer] StringLocale? _tag;
    [Designer] bool capital;

    string?[] data = [];
    Text? text;

    public Text? Text => text = text.OrNull() ?? GetInChildren<Text>(withInactive: true);

    public string LocaleTag
    {
        get => _tag?.Tag ?? "";
        set => Localize(value, data);
    }

    /// <summary>Shows another tag with values in its places; a text with values keeps its first letter as it is.</summary>
    public void Localize(string tag, params string?[] newData)
    {
        (_tag, data) = (tag, newData);
        Rewrite();
    }

    public void UpdateData(params string?[] newData) => Localize(LocaleTag, newData);

    /// <summary>Forgets the values.</summary>
    public void Refresh() => UpdateData();

    public override void ChangedLanguage(LanguageCode code) => Rewrite();

    protected override void OnEnable()
    {
        base.OnEnable();
        Rewrite();
    }

    void Rewrite()
    {
        if (LocaleTag == "" || Text == null)
            return;
        Text.Value = data.Length > 0 ? Language.Get(LocaleTag, data)
            : capital ? LocaleTag.CapitalLocalize()
            : LocaleTag.Localize();
    }
}
