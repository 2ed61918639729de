/*
 * Checks how a material is swapped for its counterpart in another sprite mode. xUnit builds the
 * class anew for each test, so the constructor loads the same three rows of looks first, and the
 * tests then query the static Materials. Glow and gray sit in two rows, so swaps that pass the
 * icon also depend on its earlier swaps.
 */
namespace Tervik.SDK.Tests.Looks;

public class MaterialsTests : FreshRun
{
    readonly object icon = new();

    public MaterialsTests()
    {
        TestContent.Open(
            ("materials", """
                [
                  { "type": "Material", "id": "plain" }, { "type": "Material", "id": "framed" },
                  { "type": "Material", "id": "glow", "tone": "lit" }, { "type": "Material", "id": "gray", "tone": "gray" },
                  { "type": "Material", "id": "ice" }, { "type": "Material", "id": "black-ice" }
                ]
                """),
            ("looks", """
                {
                  "type": "Template",
                  "components": [{
                    "type": "Materials", "list": [null, "gray"],
                    "swaps": [
                      { "materials": ["plain", "glow", "gray"] },
                      { "materials": ["framed", "glow", "gray"] },
                      { "materials": ["ice", null, "black-ice"] }
                    ]
                  }]
                }
                """));
        Assets.Get<Template>("looks").Copy();
    }

    static Material Of(string name) => Assets.Get<Material>(name);

    [Fact]
    public void A_picture_finds_back_to_its_own_look_though_others_glow_the_same()
    {
        Assert.Same(Of("glow"), Materials.Swap(icon, Of("framed"), SpriteMode.Additive));
        Assert.Same(Of("gray"), Materials.Swap(icon, Of("glow"), SpriteMode.Grayscale));
        // Gray ends both the plain and the framed row; framed comes back because this icon's first
        // swap started from framed.
        Assert.Same(Of("framed"), Materials.Swap(icon, Of("gray"), SpriteMode.Normal));
        Assert.Same(Of("glow"), Materials.Swap(icon, Of("plain"), SpriteMode.Additive));
    }

    [Fact]
    public void A_look_is_found_by_any_of_its_materials()
    {
        Assert.Same(Of("black-ice"), Materials.Swap(Of("ice"), SpriteMode.Grayscale));
        // Without a holder nothing tells the two rows with gray apart, and the first one, plain,
        // answers.
        Assert.Same(Of("plain"), Materials.Swap(Of("gray"), SpriteMode.Grayscale, SpriteMode.Normal));
        Assert.Same(Of("ice"), Materials.Swap(Of("ice"), SpriteMode.Grayscale, SpriteMode.Normal));
        // The ice row has null in its additive place, which yields the default material.
        Assert.Same(Material.Default, Materials.Swap(Of("ice"), SpriteMode.Additive));
        Assert.Same(Of("gray"), Materials.Get(MaterialType.Grayscale));
        Assert.Null(Materials.Get(MaterialType.UISilhuette));
    }

    [Fact]
    public void A_material_without_a_look_stays_and_costs_one_line_in_the_log()
    {
        Assert.Same(Of("gray"), Materials.Swap(icon, Of("gray"), SpriteMode.Additive));
        // No earlier swap is known for this icon, so gray is looked up as a Normal material, and
        // no row begins with it.
        Assert.Equal(["Unable to locate swap data for gray as mode Normal"], TakeErrors());
    }
}
