/*
 * Checks where a ray enters a box and how colours are read from hex text, with plain values and no
 * running engine.
 */
namespace Tervik.Engine.Tests;

public class GeometryTests
{
    /// <summary>
    /// The box reaches from -1 to 1, so a ray from y = 5 downwards enters after 4. One that starts
    /// inside meets it at 0.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0, 0, -1, 0, 4f)]
    [InlineData(0, 0, 0, 0, 1, 0, 0f)]
    [InlineData(0, 5, 0, 0, 1, 0, null)]
    [InlineData(3, 5, 0, 0, -1, 0, null)]
    public void A_ray_meets_a_box_where_it_enters(float x, float y, float z, float dx, float dy, float dz, float? distance) =>
        Assert.Equal(distance, new Ray(new(x, y, z), new(dx, dy, dz)).Hit(new Bounds(Vector3.Zero, new(2))));

    [Theory]
    [InlineData("#FF0000", "#FF0000FF")]
    [InlineData("10203040", "#10203040")]
    [InlineData("#12", null)]
    [InlineData("#GG0000", null)]
    public void A_colour_reads_its_hex_text(string text, string? written) =>
        Assert.Equal(written, Color.TryParse(text, out var color) ? color.ToString() : null);
}
