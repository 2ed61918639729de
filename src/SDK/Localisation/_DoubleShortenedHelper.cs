/*
 * Passes doubles and floats to DoubleShortenedAttribute.ShortenNumber, a float being widened to
 * double on the way.
 */
namespace Tervik.SDK.Localisation;

public static class _DoubleShortenedHelper
{
    public static string ToStringShortened(this double number) => DoubleShortenedAttribute.ShortenNumber(number);

    public static string ToStringShortened(this float number) => DoubleShortenedAttribute.ShortenNumber(number);
}
