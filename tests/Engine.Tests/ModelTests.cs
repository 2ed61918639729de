/*
 * Checks how models are read from JSON: which mistakes are reported, and how parts, groups,
 * repeats, colours and sway become meshes. Most tests hand texts to one of the two Read helpers;
 * the one without an error list demands that there are no mistakes. The shipped models are loaded
 * once into static fields and then checked one by one for sound normals, facing and size.
 */
using System.Text;

namespace Tervik.Engine.Tests;

public class ModelTests
{
    /// <summary>
    /// Static initialisers run from top to bottom, and this one also fills shippedErrors. That
    /// field must have no initialiser of its own, which would run later and replace the list.
    /// </summary>
    static readonly ModelLibrary shipped = new(Shipped.Texts("models"), shippedErrors = []);
    static readonly List<ContentError> shippedErrors;

    public static TheoryData<string> ShippedNames => [.. shipped.Models.Select(model => model.Id)];

    [Fact]
    public void Every_mistake_is_reported_at_once_with_its_file_and_line()
    {
        var errors = new List<ContentError>();
        Read(errors,
            ("models/cart.json", """
                {
                  "parts": [
                    // A comment is no mistake.
                    { "box": [1, 2] },
                    { "ball": 0.5, "colour": "#FF0000" },
                    { "ball": 0.5, "color": "#FF00" },
                    { "at": [0, 1, 0] },
                    { "model": "wheel" },
                    { "ball": 0.5, "color": "mauve" },
                  ]
                }
                """),
            ("models/broken.json", "{\n  \"parts\": [\n    { \"ball\" 1 }\n  ]\n}"));

        Assert.Equal(
            [("broken", 3), ("cart", 4), ("cart", 5), ("cart", 6), ("cart", 7), ("cart", 8), ("cart", 9)],
            errors.Select(error => (Path.GetFileNameWithoutExtension(error.File), error.Line)).Order());
        Assert.Contains("models/cart.json(4): expected [width, height, depth]", errors.Select(error => error.ToString()));
    }

    /// <summary>
    /// Each part holds one mistake: a size of zero or below, a fraction of a copy, 200 × 200 × 200
    /// = 8,000,000 copies, too few sides, or a corner given twice in a row.
    /// </summary>
    [Theory]
    [InlineData("""{ "box": [1, 0, 1] }""")]
    [InlineData("""{ "ball": -1 }""")]
    [InlineData("""{ "ball": 1, "scale": [1, 0, 1] }""")]
    [InlineData("""{ "ball": 1, "repeat": [0.5, 4, 1] }""")]
    [InlineData("""{ "ball": 1, "repeat": [200, 200, 200] }""")]
    [InlineData("""{ "ball": 1, "around": 0 }""")]
    [InlineData("""{ "ball": 1, "sides": 2 }""")]
    [InlineData("""{ "prism": [[0, 0], [1, 0], [1, 0], [0, 1]] }""")]
    public void A_shape_that_cannot_be_built_is_a_mistake(string part)
    {
        var errors = new List<ContentError>();
        Read(errors, ("odd.json", $$"""{ "parts": [{{part}}] }"""));
        Assert.Single(errors);
    }

    [Fact]
    public void The_palette_names_no_colour_by_another()
    {
        var errors = new List<ContentError>();
        Read(errors, ("palette.json", """{ "colors": { "red": "#FF0000", "roof": "red" } }"""));
        // Only "roof" is wrong, since a palette entry must be a hex value and not another name.
        Assert.Single(errors);
    }

    [Fact]
    public void A_model_cannot_contain_itself()
    {
        var errors = new List<ContentError>();
        var library = Read(errors, ("hen.json", """{ "parts": [{ "model": "egg" }] }"""), ("egg.json", """{ "parts": [{ "model": "hen" }] }"""));
        // Both files of the circle are reported, once each, and both models stay in the library
        // with no triangles.
        Assert.Equal(["hen.json", "egg.json"], errors.Select(error => error.File));
        Assert.All(library.Models, model => Assert.Equal(0, model.TriangleCount));
    }

    [Fact]
    public void Copies_of_copies_do_not_fill_the_memory()
    {
        var errors = new List<ContentError>();
        var part = """{ "ball": 1 }""";
        // Five rounds wrap the ball in groups of 100 copies, 100^5 = 10,000,000,000 in all. The
        // nested repeats must be counted together and refused before anything is built.
        for (var depth = 0; depth < 5; depth++)
            part = $$"""{ "parts": [{{part}}], "repeat": 100 }""";
        Read(errors, ("odd.json", $$"""{ "parts": [{{part}}] }"""));
        Assert.Single(errors);
    }

