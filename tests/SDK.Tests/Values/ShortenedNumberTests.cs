using System.Globalization;

namespace Tervik.SDK.Tests.Values;

public class ShortenedNumberTests : FreshRun
{
    [Theory]
    [InlineData(0.5, "0")]
    [InlineData(-7, "0")]
    [InlineData(double.NaN, "0")]
    [InlineData(5, "5")]
    [InlineData(999.9, "999")]
    [InlineData(1000, "1K")]
    [InlineData(1234, "1.23K")]
    [InlineData(12345, "12.3K")]
    [InlineData(123_456, "123K")]
    [InlineData(999_999, "999K")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(1.999e9, "1.99B")]
    [InlineData(1e15, "1aa")]
    [InlineData(1e18, "1bb")]
    [InlineData(1e23, "100cc")]
    [InlineData(1e93, "1Aa")]
    [InlineData(1.5e299, "150Cq")]
    [InlineData(1e300, "1???")]
    [InlineData(double.PositiveInfinity, "179???")]
    public void A_large_number_shows_three_digits_and_a_letter(double number, string expected)
    {
        using var _ = new Culture("");
        Assert.Equal(expected, number.ToStringShortened());
    }

    [Fact]
    public void A_round_number_is_never_shown_as_less()
    {
        using var _ = new Culture("");
        for (var number = 1000; number < 10_000; number += 10)
            Assert.Equal((number / 1000m).ToString("0.##", CultureInfo.InvariantCulture) + "K", ((double)number).ToStringShortened());
    }
}
