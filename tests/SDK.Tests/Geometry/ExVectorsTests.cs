/*
 * Checks vector helpers for snapping, rounding, moving along points and saving as JSON; they need
 * no scene, so there is no base class.
 */
namespace Tervik.SDK.Tests.Geometry;

public class ExVectorsTests
{
    [Fact]
    public void Odd_sizes_stand_on_the_middle_of_a_cell_and_even_ones_between_cells()
    {
        // Size 3 is odd and takes 1.2 to 1.5, size 2 is even and takes 2.5 to 2, and size 0 counts
        // as even. Below, 0.3 counts as odd, and y is kept because its flag is false.
        Assert.Equal(new(1.5f, 5, 2), new Vector3(1.2f, 4.6f, 2.5f).Snap(new(3, 0, 2), true, true, true));
        Assert.Equal(new(-0.5f, 4.6f, 2.5f), new Vector3(-0.2f, 4.6f, 2.5f).Snap(new(0.3f, 1, 1), true, false, true));
    }

    [Fact]
    public void Halves_round_to_the_even_number_and_no_sign_is_zero()
    {
        Assert.Equal(new(2, -2, 3), new Vector3(2.5f, -1.5f, 3.4999f).Round());
        Assert.Equal(new(1, -1, 1), new Vector3(0, -0.1f, 5).Sign());
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.75f, 15)]
    [InlineData(1, 20)]
    [InlineData(7, 20)]
    public void Every_stretch_of_a_way_takes_an_equal_share(float part, float x)
    {
        Vector3[] points = [Vector3.Zero, new(10, 0, 0), new(20, 0, 0)];
        // Three points make two stretches, so 0.75 is one and a half of them, which is 15. Parts
        // outside 0 to 1 end at the first or last point.
        Assert.Equal(x, points.Lerp(part).X);
        Assert.Equal(points[1], points[1..2].Lerp(part));
    }

    [Fact]
    public void A_place_survives_saving_and_one_on_the_ground_has_no_height()
    {
        var place = new Vector3(1.5f, 2.25f, -3.1f);
        Assert.Equal(place, ((JsonObject)JSONHelper.Parse(JSONHelper.ToText(place.Serialize()))!).DeserializeAsVector3());
        Assert.Equal("{\"x\":1.5,\"z\":-3.1}", JSONHelper.ToText(place.SerializeXZ()));
        // The height is left out of the text and read back as 0.
        Assert.Equal(place.SetY(0), place.SerializeXZ().DeserializeAsVector3());
        Assert.Equal(Vector3.Zero, ExVectors.DeserializeAsVector3(null));
    }
}
