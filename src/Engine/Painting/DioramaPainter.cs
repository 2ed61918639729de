/*
 * Renders each active diorama that has a view into an offscreen frame, whose colour texture the
 * interface then shows. For each one the shared picture gathers the exhibits, the frame is fitted
 * to the rectangle, and the world is painted before the flats. Begin and End bracket the drawing,
 * since they switch the card's target and viewport.
 */
using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Draws what stands in the interface's dioramas, each into a texture of its own.</summary>
sealed class DioramaPainter(TextureStore textures, Lazy<WorldPainter> world, FlatPainter flats) : IDisposable
{
    /// <summary>Every pixel is the mean of a block of finer ones.</summary>
    const int Fineness = 2;
    const float MostPixels = 2048;

    readonly Picture picture = new();
    readonly CardStore<Diorama, Frame> frames = new(_ => new());

    public void Paint()
    {
        foreach (var diorama in Diorama.Active)
            if (diorama.View is { } view)
                Paint(diorama, view);
    }

    void Paint(Diorama diorama, in Matrix4x4 view)
    {
        picture.Gather(diorama.Exhibits, view, diorama.Projection);
        // Each side is capped by itself: 1200 by 400 units at one pixel per unit ask for 2400 by
        // 800 and get 2048 by 800.
        var size = Vector2.Min(diorama.Rect.Size * diorama.Canvas!.PixelsPerUnit * Fineness, new(MostPixels));
        var frame = frames[diorama];
        if (frame.Resize((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y)) is { } made)
            textures.Replace(diorama.Texture, made);
        frame.Begin();
        // Vectors are rows here, so the leftmost matrix applies first: view, projection, then the
        // card's own convention.
        var toCard = view * diorama.Projection * Painter.ToCard;
        world.Value.PaintAlone(picture, toCard, diorama.Sunlight);
        flats.PaintWorld(picture.Flats, toCard);
        Frame.End();
    }

    public void Dispose() => frames.Dispose();

    /// <summary>What the card draws into. The texture itself belongs to the store of textures.</summary>
    sealed class Frame : IDisposable
    {
        readonly uint id = Rlgl.LoadFramebuffer();
        uint depths;
        int width, height;

        /// <summary>The new texture, if the size is new.</summary>
        public unsafe uint? Resize(int newWidth, int newHeight)
        {
            if ((newWidth, newHeight) == (width, height))
                return null;
            (width, height) = (newWidth, newHeight);
            // Only the depths are freed here, because the old colour texture belongs to the store;
            // on the first call the id is 0, which the card ignores.
            Rlgl.UnloadTexture(depths);
            depths = Rlgl.LoadTextureDepth(width, height, false);
            var made = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Raylib.SetTextureFilter(new() { Id = made, Mipmaps = 1 }, TextureFilter.Bilinear);
            Raylib.SetTextureWrap(new() { Id = made, Mipmaps = 1 }, TextureWrap.Clamp);
            Rlgl.FramebufferAttach(id, depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
            Rlgl.FramebufferAttach(id, made, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            return made;
        }

        public void Begin()
        {
            Rlgl.EnableFramebuffer(id);
            Rlgl.Viewport(0, 0, width, height);
            // Zero alpha keeps pixels that nothing covers transparent.
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
        }

        public static void End()
        {
            Rlgl.DisableFramebuffer();
            // The viewport doesn't follow the framebuffer, so without this later drawing would
            // keep the diorama's size.
            Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
        }

        public void Dispose()
        {
            Rlgl.UnloadTexture(depths);
            Rlgl.UnloadFramebuffer(id);
        }
    }
}
