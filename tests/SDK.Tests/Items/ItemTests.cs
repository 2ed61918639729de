/*
 * Checks the stack types: Item with a plain count, ItemDynamic with a formula and ItemLight as a
 * table row. It covers comparing, parsing, saving, copying, arithmetic, bonuses and merging into
 * lists. Many cases use ids 97 and 98, which the farm does not know, to pin down what a stack
 * without an item does.
 */
namespace Tervik.SDK.Tests.Items;

public class ItemTests : Farm
{
    public ItemTests() => Open();

    [Fact]
    public void Stacks_are_equal_when_they_hold_the_same_item()
    {
        Assert.True(new Item(Wheat, 1) == new Item(Wheat, 9));
        Assert.True(new Item(Wheat, 1) != new Item(Carrot, 1));
        // Two unknown ids both lead to no item and so are equal; for the same reason such a stack
        // equals null below.
        Assert.True(new Item(97, 1) == new Item(98, 1));
        Assert.True(new Item(Wheat, 1) != null && (Item?)null == null);
        Assert.True(new Item(97, 1).Equals(null) && !new Item(Wheat, 1).Equals("wheat"));
        // Unlike ==, this compares counts too, but not exactly: 1.4 still passes for 1, while 1.5
        // does not.
        Assert.True(Item.IsIdentical(new(Wheat, 1), new(Wheat, 1.4)));
        Assert.False(Item.IsIdentical(new(Wheat, 1), new(Wheat, 1.5)));
    }

    [Theory]
    [InlineData("wheat", "wheat x1")]
    [InlineData("25 wheat", "wheat x25")]
    public void Designers_write_a_stack_as_a_few_words(string written, string stack) =>
        Assert.Equal(stack, new Item(written, (_, name) => ItemDatabase.Instance[name]!).ToString());

    [Fact]
    public void A_stack_is_saved_by_id_and_count()
    {
        Assert.Equal("""{"n":5,"c":2.5}""", JSONHelper.ToText(new Item(Wheat, 2.5).Serialize()));
        // An id written as text is still read, and a count that is no number becomes 0 instead of
        // failing the load.
        var read = new Item(JSONHelper.Parse("""{ "n": "5", "c": [] }""") as JsonObject);
        Assert.Equal((Wheat, 0), (read.id, read.Count));
        read.Deserialize([]);
        Assert.Equal((-1, 0), (read.id, read.Count));
    }

    [Fact]
    public void A_stack_of_nothing_known_harms_nobody()
    {
        var nothing = new Item(97, 3);
        Assert.Equal(("NULL (97)", "NULL (97) x3", 0, ItemData.WeightMode.Weightless), (nothing.Name, $"{nothing}", nothing.Weight, nothing.WeightMode));
        Assert.Null(nothing.Icon);
        // A copy loses the unknown id and gets -1, but keeps the count.
        Assert.Equal((-1, 3), (new Item(nothing).id, new Item(nothing).Count));
        Assert.Equal((-1, 0), (new Item((Item?)null).id, new Item((Item?)null).Count));
        Assert.Equal((-1, 1), (new Item().id, new Item().Count));
    }

    [Fact]
    public void Only_stacks_of_the_same_item_can_be_put_together()
    {
        var wheat = new Item(Wheat, 2);
        // The operators change the left stack and return it, so wheat itself goes from 2 to 5 here
        // and to 4 on the next line.
        Assert.Same(wheat, wheat + new Item(Wheat, 3));
        Assert.Equal(4, (wheat - 1).Count);
        // A different item leaves the stack at 4 and logs an error instead of throwing.
        Assert.Equal(4, (wheat + new Item(Carrot, 3)).Count);
        Assert.Equal(4, (wheat - new Item(Carrot, 3)).Count);
        Assert.Equal(["Can't add carrot to wheat", "Can't remove carrot from wheat"], TakeErrors());
    }

