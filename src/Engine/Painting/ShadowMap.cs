using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>The world as the sun sees it: how far the light gets, and the soft shapes of what keeps it from the ground.</summary>
sealed unsafe class ShadowMap : IDisposable
{
    /// <summary>How far the shapes are softened, as a part of the map.</summary>
    const float Softness = 1 / 1500f;

    readonly uint frame, softFrame, shapes, corners;
    readonly Shader soften = new("whole.vert", "soften.frag");

    public ShadowMap(int size)
    {
        Size = size;
        corners = Rlgl.LoadVertexArray();
        Depths = Rlgl.LoadTextureDepth(size, size, false);
        (frame, shapes) = Open(size);
        Rlgl.FramebufferAttach(frame, Depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        (softFrame, Shapes) = Open(size / 2);
    }

    public int Size { get; }
    public uint Depths { get; }

    /// <summary>Black on white.</summary>
    public uint Shapes { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearColor(255, 255, 255, 255);
        Rlgl.ClearScreenBuffers();
    }

    public void End()
    {
        Rlgl.EnableFramebuffer(softFrame);
        Rlgl.Viewport(0, 0, Size / 2, Size / 2);
        Rlgl.DisableDepthTest();
        soften.Use();
        soften.Set("shapes", 1, shapes);
        soften.Set("reach", Softness);
        Rlgl.EnableVertexArray(corners);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableDepthTest();
        Rlgl.DisableFramebuffer();
    }

    public void Dispose()
    {
        soften.Dispose();
        Rlgl.UnloadVertexArray(corners);
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadFramebuffer(softFrame);
        Rlgl.UnloadTexture(Depths);
        Rlgl.UnloadTexture(shapes);
        Rlgl.UnloadTexture(Shapes);
    }

    static (uint Frame, uint Texture) Open(int size)
    {
        var frame = Rlgl.LoadFramebuffer();
        var texture = Rlgl.LoadTexture(null, size, size, PixelFormat.UncompressedR8G8B8A8, 1);
        Raylib.SetTextureFilter(new() { Id = texture, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(new() { Id = texture, Mipmaps = 1 }, TextureWrap.Clamp);
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return (frame, texture);
    }
}
