namespace Tervik.Engine.Drawing;

/// <summary>
/// A picture in memory, 4 bytes (red, green, blue, alpha) for each pixel, the lowest row first. The renderer copies it to the graphics card when it
/// first draws it and again what changed since; without a window it works all the same.
/// </summary>
public sealed class Texture(int width, int height) : Asset
{
    /// <summary>Begins the id of one that many pictures share. The name of its atlas is the last word but one between dashes.</summary>
    public const string AtlasMark = "sactx-";

    byte[]? pixels;
    (int First, int End) changed;

    /// <summary>One white pixel, for what has a colour and no picture.</summary>
    public static Texture White { get; } = Filled(255);

    public int Width => width;
    public int Height => height;
    public Vector2 Size => new(width, height);

    /// <summary>Blends neighbouring pixels when drawn larger or turned.</summary>
    public bool IsSmooth { get; init; } = true;

    /// <summary>Begins anew beyond its edges, for patterns.</summary>
    public bool Repeats { get; init; }

    /// <summary>Stays calm when drawn much smaller. For pictures that rarely change.</summary>
    public bool HasMipmaps { get; init; }

    /// <summary>Call <see cref="MarkChanged()"/> after writing.</summary>
    public byte[] Pixels => pixels ??= new byte[width * height * 4];

    /// <summary>Grows with every change of the pixels.</summary>
    public int Version { get; private set; }

    public void MarkChanged() => MarkChanged(0, height);

    public void MarkChanged(int firstRow, int rows)
    {
        var end = firstRow + rows;
        changed = changed.End == 0 ? (firstRow, end) : (Math.Min(changed.First, firstRow), Math.Max(changed.End, end));
        Version++;
    }

    static Texture Filled(byte value)
    {
        var texture = new Texture(1, 1);
        Array.Fill(texture.Pixels, value);
        return texture;
    }

    /// <summary>For the renderer: the rows written since it last asked.</summary>
    internal (int First, int End) TakeChangedRows()
    {
        var taken = changed;
        changed = default;
        return taken;
    }
}