    [Fact]
    public void A_bonus_changes_copies_or_the_stacks_themselves()
    {
        Item[] items = [new(Wheat, 10), new(Carrot, 4)];
        var boosted = Item.BoostItems(items, 0.25f, clone: true)!;
        Assert.Equal([12.5, 5], boosted.Select(item => item.Count));
        Assert.Equal([10, 4], items.Select(item => item.Count));
        // A bonus of -1 would multiply to nothing, but it is ignored; clone still decides whether
        // new stacks come back.
        Assert.NotSame(items[0], Item.BoostItems(items, -1, clone: true)![0]);
        Assert.Same(items, Item.BoostItems(items, -1, clone: false));
        Assert.Equal([10, 4], items.Select(item => item.Count));
        // The list is new but holds the same stacks, so the array sees 10 × 1.5 = 15 and 4 × 1.5 =
        // 6.
        PlayerItems.MultResources([.. items], 0.5f);
        Assert.Equal([15, 6], items.Select(item => item.Count));
    }

    /// <summary>
    /// L is 3. Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. 0.49999999999999994
    /// catches rounding by adding 0.5, which would reach 1. Division by zero gives infinity or NaN,
    /// and both must end as 0.
    /// </summary>
    [Theory]
    [InlineData("2.5", 2)]
    [InlineData("L + 0.5", 4)]
    [InlineData("-2.5", -2)]
    [InlineData("0.49999999999999994", 0)]
    [InlineData("5 / (L - 3)", 0)]
    [InlineData("0 / (L - 3)", 0)]
    public void A_number_by_formula_is_rounded_to_the_even_neighbour(string formula, double count) =>
        Assert.Equal(count, new ItemDynamic(Wheat, formula).GetCount([new("L", 3)]));

    [Theory]
    [InlineData(1e20)]
    [InlineData(1234.5)]
    [InlineData(0.00001)]
    public void A_number_becomes_the_same_formula_in_every_country(double count)
    {
        // German writes a decimal comma, and 1e20 and 0.00001 turn into exponent form by default;
        // the formula has to survive both.
        using var _ = new Culture("de-DE");
        var made = (ItemDynamic)new Item(Wheat, count);
        Assert.Equal(count, made.Count.Evaluate(), tolerance: count / 1e9);
        made.SetCount(count * 2);
        Assert.Equal(count * 2, new ItemDynamic(made).Count.Evaluate(), tolerance: count / 1e9);
    }

    [Fact]
    public void Numbers_by_formula_compare_by_their_item()
    {
        Assert.True(new ItemDynamic(Wheat, "1") == new ItemDynamic(Wheat, "L"));
        Assert.False(ItemDynamic.IsIdentical(new(Wheat, "1"), new(Wheat, "L")));
        Assert.True((ItemDynamic?)null == new ItemDynamic(97, "2"));
        // Copying a formula stack of an unknown item drops its formula for "1".
        Assert.Equal("1", new ItemDynamic(new ItemDynamic(97, "2")).CountFormula);
        Assert.Equal("wheat x1", $"{new ItemDynamic(Wheat, "1")}");
    }

    [Fact]
    public void A_row_of_a_table_keeps_the_stack_it_once_made()
    {
        var row = new ItemLight { id = Wheat, Count = 3 };
        Item stack = row;
        row.Count = 5;
        // The stack is made at the first conversion and kept, so it stays at 3 while the weight
        // follows the new 5.
        Assert.Same(stack, row.AsItem);
        Assert.Equal((3, 5), (stack.Count, row.Weight));
    }

    [Fact]
    public void A_list_holds_one_stack_of_each_item()
    {
        var wheat = new Item(Wheat, 1);
        // A null list makes the method create one, and wheat itself goes in, so the later 3 are
        // added to this very object.
        var list = PlayerItems.AddItemsToListWithoutDuplicates(wheat, null);
        PlayerItems.AddItemsToListWithoutDuplicates(new Item(Carrot, 2), list);
        PlayerItems.AddItemsToListWithoutDuplicates(new Item(Wheat, 3), list);
        Assert.Same(wheat, list[0]);
        Assert.Equal(["wheat x4", "carrot x2"], list.Select(item => $"{item}"));

        // The wheat, by now 4, is in the input twice and merges to 8 in a new row.
        var rows = PlayerItems.AddItemsToListWithoutDuplicates<ItemLight>([.. list, wheat], null);
        Assert.Equal([(Wheat, 8), (Carrot, 2)], rows.Select(row => (row.id, row.Count)));
        Assert.Same(rows, PlayerItems.AddItemsToListWithoutDuplicates(null, rows));
    }
}
