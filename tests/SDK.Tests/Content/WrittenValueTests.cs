using System.Text;

namespace Tervik.SDK.Tests.Content;

public class WrittenValueTests : FreshRun
{
    [Fact]
    public void Designers_write_formulas_names_and_choices_as_plain_texts()
    {
        Open("""
            {
              "type": "Offer", "price": "L * 2", "chance": 0.00001, "window": "Market", "state": "Open", "mood": "happy",
              "discount": { "formula": "N + 1", "savedArguments": [{ "key": "N", "value": 4 }] },
              "range": { "left": 2, "right": 5 }, "faces": { "happy": "smile" }
            }
            """);
        Assert.Empty(Assets.LoadAll());

        var offer = Assets.Get<Offer>("offer");
        Assert.Equal((6, 0.00001, 5), (offer.price.Evaluate(new Expression.Arg("L", 3)), offer.chance.Evaluate(), offer.discount.Evaluate()));
        Assert.True(offer.window == (TypeSerialized)typeof(Market));
        Assert.Equal(NameHash.Of("Open"), offer.state.Hash);
        Assert.Equal((Mood.Happy, "smile"), (offer.mood, offer.faces.Get(Mood.Happy)));
        Assert.Equal(new IntPair(2, 5), offer.range);
    }

    [Fact]
    public void The_check_of_content_finds_broken_formulas_and_unknown_classes()
    {
        Open("{ \"type\": \"Offer\",\n \"price\": \"2 * -3\",\n \"window\": \"Makret\" }");
        Assert.Equal(
            ["content/offer.json(2): \"2 * -3\" is no formula: Reached unexpected end within the parsing tree. Expression: ",
             "content/offer.json(3): there is no class \"Makret\""],
            Assets.LoadAll().Select(error => error.ToString()));
    }

    [Fact]
    public void A_class_that_is_missing_keeps_its_name_until_another_is_chosen()
    {
        Open("""{ "type": "Offer", "window": "Makret" }""");
        var window = Assets.Get<Offer>("offer").window;
        Assert.Equal("Makret", window.AssemblyQualifiedName);
        window.Type = typeof(Market);
        Assert.Equal(typeof(Market), System.Type.GetType(window.AssemblyQualifiedName));
        window.Type = null;
        Assert.Equal("", window.AssemblyQualifiedName);
    }

    [Fact]
    public void A_broken_formula_tells_its_file_and_line_also_from_a_copy()
    {
        Open("{ \"type\": \"Offer\",\n \"price\": \"2 * -3\" }");
        var copy = new Offer();
        Copier.CopyMembers(Assets.Get<Offer>("offer"), copy);

        Assert.Equal(0, copy.price.Evaluate());
        Assert.Contains("content/offer.json(2)", Assert.Single(TakeErrors()));
    }

    static void Open(string json) => Assets.Open(new([("offer.json", Encoding.UTF8.GetBytes(json))]));

    abstract class Market;

    sealed class Mood : CustomEnum<int>
    {
        public static readonly Mood Calm = new(0), Happy = new(2);
        Mood() { }
        Mood(int value) : base(value) { }
    }

    sealed class Offer : Asset
    {
        [Designer] public Expression price = new();
        [Designer] public Expression chance = new();
        [Designer] public ExpressionSavedArgs discount = new();
        [Designer] public TypeSerialized window = new();
        [Designer] public StringHashed state = new();
        [Designer] public Mood mood = Mood.Calm;
        [Designer] public IntPair range;
        [Designer] public CustomEnumDictionary<Mood, int, string> faces = [];
    }
}
