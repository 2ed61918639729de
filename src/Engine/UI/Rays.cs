/*
 * Draws a fan of triangles around the middle of the rectangle, whose vertex colours run from the
 * full colour at the centre to clear at the outer corners.
 */
namespace Tervik.Engine.UI;

/// <summary>Beams of light that spread from the middle and fade on their way.</summary>
public sealed class Rays : Graphic
{
    int count = 12;

    [Designer(Min = 1)] public int Count { get => count; set => Set(ref count, value); }

    protected internal override void Draw(UIMesh mesh)
    {
        var (middle, reach) = (Rect.Rect.Center, Rect.Rect.Size / 2);
        // Each beam fills half a step and leaves the other half open: 12 beams lie 30 degrees
        // apart and span 15 each.
        var step = MathF.Tau / count;
        for (var i = 0; i < count; i++)
        {
            var source = mesh.Add(new(middle, Color, GlyphAtlas.White));
            var left = mesh.Add(new(middle + reach * At(i * step - step / 4), Color with { A = 0 }, GlyphAtlas.White));
            var right = mesh.Add(new(middle + reach * At(i * step + step / 4), Color with { A = 0 }, GlyphAtlas.White));
            mesh.AddTriangle(source, left, right);
        }
    }

    static Vector2 At(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));
}
