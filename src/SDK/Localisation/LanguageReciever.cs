namespace Tervik.SDK.Localisation;

/// <summary>Something in the scene that shows texts and rewrites them when the language changes.</summary>
public abstract class LanguageReciever : Component
{
    static LanguageReciever() => Statics.OnReset(() =>
    {
        Existing.Clear();
        OnLanguageChanged = null;
    });

    public static event Action<LanguageCode>? OnLanguageChanged;

    /// <summary>Those that are switched on.</summary>
    public static List<LanguageReciever> Existing { get; } = [];

    public static void OnChangedLanguage(LanguageCode code)
    {
        foreach (var receiver in Existing.ToList())
            receiver.ChangedLanguage(code);
        OnLanguageChanged?.Invoke(code);
    }

    public abstract void ChangedLanguage(LanguageCode code);

    protected override void OnEnable() => Existing.Add(this);

    protected override void OnDisable() => Existing.Remove(this);
}
