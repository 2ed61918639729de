namespace Tervik.SDK.Values;

public static class PlainNumber
{
    /// <summary>Writes a number exactly, with a point on every device and never with an exponent, as formulas need it.</summary>
    public static string ToPlainString(this double number)
    {
        if (number < 0)
            return "-" + ToPlainString(-number);
        if (number == 0 || !double.IsFinite(number))
            return "0";
        var (digits, point) = DecimalDigits.Of(number);
        if (point <= 0)
            return "0." + new string('0', -point) + digits;
        return digits.Length <= point ? digits.PadRight(point, '0') : digits.Insert(point, ".");
    }
}
