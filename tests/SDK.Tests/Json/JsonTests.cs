/*
 * Checks reading and writing JSON through JSONHelper, the typed getters on JsonObject, and the
 * list helpers in _ISerializeableHelpers. Most tests write text or nodes, parse the text back and
 * read fields with a default. Text that cannot be parsed gives null, while a field that does not
 * fit gives its default. The nested Box stands for a record that saves itself.
 */
namespace Tervik.SDK.Tests.Json;

public class JsonTests
{
    static JsonObject Saved(string text) => Assert.IsType<JsonObject>(JSONHelper.Parse(text));

    /// <summary>
    /// The number 12.0 reads as 12 because its value is whole. Null, objects, arrays and numbers
    /// too large for an int leave the default 1, and of two equal keys the last one wins.
    /// </summary>
    [Theory]
    [InlineData("{}", 1)]
    [InlineData("{'c': '12'}", 12)]
    [InlineData("{'c': 12.0}", 12)]
    [InlineData("{'c': null}", 1)]
    [InlineData("{'c': {'c': 5}}", 1)]
    [InlineData("{'c': [5]}", 1)]
    [InlineData("{'c': 99999999999}", 1)]
    [InlineData("{'c': 1e999}", 1)]
    [InlineData("{'c': 3, 'c': 4}", 4)]
    public void A_field_reads_as_the_number_it_means_or_as_the_default(string text, int expected)
    {
        // The rows use single quotes to stay readable; JSON needs double ones.
        var saved = Saved(text.Replace('\'', '"'));
        Assert.Equal(expected, saved.Get("c", 1));

        // The ref overload starts from the variable's own value, so 1 plays the part of the
        // default here.
        var count = 1;
        saved.Get("c", ref count);
        Assert.Equal(expected, count);
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":")]
    [InlineData("\"\\ud800\"")]
    [InlineData("{\"\\ud800\": 1}")]
    public void A_broken_text_gives_nothing(string text) => Assert.Null(JSONHelper.Parse(text));

    [Fact]
    public void Ten_thousand_levels_of_nesting_give_nothing() =>
        Assert.Null(JSONHelper.Parse(new string('[', 10_000) + new string(']', 10_000)));

    [Fact]
    public void What_is_not_a_number_spoils_neither_saving_nor_loading()
    {
        // JSON has no way to write NaN, so the output must still parse and the field must then
        // read as missing or unusable, which gives the default 7.
        var text = JSONHelper.ToText(new JsonObject { ["bad"] = double.NaN, ["name"] = "Ферма", ["n"] = 1.5 });
        Assert.Contains("Ферма", text);
        Assert.Equal(7, Saved(text).Get("bad", 7.0));
        Assert.Equal(1.5f, Saved(text).Get("n", 0f));
    }

    [Fact]
    public void A_choice_is_saved_by_its_name()
    {
        var text = JSONHelper.ToText(new JsonObject { ["day"] = JsonValue.Create(DayOfWeek.Friday), ["all"] = _ISerializeableHelpers.ToJsonArray([DayOfWeek.Monday]) });
        Assert.Equal("""{"day":"Friday","all":["Monday"]}""", text);
        Assert.Equal(DayOfWeek.Friday, Saved(text).Get("day", DayOfWeek.Sunday));
    }

    /// <summary>
    /// Box is wrapped as a plain value instead of going through its own Serialize, and writing must
    /// throw rather than produce text that no reader understands.
    /// </summary>
    [Fact]
    public void What_cannot_be_read_back_is_not_written() =>
        Assert.ThrowsAny<NotSupportedException>(() => JSONHelper.ToText(JsonValue.Create(new Box())));

    [Fact]
    public void Nodes_that_the_platform_parsed_read_like_any_others()
    {
        // Nodes from JsonNode.Parse hold raw JSON elements instead of .NET values, so the getters
        // have to convert from both kinds.
        var saved = (JsonObject)JsonNode.Parse("""{ "whole": 12, "big": 5000000000, "part": 1.5, "yes": true, "text": "7", "day": 5, "none": null }""")!;
        Assert.Equal((12, 5_000_000_000, 1.5f, true), (saved.Get("whole", 0), saved.Get("big", 0L), saved.Get("part", 0f), saved.Get("yes", false)));
        Assert.Equal((7, DayOfWeek.Friday, 3), (saved.Get("text", 0), saved.Get("day", DayOfWeek.Sunday), saved.Get("none", 3)));
        Assert.Equal(12, saved.GetForced<int>("whole"));
    }

    [Fact]
    public void A_missing_list_reads_as_a_new_one()
    {
        // GetForced is called on a null object here and must still give an empty array, as it does
        // when the field holds a 5. Plain Get returns null for a missing list.
        Assert.Empty(((JsonObject?)null).GetForced<JsonArray>("list"));
        Assert.Empty(Saved("{\"list\": 5}").GetForced<JsonArray>("list"));
        Assert.Null(Saved("{}").Get<JsonArray>("list"));
    }

    [Fact]
    public void A_list_of_records_comes_back_without_its_gaps()
    {
        // The null in the middle leaves no record behind, so positions shift: the 5 moves from
        // index 2 to 1.
        Box?[] boxes = [new() { Count = 3 }, null, new() { Count = 5 }];
        var saved = new JsonObject { ["b"] = _ISerializeableHelpers.Serialize(boxes) };

        var loaded = _ISerializeableHelpers.Deserialize<Box>(Saved(JSONHelper.ToText(saved)), "b");

        Assert.Equal([3, 5], loaded.Select(box => box.Count));
    }

    [Fact]
    public void A_list_of_values_reads_each_as_well_as_it_can()
    {
        Assert.Equal([1, 2, 0], _ISerializeableHelpers.FromJsonArray<int>([1, "2", "x"]));
        Assert.Equal("[1,2]", JSONHelper.ToText(_ISerializeableHelpers.ToJsonArray([1, 2])));
    }

    [Fact]
    public void A_section_can_be_saved_again_as_part_of_another()
    {
        // A JsonNode can have one parent, and this one still belongs to saved. Adding it to an
        // array directly would throw, so ToJsonArray must deal with that.
        var saved = Saved("{\"old\": {\"a\": 1}}");
        var section = _ISerializeableHelpers.ToJsonArray([saved.Get<JsonObject>("old")]);
        Assert.Equal("[{\"a\":1}]", JSONHelper.ToText(section));
    }

    sealed class Box : ISerializable<JsonObject>
    {
        public int Count;

        public JsonObject Serialize() => new() { ["c"] = Count };

        public void Deserialize(JsonObject data) => Count = data.Get("c", 0);
    }
}
