namespace Tervik.SDK.GUI;

/// <summary>Draws the letters of the fonts in use soon after the start, a few at a time, so that the first windows don't have to.</summary>
public sealed class FontPrecache : Component
{
    public sealed class CacheFont
    {
        [Designer] public Font theFont { get; set; } = Font.Default;

        /// <summary>As the texts have it, in units of the canvas.</summary>
        [Designer] public int size { get; set; }
    }

    public const string kPrecacheFontGlyphsString =
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ"
        + "абвгдеёжзийклмнопрстуфхцчшщъыьэюяАБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ"
        + "0123456789!@#$%^&*()-_+=~`[]{}|\\:;\"'<>,.?/ ";

    [Designer] List<CacheFont> fontsUsed = [];

    protected override void OnStart() => Run(PrepareAll());

    IEnumerator PrepareAll()
    {
        foreach (var used in fontsUsed)
        {
            Run(Prepare(used));
            yield return Wait.Seconds(1);
        }
    }

    static IEnumerator Prepare(CacheFont used)
    {
        var pixels = (int)MathF.Round(used.size * (GUIManager.Canvas.OrNull()?.PixelsPerUnit ?? 1));
        foreach (var letter in kPrecacheFontGlyphsString)
        {
            used.theFont.Prepare(letter.ToString(), pixels);
            yield return null;
        }
    }
}
