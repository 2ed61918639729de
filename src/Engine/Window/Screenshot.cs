/*
 * Writes the window's current picture to an image file. Save takes the size in pixels from Screen,
 * gets a block of native memory from Read, wraps it as an image without copying it, exports it and
 * frees it. It needs the window's open graphics context and has to run before the buffers are
 * swapped.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Image = Raylib_cs.Image;

namespace Tervik.Engine.Window;

/// <summary>Saves what was drawn, pixel for pixel.</summary>
static unsafe partial class Screenshot
{
    const uint ReadTarget = 0x8CA8, DrawTarget = 0x8CA9;
    const int Colors = 0x4000;

    public static void Save(string file)
    {
        var (width, height) = ((int)Screen.Size.X, (int)Screen.Size.Y);
        var pixels = Read(width, height);
        var image = new Image { Data = pixels, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        if (!Raylib.ExportImage(image, file))
            Log.Error($"The picture can't be saved to {file}.");
        // Reached after a failed export too, which is only logged.
        Raylib.MemFree(pixels);
    }

    /// <summary>The window holds several samples for each pixel. They are melted into one by the copy to a plain texture.</summary>
    static byte* Read(int width, int height)
    {
        var copy = Rlgl.LoadFramebuffer();
        var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.FramebufferAttach(copy, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.BindFramebuffer(ReadTarget, 0);
        Rlgl.BindFramebuffer(DrawTarget, copy);
        CopyPixels(0, 0, width, height, 0, 0, width, height, Colors);
        // Until here reading is still bound to the window, whose multisampled pixels can't be read
        // directly; this binds it to the copy.
        Rlgl.EnableFramebuffer(copy);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        Rlgl.DisableFramebuffer();
        Rlgl.UnloadFramebuffer(copy);
        Rlgl.UnloadTexture(texture);
        return pixels;
    }

    /// <summary>The binding's own version lacks the parameters.</summary>
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void CopyPixels(int left, int bottom, int right, int top, int toLeft, int toBottom, int toRight, int toTop, int buffers);
}
