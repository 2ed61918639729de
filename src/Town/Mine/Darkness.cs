namespace Tervik.Town.Mine;

/// <summary>
/// The soft pictures of what nobody has seen yet. Each covers a quarter of a cell; which one depends on the three neighbours at that corner.
/// </summary>
static class Darkness
{
    const int Corners = 4, Kinds = 5, Size = 32;

    /// <summary>How far light reaches into the dark, as a part of the picture, and how much the dark hides.</summary>
    const float Reach = 0.9f, Depth = 0.87f;

    static readonly Color black = Color.Parse("#1C1210");

    /// <summary>
    /// Which kind stands for the neighbours in sight: 1 for the one before the corner, 2 for the one beyond it, 4 for the one after it. With light
    /// only from beyond there is one kind, else four.
    /// </summary>
    static readonly int[] basePattern = [7, 4, 0, 4, 6, 5, 6, 5];

    static readonly Sprite[] pictures = Paint();

    /// <summary>The picture for a corner of a cell, clockwise from the upper left.</summary>
    public static Sprite Of(int shadowMask, int corner) => pictures[NumberOf(shadowMask, corner)];

    internal static int NumberOf(int shadowMask, int corner)
    {
        var kind = basePattern[Light(0) | Light(1) << 1 | Light(2) << 2];
        return kind == 0 ? corner : Corners * corner + kind;

        int Light(int step) => ~shadowMask >> (2 * corner + step) % 8 & 1;
    }

    static Sprite[] Paint()
    {
        var texture = new Texture(Size * Corners, Size * Kinds) { Id = "darkness" };
        var sprites = new Sprite[Corners * Kinds];
        for (var corner = 0; corner < Corners; corner++)
            foreach (var kind in basePattern.Distinct())
            {
                var number = kind == 0 ? corner : Corners * corner + kind;
                var (row, column) = Math.DivRem(number, Corners);
                sprites[number] = new() { Texture = texture, Region = new(column * Size + 0.5f, row * Size + 0.5f, Size - 1, Size - 1) };
                for (var i = 0; i < Size * Size; i++)
                {
                    var (y, x) = Math.DivRem(i, Size);
                    var color = black with { A = Depth * Ease.Smooth.At(DistanceToLight(kind, Inwards(corner, x, y)) / Reach) };
                    BitConverter.TryWriteBytes(texture.Pixels.AsSpan(((row * Size + y) * texture.Width + column * Size + x) * 4), color.ToBytes());
                }
            }
        texture.MarkChanged();
        return sprites;
    }

    /// <summary>How far a pixel lies from the edge towards the neighbour before the corner, and from that towards the one after it, 0 to 1.</summary>
    static Vector2 Inwards(int corner, int x, int y)
    {
        var (left, top) = (x / (Size - 1f), 1 - y / (Size - 1f));
        return corner switch
        {
            0 => new(left, top),
            1 => new(top, 1 - left),
            2 => new(1 - left, 1 - top),
            _ => new(1 - top, left),
        };
    }

    static float DistanceToLight(int kind, Vector2 place) => kind switch
    {
        0 => place.Length(),
        4 => place.X,
        5 => 1 - (Vector2.One - place).Length(),
        6 => place.Y,
        _ => 1,
    };
}
