/*
 * Serves each colour through a static property that goes through Current on every read. The values
 * come from the asset when there is an Instance, and otherwise from the initial values of the
 * fields below.
 */
namespace Tervik.SDK.Localisation;

/// <summary>The colours in which texts say that something is enough, missing, usual or worth a warning, with the colours of their outlines.</summary>
public sealed class FontColorSettings : DataAssetInstance<FontColorSettings>
{
    /// <summary>
    /// Holds just the initial values of the fields, so the colours can be read without an asset.
    /// </summary>
    static readonly FontColorSettings unconfigured = new();

    [Designer] Color goodColor = Color.Parse("#69E137");
    [Designer] Color goodOutlineColor = Color.Parse("#000C37");
    [Designer] Color badColor = Color.Parse("#FF2F2F");
    [Designer] Color badOutlineColor = Color.Parse("#000C37");
    [Designer] Color standartColor = Color.White;
    [Designer] Color standartOutlineColor = Color.Parse("#032121");
    [Designer] Color warningColor = Color.Parse("#EFFF64");

    public static Color GoodColor => Current.goodColor;
    public static Color GoodOutlineColor => Current.goodOutlineColor;
    public static Color BadColor => Current.badColor;
    public static Color BadOutlineColor => Current.badOutlineColor;
    public static Color StandartColor => Current.standartColor;
    public static Color StandartOutlineColor => Current.standartOutlineColor;
    public static Color WarningColor => Current.warningColor;

    /// <summary>
    /// Checked anew at each read rather than kept, so an asset that appears later takes over.
    /// </summary>
    static FontColorSettings Current => Instance ?? unconfigured;
}
