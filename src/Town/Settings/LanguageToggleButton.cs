/*
 * Shows one language as a flag with its name, and reports a click through OnPress. SetActive sizes
 * the flag from what OnWake has stored, so it has to come after OnWake.
 */
namespace Tervik.Town.Settings;

/// <summary>A language by its flag, which grows when it is chosen.</summary>
public sealed class LanguageToggleButton : Component
{
    const float SelectedScale = 1.2f;

    [Designer] Image okImage = null!;
    [Designer] Image frameImage = null!;
    [Designer] Text activeText = null!;
    [Designer] Text passiveText = null!;
    [Designer] Image flagImage = null!;
    [Designer] Image shadow = null!;
    [Designer] LanguageCode myLanguage;

    Vector2 defaultSize;

    public Action<LanguageCode>? OnPress { get; set; }

    public void SetActive(bool isActive)
    {
        okImage.IsEnabled = activeText.IsEnabled = shadow.IsEnabled = isActive;
        frameImage.IsEnabled = passiveText.IsEnabled = !isActive;
        // Reckoned from the stored size, so that repeated calls don't add up: 100 becomes 120 each
        // time.
        flagImage.Rect.Size = isActive ? SelectedScale * defaultSize : defaultSize;
    }

    /// <summary>
    /// "ENGLISH" becomes "English"; a text of one letter or none comes back as it is.
    /// </summary>
    public static string ToStandartRegister(string text) =>
        text.Length < 2 ? text : char.ToUpperInvariant(text[0]) + text[1..].ToLowerInvariant();

    protected override void OnWake()
    {
        activeText.Value = passiveText.Value = ToStandartRegister(ExLocalization.GetLanguageLabel(myLanguage));
        defaultSize = flagImage.Rect.Size;
        Get<Button>()!.Clicked.Raised += () => OnPress?.Invoke(myLanguage);
    }
}
