using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Tervik.SDK.Tools;

/// <summary>Texts as other systems expect them.</summary>
public static partial class StringUtils
{
    /// <summary>The local time in seconds.</summary>
    public static string time => Clocks.ToTime(Clocks.DateTimeNow).ToString(CultureInfo.InvariantCulture);

    /// <summary>Groups the digits: "1 234 567". Billions stay with the millions.</summary>
    public static string formatPrice(int price) => price switch
    {
        < 1000 => $"{price}",
        < 1_000_000 => $"{price / 1000} {price % 1000:D3}",
        _ => $"{price / 1_000_000} {price / 1000 % 1000:D3} {price % 1000:D3}",
    };

    /// <summary>Turns escapes such as \u0041 into their characters.</summary>
    public static string UnicodeToCharacter(string text) => text.Contains("\\u")
        ? Escape().Replace(text, escape => ((char)int.Parse(escape.ValueSpan[2..], NumberStyles.HexNumber)).ToString())
        : text;

    public static string Md5Sum(string text, string salt) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text + salt)));

    public static string EscapeURL(string url) => Uri.EscapeDataString(url);

    [GeneratedRegex(@"\\[uU][0-9a-fA-F]{4}")]
    private static partial Regex Escape();
}