    [Fact]
    public void A_group_turns_about_its_place_and_moves_with_the_group_around_it()
    {
        var dog = Read(("dog.json", """
            { "parts": [
              { "box": [1, 1, 1] },
              { "group": "head", "at": [0, 1, 2], "parts": [
                { "ball": 0.5, "at": [0, 0.5, 0] },
                { "group": "ear", "at": [1, 1, 0], "parts": [{ "ball": 0.1, "sides": 12 }] } ] } ] }
            """))["dog"];

        var (head, ear) = (dog.Part("head")!, dog.Part("ear")!);
        // The first part has an empty name and holds what belongs to no group.
        Assert.Equal(["", "head", "ear"], dog.Parts.Select(part => part.Name));
        Assert.Equal(new Vector3(0, 1, 2), head.Pivot);
        Assert.Equal(head, ear.Parent);
        Assert.Equal(new Vector3(1, 1, 0), ear.Pivot);
        // Pivot is relative to the parent and Origin to the model: (0, 1, 2) + (1, 1, 0) = (1, 2,
        // 2).
        Assert.Equal(new Vector3(1, 2, 2), ear.Origin);
        Near(new(0, 0.5f, 0), head.Mesh.Bounds.Center);
        // A box stands on its place, so its lowest y is 0, while a ball is centred on it: the ear
        // reaches to 1 + 0.1 in x.
        Near(new(-0.5f, 0, -0.5f), dog.Bounds.Min);
        Near(new(1.1f, 2.1f, 2.5f), dog.Bounds.Max);
    }

    [Fact]
    public void Copies_of_a_group_are_numbered()
    {
        var table = Read(("table.json", """{ "parts": [{ "box": [0.1, 1, 0.1], "group": "leg", "repeat": [2, 1, 2], "step": [2, 0, 1] }] }"""))["table"];
        Assert.Equal(["", "leg", "leg2", "leg3", "leg4"], table.Parts.Select(part => part.Name));
        // Copies are laid out around the middle: two with a step of 2 stand at -1 and 1, two with
        // a step of 1 at -0.5 and 0.5.
        Assert.Equal(new Vector3(-1, 0, -0.5f), table.Part("leg")!.Pivot);
        Assert.Equal(new Vector3(1, 0, 0.5f), table.Part("leg4")!.Pivot);
    }

    [Fact]
    public void The_wind_bends_a_swaying_model_the_more_the_higher_also_where_it_is_reused()
    {
        var garden = Read(
            ("reed.json", """{ "sway": 2, "parts": [{ "box": [1, 1, 1], "soft": 0 }] }"""),
            ("garden.json", """{ "parts": [{ "box": [1, 1, 1] }, { "model": "reed", "group": "reed", "at": [0, 0.5, 0] }] }"""))["garden"];

        Assert.Null(garden.Parts[0].Mesh.Sway);
        // Sway is 2 times the height in the garden, not in the reed: the box reaches from 0.5 to
        // 1.5, which gives 1 and 3.
        Assert.Equal([1, 3], garden.Part("reed")!.Mesh.Sway!.Distinct().Order());
    }

    [Fact]
    public void A_reused_model_is_placed_turned_scaled_and_repainted()
    {
        var farm = Read(
            ("barrel.json", """{ "colors": { "wood": "#804020" }, "parts": [{ "box": [1, 1, 3], "color": "wood", "soft": 0 }] }"""),
            ("cart.json", """{ "parts": [{ "model": "barrel" }] }"""),
            ("farm.json", """{ "parts": [{ "model": "cart", "at": [5, 0, 0], "turn": 90, "scale": 2, "colors": { "wood": "#0000FF" } }] }"""),
            ("palette.json", """{ "colors": { "wood": "#FF0000" } }"""))["farm"];

        // The turn lays the length of 3 along x, and the scale makes it 6, so it reaches from 5 -
        // 3 to 5 + 3. The width of 2 lies along z.
        Near(new(2, 0, -1), farm.Bounds.Min);
        Near(new(8, 2, 1), farm.Bounds.Max);
        // "wood" has three meanings here; the one given where the model is used wins over the
        // barrel's own and the palette's, even through the cart in between.
        Assert.All(farm.Parts[0].Mesh.Colors, color => Assert.Equal(new Color(0, 0, 1), color));
    }

    [Fact]
    public void The_shipped_models_have_no_mistakes() => Assert.Empty(shippedErrors);

    [Theory]
    [MemberData(nameof(ShippedNames))]
    public void A_shipped_model_is_sound_and_within_budget(string name)
    {
        var model = shipped[name];
        Assert.InRange(model.TriangleCount, 1, 5000);
        foreach (var mesh in model.Parts.Select(part => part.Mesh))
        {
            Assert.All(mesh.Normals, normal => Assert.Equal(1, normal.Length(), 0.001f));
            foreach (var corners in mesh.Triangles.Chunk(3))
            {
                var (a, b, c) = (mesh.Positions[corners[0]], mesh.Positions[corners[1]], mesh.Positions[corners[2]]);
                var normal = mesh.Normals[corners[0]] + mesh.Normals[corners[1]] + mesh.Normals[corners[2]];
                // The order of the corners must agree with their normals. Zero is allowed, so a
                // triangle without area passes.
                Assert.True(Vector3.Dot(Vector3.Cross(b - a, c - a), normal) >= 0, "A triangle shows its back.");
            }
        }
    }

    static ModelLibrary Read(params (string Path, string Json)[] texts)
    {
        var errors = new List<ContentError>();
        var library = Read(errors, texts);
        Assert.Empty(errors);
        return library;
    }

    static ModelLibrary Read(List<ContentError> errors, params (string Path, string Json)[] texts) =>
        new(texts.Select(text => (text.Path, Encoding.UTF8.GetBytes(text.Json))), errors);

    /// <summary>
    /// Compares by distance, because turning and scaling leave small rounding errors.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} is not {expected}");
}
