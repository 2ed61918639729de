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

    /// <summary>So many pixels are made ready at a time: few enough to stay close to the processor.</summary>
    const int Portion = 1 << 16;

    readonly CardStore<Texture, Stored> stored;
    uint[] ready = new uint[Portion];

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
        // The smaller copies show the old pixels until they are made anew.
        if (texture.HasMipmaps)
            Raylib.SetTextureFilter(Describe(entry.Id, texture), TextureFilter.Bilinear);
    }

    void Write(uint id, Texture texture, (int First, int End) changed)
    {
        var height = Math.Max(1, Portion / texture.Width);
        for (var row = changed.First; row < changed.End; row += height)
            WriteRows(id, texture, row, Math.Min(height, changed.End - row));
    }

    void WriteRows(uint id, Texture texture, int first, int count)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(texture.Pixels).Slice(first * texture.Width, count * texture.Width);
        if (ready.Length < pixels.Length)
            ready = new uint[pixels.Length];
        for (var i = 0; i < pixels.Length; i++)
            // Most pixels are empty or opaque and stay as they are.
            ready[i] = pixels[i] is > 0 and < 0xFF000000 ? Times(pixels[i], pixels[i] >> 24) : pixels[i];
        fixed (uint* data = ready)
            Rlgl.UpdateTexture(id, 0, first, texture.Width, count, PixelFormat.UncompressedR8G8B8A8, data);

        static uint Times(uint color, uint alpha) => Share(color, alpha) | Share(color >> 8, alpha) << 8 | Share(color >> 16, alpha) << 16 | alpha << 24;
        static uint Share(uint part, uint alpha) => ((part & 255) * alpha + 127) / 255;
    }

    static void MakeMipmaps(uint id, Texture texture)
    {
        var levels = 1;
        Rlgl.GenTextureMipmaps(id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Raylib.SetTextureFilter(Describe(id, texture) with { Mipmaps = levels }, TextureFilter.Trilinear);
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
