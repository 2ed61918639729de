namespace Tervik.Engine.UI;

/// <summary>A disc in even parts, which take turns in their colours. The middle of the first is on top, the others follow clockwise.</summary>
public sealed class Pie : Graphic
{
    const int StepsPerPart = 8;

    [Designer(Min = 1)] public int Parts { get; set; } = 8;
    [Designer] public Color[] Colors { get; set; } = [Color.White];

    protected internal override void Draw(UIMesh mesh)
    {
        var (middle, reach) = (Rect.Rect.Center, Rect.Rect.Size / 2);
        var part = MathF.Tau / Parts;
        for (var i = 0; i < Parts; i++)
        {
            var color = Colors[i % Colors.Length] * Color;
            var first = mesh.Add(new(middle, color, GlyphAtlas.White));
            for (var step = 0; step <= StepsPerPart; step++)
            {
                var (sin, cos) = MathF.SinCos((i - 0.5f + (float)step / StepsPerPart) * part);
                var next = mesh.Add(new(middle + reach * new Vector2(sin, cos), color, GlyphAtlas.White));
                if (step > 0)
                    mesh.AddTriangle(first, next - 1, next);
            }
        }
    }
}
