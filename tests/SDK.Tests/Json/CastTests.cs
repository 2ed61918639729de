/*
 * Checks how loosely typed values become typed fields through ExSystemObject, and how DeepClone
 * copies an object graph. Each row of the conversion data gives a value, a default whose type is
 * the target, and the result; a value that does not convert leaves the default. CastNew has no
 * default to fall back on and gives 0 for an int. The clone test builds its graph from the nested
 * Shop and Keeper.
 */
namespace Tervik.SDK.Tests.Json;

public class CastTests : FreshRun
{
    enum Size : byte { Small, Big = 2 }

    /// <summary>
    /// Halves round to the even number, so 3.5 gives 4 and 2.5 gives 2, but the text "12.0" is
    /// refused for an int. Numbers beyond the target's range, such as 300 for a byte, leave the
    /// default.
    /// </summary>
    public static TheoryData<object?, object, object> Values => new()
    {
        { "12", -1, 12 },
        { " -12 ", -1, -12 },
        { "12.0", -1, -1 },
        { "1,5", -1, -1 },
        { "abc", -1, -1 },
        { 5L, -1, 5 },
        { 3.5, -1, 4 },
        { 2.5, -1, 2 },
        { 5_000_000_000L, -1, -1 },
        { double.NaN, -1, -1 },
        { true, -1, 1 },
        { null, -1, -1 },
        { "1.5", -1f, 1.5f },
        { "1e999", -1.0, -1.0 },
        { 1e300, -1f, -1f },
        { " TRUE ", false, true },
        { 1L, false, true },
        { "1", false, false },
        { "yes", true, true },
        { 1.5, "?", "1.5" },
        { 300L, (byte)7, (byte)7 },
    };

    [Theory, MemberData(nameof(Values))]
    public void A_saved_value_converts_to_its_field_or_leaves_the_default(object? value, object def, object expected)
    {
        // Russian writes a decimal comma, so "1.5" would fail here if the conversion followed the
        // current culture.
        using var _ = new Culture("ru-RU");
        Assert.Equal(expected, ExSystemObject.Cast(value, def.GetType(), def));
        Assert.Equal(expected, def switch
        {
            int number => ExSystemObject.Cast(value, number),
            float number => ExSystemObject.Cast(value, number),
            double number => ExSystemObject.Cast(value, number),
            byte number => ExSystemObject.Cast(value, number),
            bool flag => ExSystemObject.Cast(value, flag),
            _ => ExSystemObject.Cast(value, (string)def),
        });
    }

    /// <summary>
    /// Names match by exact case. A number needs no member of its own, so 9 passes, but 258 must
    /// not be cut to a byte, where it would become 2, which is Big.
    /// </summary>
    [Theory]
    [InlineData("Big", Size.Big)]
    [InlineData("big", Size.Small)]
    [InlineData(2L, Size.Big)]
    [InlineData(9L, (Size)9)]
    [InlineData(258L, Size.Small)]
    public void A_choice_reads_by_name_or_number(object value, object expected) =>
        Assert.Equal(expected, ExSystemObject.Cast(value, Size.Small));

    [Fact]
    public void A_value_of_a_hopeless_kind_gives_a_new_one_and_a_warning()
    {
        var log = new List<string>();
        Log.Written += entry => log.Add(entry.Text);

        Assert.Equal(0, ExSystemObject.CastNew<int>(new JsonObject()));
        Assert.Equal(["Unable to convert fromJsonObject to Int32"], log);
        // Unreadable text also gives 0 but logs nothing, so the count stays at one.
        Assert.Equal(0, ExSystemObject.CastNew<int>("x"));
        Assert.Single(log);
    }

    [Fact]
    public void A_deep_copy_shares_nothing_but_keeps_its_shape()
    {
        var prices = new List<int[]> { new[] { 1, 2 } };
        // One list is reached by several paths and the shop will point to itself, so the copier
        // must remember what it has already copied.
        var shop = new Shop { Prices = prices, SamePrices = prices, Grid = new[,] { { prices }, { prices } }, Changed = () => { } };
        shop.Self = shop;

        var copy = ExSystemObject.DeepClone(shop);
        prices[0][0] = 99;

        Assert.Equal([1, 2], copy.Prices![0]);
        Assert.Same(copy.Prices, copy.SamePrices);
        Assert.Same(copy.Prices, copy.Grid![1, 0]);
        Assert.Same(copy, copy.Self);
        Assert.Null(copy.Changed);
        Assert.Equal("secret", copy.Hidden);
    }

    class Keeper
    {
        /// <summary>
        /// Reflection over Shop does not list this private field of its base class, so a copier
        /// that uses reflection must visit Keeper as well.
        /// </summary>
        readonly List<string> hidden = ["secret"];
        public string Hidden => hidden[0];
    }

    sealed class Shop : Keeper
    {
        public List<int[]>? Prices, SamePrices;
        public List<int[]>[,]? Grid;
        public Shop? Self;
        public Action? Changed;
    }
}
