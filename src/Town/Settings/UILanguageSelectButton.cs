namespace Tervik.Town.Settings;

/// <summary>A language in its own letters, with a mark on the present one. It can also always show the present one.</summary>
public sealed class UILanguageSelectButton : GUIItem
{
    [Designer] Text Text = null!;

    /// <summary>Its looks: another language, the present one.</summary>
    [Designer] ModeSwitcher? mode;

    [Designer] bool ShowAsCurrentLanguage;

    LanguageCode usedCode;

    /// <summary>The text before it took the font of its language.</summary>
    (Font Font, float Size, float LineSpacing)? original;

    [Designer] public Button Button { get; private set; } = null!;

    public bool isActive
    {
        get => mode?.Mode == 1;
        set
        {
            if (mode != null)
                mode.Mode = value ? 1 : 0;
        }
    }

    public void Init(UILanguageSelect.LanguageInfo? info)
    {
        base.Init();
        if (info == null)
            return;
        usedCode = info.Code;
        isActive = Language.CurrentLanguage == usedCode;
        if (!ShowAsCurrentLanguage)
            TakeFont();
        Text.Value = info.LocalName;
    }

    public void ChangedLanguage(LanguageCode code)
    {
        isActive = code == usedCode;
        if (ShowAsCurrentLanguage)
            SetCurrentLanguage(code);
    }

    public void SetCurrentLanguage(LanguageCode _)
    {
        if (CurrentInfo is { } info && info.Code != usedCode)
            Init(info);
    }

    protected override void OnEnable()
    {
        if (ShowAsCurrentLanguage)
            Init(CurrentInfo);
        isActive = Language.CurrentLanguage == usedCode;
        LanguageReciever.OnLanguageChanged += ChangedLanguage;
    }

    protected override void OnDisable() => LanguageReciever.OnLanguageChanged -= ChangedLanguage;

    /// <summary>As the language window has it, once that is known.</summary>
    static UILanguageSelect.LanguageInfo? CurrentInfo =>
        GUIManager.GetWindows(typeof(UILanguageSelect)).OfType<UILanguageSelect>().SelectMany(window => window.LanguageNames)
            .FirstOrDefault(info => info.Code == Language.CurrentLanguage);

    void TakeFont()
    {
        original ??= (Text.Font, Text.Size, Text.LineSpacing);
        (Text.Font, Text.Size, Text.LineSpacing) = original.Value;
        if (Array.Find(LanguageFontSwapperSettings.GetInfo(usedCode)?.Swaps ?? [], swap => swap.Source == Text.Font) is not { } swap)
            return;
        Text.Font = swap.Target;
        if (swap.fontResize > 0)
            Text.Size = MathF.Truncate(swap.fontResize * Text.Size);
        Text.LineSpacing *= swap.spacingResize;
    }
}
