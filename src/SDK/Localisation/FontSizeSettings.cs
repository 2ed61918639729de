namespace Tervik.SDK.Localisation;

/// <summary>The sizes in which texts may be written, so that a scene doesn't look like a ransom note.</summary>
public sealed class FontSizeSettings : Component
{
    public sealed class Setting
    {
        [Designer] public Font Font { get; set; } = Font.Default;
        [Designer] public List<int> AllowedSizes { get; set; } = [];
    }

    static FontSizeSettings() => Statics.OnReset(() => Instance = null);

    /// <summary>The first that is enabled.</summary>
    public static FontSizeSettings? Instance { get; private set; }

    [Designer] public List<Setting> Settings { get; private set; } = [];

    public Setting? GetSettings(Font font) => Settings.Find(setting => setting.Font == font);

    /// <summary>Gives a text the nearest size that its font allows.</summary>
    public void Normalize(Text text)
    {
        if (GetSettings(text.Font) is not { } setting)
            return;
        if (setting.AllowedSizes.Count > 0)
            text.Size = setting.AllowedSizes.MinBy(size => MathF.Abs(size - text.Size));
        text.Fits = false;
    }

    protected override void OnEnable() => Instance ??= this;

    protected override void OnDisable()
    {
        if (Instance == this)
            Instance = null;
    }
}
