using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>
/// The textures on the graphics card. Their colours are multiplied with their alpha on the way there, so that edges stay clean when pixels are blended.
/// </summary>
sealed unsafe class TextureStore : IDisposable
{
    /// <summary>Smaller copies are made when a texture hasn't changed for so many uses, not for each of a row of changes.</summary>
    const int Patience = 10;

    readonly CardStore<Texture, Stored> stored;
    byte[] rows = [];

    public TextureStore() => stored = new(Load);

    /// <summary>The number of a texture on the card, brought up to date.</summary>
    public uint Find(Texture texture)
    {
        var entry = stored[texture];
        if (entry.Version != texture.Version)
            Update(entry, texture);
        else if (texture.HasMipmaps && ++entry.Uses == Patience)
            MakeMipmaps(entry.Id, texture);
        return entry.Id;
    }

    /// <summary>Shows what the card itself has drawn wherever the game uses a texture.</summary>
    public void Replace(Texture texture, uint drawn)
    {
        var entry = stored[texture];
        entry.Dispose();
        entry.Id = drawn;
    }

    public void Dispose() => stored.Dispose();

    Stored Load(Texture texture)
    {
        var id = Rlgl.LoadTexture(null, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Raylib.SetTextureFilter(Describe(id, texture), texture.IsSmooth ? TextureFilter.Bilinear : TextureFilter.Point);
        Raylib.SetTextureWrap(Describe(id, texture), texture.Repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
        var rows = texture.TakeChangedRows();
        // What nobody has written yet isn't shown either, but smaller copies would mix it in.
        Write(id, texture, rows.End == 0 || texture.HasMipmaps ? (0, texture.Height) : rows);
        return new(id) { Version = texture.Version };
    }

    void Update(Stored entry, Texture texture)
    {
        (entry.Version, entry.Uses) = (texture.Version, 0);
        Write(entry.Id, texture, texture.TakeChangedRows());
    }

    void Write(uint id, Texture texture, (int First, int End) changed)
    {
        fixed (byte* data = Multiply(texture, changed.First, changed.End))
            Rlgl.UpdateTexture(id, 0, changed.First, texture.Width, changed.End - changed.First, PixelFormat.UncompressedR8G8B8A8, data);
    }

    static void MakeMipmaps(uint id, Texture texture)
    {
        var levels = 1;
        Rlgl.GenTextureMipmaps(id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Raylib.SetTextureFilter(Describe(id, texture) with { Mipmaps = levels }, TextureFilter.Trilinear);
    }

    byte[] Multiply(Texture texture, int firstRow, int endRow)
    {
        var pixels = texture.Pixels.AsSpan(firstRow * texture.Width * 4, (endRow - firstRow) * texture.Width * 4);
        if (rows.Length < pixels.Length)
            rows = GC.AllocateUninitializedArray<byte>(pixels.Length);
        pixels.CopyTo(rows);
        // Most pixels are empty or opaque and stay as they are.
        foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(rows.AsSpan(0, pixels.Length)))
            if (pixel is > 0 and < 0xFF000000)
                pixel = Times(pixel, pixel >> 24);
        return rows;

        static uint Times(uint color, uint alpha) => Share(color, alpha) | Share(color >> 8, alpha) << 8 | Share(color >> 16, alpha) << 16 | alpha << 24;
        static uint Share(uint part, uint alpha) => ((part & 255) * alpha + 127) / 255;
    }

    static Texture2D Describe(uint id, Texture texture) =>
        new() { Id = id, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };

    sealed class Stored(uint id) : IDisposable
    {
        public uint Id { get; set; } = id;
        public int Version { get; set; }

        /// <summary>Since the last change.</summary>
        public int Uses { get; set; }

        public void Dispose() => Rlgl.UnloadTexture(Id);
    }
}
