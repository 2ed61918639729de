using Raylib_cs;

namespace Tervik.Engine.Window;

/// <summary>Saves what was drawn, pixel for pixel.</summary>
static unsafe class Screenshot
{
    public static void Save(string file)
    {
        var (width, height) = ((int)Screen.Size.X, (int)Screen.Size.Y);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        var image = new Image { Data = pixels, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        if (!Raylib.ExportImage(image, file))
            Log.Error($"The picture can't be saved to {file}.");
        Raylib.MemFree(pixels);
    }
}
