using System.Globalization;

namespace Tervik.SDK.Values;

/// <summary>The digits a positive number is written with: 0.<see cref="Digits"/> times ten to the power of <see cref="Point"/>.</summary>
readonly record struct DecimalDigits(string Digits, int Point)
{
    public static DecimalDigits Of(double number)
    {
        var text = number.ToString("R", CultureInfo.InvariantCulture);
        var exponentAt = text.IndexOf('E');
        var exponent = exponentAt < 0 ? 0 : int.Parse(text.AsSpan(exponentAt + 1), NumberStyles.Integer, CultureInfo.InvariantCulture);
        var mantissa = exponentAt < 0 ? text : text[..exponentAt];
        var point = mantissa.IndexOf('.');
        return new(mantissa.Replace(".", ""), (point < 0 ? mantissa.Length : point) + exponent);
    }
}
