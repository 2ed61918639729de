namespace Tervik.SDK.Tests.Values;

public class ExListTests
{
    readonly List<int> twice5 = [5, 7, 5];

    [Fact]
    public void Searches_find_the_last_match_and_replacing_meets_the_first()
    {
        Assert.Equal(2, ExList.IndexOf(twice5, 5));
        Assert.Equal(2, ExList.IndexOf(twice5, x => x < 7));
        Assert.Equal([5, 7], ExList.Remove([5, 7, 5], 5));
        ExList.Replace(twice5, 5, 9);
        Assert.Equal([9, 7, 5], twice5);
    }

    [Fact]
    public void A_missing_list_answers_with_the_default()
    {
        List<int>? none = null;
        Assert.Equal(-1, ExList.IndexOf(none, 5));
        Assert.False(ExList.Contains(none, 5));
        Assert.Equal([8, 8, 8, 8, 0], [none.Get(0, 8), none.GetClamped(0, 8), ExList.First(none, 8), none.GetRandom(8), none.CountSafe()]);
    }

    [Theory]
    [InlineData(-4, 5)]
    [InlineData(1, 7)]
    [InlineData(9, 3)]
    public void A_clamped_index_stays_inside(int index, int expected) =>
        Assert.Equal(expected, new[] { 5, 7, 3 }.GetClamped(index, 0));

    [Fact]
    public void Neighbours_go_round()
    {
        string[] days = ["a", "b", "c"];
        Assert.Equal(["b", "a", "a"], [days.GetNext("a"), days.GetNext("c"), days.GetNext("x")]);
        Assert.Equal(["b", "c", "c"], [days.GetPrev("c"), days.GetPrev("a"), days.GetPrev("x")]);
    }

    [Fact]
    public void The_best_of_many_equals_is_found_without_sorting()
    {
        // Platform sorts may refuse a comparison that calls equal elements each better than the other.
        var random = new Random(1);
        var list = Enumerable.Range(0, 5000).Select(_ => random.Next(3, 9)).Append(2).ToList();
        Assert.Equal(2, ExList.First(list, (x, y) => x <= y, 0));
        Assert.Equal(2, list[^1]);
    }

    [Fact]
    public void Shuffling_keeps_every_card()
    {
        var cards = Enumerable.Range(0, 50).ToList();
        Assert.Same(cards, cards.Shuffle());
        Assert.NotEqual(Enumerable.Range(0, 50), cards);
        Assert.Equal(Enumerable.Range(0, 50), cards.Order());
    }

    [Fact]
    public void Dictionaries_answer_with_a_default_or_keep_a_new_value()
    {
        var lists = new Dictionary<string, List<int>>();
        Assert.Null(lists.GetOrDefault("a"));
        Assert.Null(lists.GetOrDefault(null));
        Assert.Same(lists.GetOrNew("a"), lists.GetOrNew("a"));
        lists.AddOnce("a", twice5);
        Assert.Empty(lists["a"]);
        lists.Replace("a", twice5);
        Assert.Same(twice5, lists.Request("a", []));
    }
}
