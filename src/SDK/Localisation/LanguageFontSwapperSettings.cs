namespace Tervik.SDK.Localisation;

/// <summary>Which fonts take the place of others in which language.</summary>
public sealed class LanguageFontSwapperSettings : DataAssetInstance<LanguageFontSwapperSettings>
{
    public sealed class SwapInfo
    {
        [Designer] public LanguageCode Code { get; set; }
        [Designer] public SwapTarget[] Swaps { get; set; } = [];
    }

    public sealed class SwapTarget
    {
        [Designer] public Font Source { get; set; } = null!;
        [Designer] public Font Target { get; set; } = null!;

        /// <summary>Times the size of the text; 0 or less keeps it.</summary>
        [Designer] public float fontResize { get; set; } = -1;

        /// <summary>Times the distance of its lines.</summary>
        [Designer] public float spacingResize { get; set; } = 1;
    }

    [Designer] SwapInfo[] swappers = [];

    public static SwapInfo[] Swappers => Instance?.swappers ?? [];

    public static SwapInfo? GetInfo(LanguageCode _code) => Array.Find(Swappers, info => info.Code == _code);
}
