using System.Globalization;

namespace Tervik.SDK.Localisation;

/// <summary>Marks a number that is shown in the short form, such as 12.3K, and writes it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DoubleShortenedAttribute : Attribute
{
    static readonly string[] numberNames =
    [
        "", "K", "M", "B", "T",
        .. Letters('z').Select(letter => $"{letter}{letter}"),
        .. Letters('z').Select(letter => $"A{letter}"),
        .. Letters('z').Select(letter => $"B{letter}"),
        .. Letters('q').Select(letter => $"C{letter}"),
    ];

    /// <summary>Shows three digits at most. The rest is cut off, so that nobody seems to have more than they do.</summary>
    public static string ShortenNumber(double count)
    {
        if (!(count >= 1))
            return "0";
        count = Math.Floor(Math.Min(count, double.MaxValue));
        if (count < Math.Max(1000, General.DoubleShortenMinValue))
            return count.ToString("F0", CultureInfo.InvariantCulture);

        // Dividing and cutting the number itself would show 2300 as 2.29K.
        var (digits, length) = DecimalDigits.Of(count);
        var group = (length - 1) / 3;
        var whole = length - group * 3;
        var shown = digits.PadRight(3, '0')[..3];
        var fraction = shown[whole..].TrimEnd('0');
        var separator = fraction == "" ? "" : NumberFormatInfo.CurrentInfo.NumberDecimalSeparator;
        return shown[..whole] + separator + fraction + numberNames.Get(group, "???");
    }

    static IEnumerable<char> Letters(char last) => Enumerable.Range('a', last - 'a' + 1).Select(letter => (char)letter);
}
