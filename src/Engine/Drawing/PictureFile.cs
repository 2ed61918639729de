using Raylib_cs;

namespace Tervik.Engine.Drawing;

/// <summary>Pictures as other programs keep them. It needs no window.</summary>
public static unsafe class PictureFile
{
    static PictureFile() => Raylib.SetTraceLogLevel(TraceLogLevel.None);

    static ReadOnlySpan<byte> PngMark => [0x89, (byte)'P', (byte)'N', (byte)'G'];

    /// <summary>Reads a PNG or JPEG picture; null when it is neither or damaged.</summary>
    public static Texture? Read(ReadOnlySpan<byte> file)
    {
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
