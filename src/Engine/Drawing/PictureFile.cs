using Raylib_cs;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Tervik.Engine.Drawing;

/// <summary>Pictures as other programs keep them. It needs no window.</summary>
public static unsafe class PictureFile
{
    static PictureFile() => Raylib.SetTraceLogLevel(TraceLogLevel.None);

    static ReadOnlySpan<byte> PngMark => [0x89, (byte)'P', (byte)'N', (byte)'G'];

    /// <summary>Reads a PNG or JPEG picture; null when it is neither or damaged.</summary>
    /// <param name="largest">The most pixels on a side. A small file can hold a picture for which no memory would do.</param>
    public static Texture? Read(ReadOnlySpan<byte> file, int largest = 8192)
    {
        if (!HasSize(file, largest))
            return null;
        var image = Raylib.LoadImageFromMemory(file.StartsWith(PngMark) ? ".png" : ".jpg", file.ToArray());
        if (!Raylib.IsImageValid(image))
            return null;
        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageFlipVertical(ref image);
        var texture = new Texture(image.Width, image.Height);
        new ReadOnlySpan<byte>(image.Data, texture.Pixels.Length).CopyTo(texture.Pixels);
        texture.MarkChanged();
        Raylib.UnloadImage(image);
        return texture;
    }

    /// <summary>Looks for the size where the file tells it, before anything is unpacked.</summary>
    static bool HasSize(ReadOnlySpan<byte> file, int largest)
    {
        if (file.StartsWith(PngMark))
            return file.Length > 24 && ReadUInt32BigEndian(file[16..]) <= largest && ReadUInt32BigEndian(file[20..]) <= largest;
        // A JPEG is a row of parts, of which one begins with the size.
        for (var at = 2; at + 9 < file.Length && file[at] == 0xFF; at += 2 + ReadUInt16BigEndian(file[(at + 2)..]))
            if (file[at + 1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return ReadUInt16BigEndian(file[(at + 5)..]) <= largest && ReadUInt16BigEndian(file[(at + 7)..]) <= largest;
        return false;
    }

    public static byte[] WritePng(Texture texture)
    {
        fixed (byte* pixels = texture.Pixels)
        {
            var image = Raylib.ImageCopy(new() { Data = pixels, Width = texture.Width, Height = texture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
            Raylib.ImageFlipVertical(ref image);
            var size = 0;
            using var type = new Utf8Buffer(".png");
            var file = Raylib.ExportImageToMemory(image, type.AsPointer(), &size);
            byte[] bytes = [.. new ReadOnlySpan<byte>(file, size)];
            Raylib.MemFree(file);
            Raylib.UnloadImage(image);
            return bytes;
        }
    }
}
