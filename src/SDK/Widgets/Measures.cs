/*
 * Finds the smallest upright rectangle around a mesh's vertices, by position or by texture
 * coordinate.
 */
namespace Tervik.SDK.Widgets;

static class Measures
{
    /// <summary>Where a mesh lies.</summary>
    public static Rect Place(this UIMesh mesh) => Around(mesh, static vertex => new(vertex.Position.X, vertex.Position.Y));

    /// <summary>The part of the texture that it shows.</summary>
    public static Rect Picture(this UIMesh mesh) => Around(mesh, static vertex => vertex.UV);

    static Rect Around(UIMesh mesh, Func<UIVertex, Vector2> point)
    {
        // Starts from reversed extremes, so the first vertex replaces both; starting at zero would
        // wrongly draw the origin into the rectangle.
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < mesh.VertexCount; i++)
            (min, max) = (Vector2.Min(min, point(mesh[i])), Vector2.Max(max, point(mesh[i])));
        return Rect.FromMinMax(min, max);
    }
}
