/*
 * Checks four value types by building them and comparing what they give back: version numbers, a
 * count that takes arithmetic, a pair of bounds for random draws, and a hashed name.
 */
namespace Tervik.SDK.Tests.Values;

public class ValueTests : FreshRun
{
    [Theory]
    [InlineData("1.12", 1, 12)]
    [InlineData("2,3", 2, 3)]
    [InlineData("7", 7, 0)]
    [InlineData("1.2.9", 1, 2)]
    public void A_version_reads_its_first_two_numbers(string text, int major, int minor) =>
        Assert.Equal(new GameVersion(major, minor), new GameVersion(text));

    [Fact]
    public void Version_1_12_is_newer_than_1_9()
    {
        // Parts are compared as numbers, 12 above 9; as plain text "1.12" would sort before "1.9".
        Assert.True(new GameVersion("1.12") > new GameVersion("1.9"));
        Assert.True(new GameVersion("2.0") > new GameVersion("1.9"));
        Assert.Equal("1.12", new GameVersion("1.12").ToString());
        Assert.False(default(GameVersion).IsDefined);

        App.Version = "3.4";
        Assert.Equal(new GameVersion(3, 4), GameVersion.Current);
    }

    [Fact]
    public void A_protected_count_reads_back_exactly()
    {
        ProtectedValue carrots = 10;
        carrots.Add(2.5);
        Assert.Equal(12.5, carrots.count);
        carrots.Dec(12.5);
        Assert.Equal(0, carrots.count);

        // Doubles hold whole numbers exactly up to 2^53, so fifty steps from 2^53 - 50 must land
        // on it with nothing lost.
        carrots = Math.Pow(2, 53) - 50;
        for (var i = 0; i < 50; i++)
            carrots++;
        Assert.Equal(Math.Pow(2, 53), (double)carrots);
    }

    [Fact]
    public void A_pair_draws_from_its_range()
    {
        Assert.Equal(3, new IntPair(3, 3).GetRandom());
        // The upper bound is excluded: (0, 2) yields 0 and 1, and a hundred draws make it
        // practically certain that both turn up.
        var drawn = Enumerable.Range(0, 100).Select(_ => new IntPair(0, 2).GetRandom()).Distinct().Order();
        Assert.Equal([0, 1], drawn);
    }

    [Fact]
    public void A_hashed_name_without_letters_is_undefined()
    {
        Assert.False(new StringHashed("").IsDefined);
        Assert.False(new StringHashed().IsDefined);
        Assert.True(new StringHashed("Open").IsDefined);
        Assert.Equal(new StringHashed("Open").Hash, new StringHashed("Open").Hash);
    }
}
