using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>The world as the sun sees it: how far the light gets, and the soft shadows that this leaves on the ground.</summary>
sealed unsafe class ShadowMap : IDisposable
{
    readonly uint depthFrame, groundFrame, corners;
    readonly Shader soften = new("whole.vert", "soften.frag");

    public ShadowMap(int size)
    {
        Size = size;
        corners = Rlgl.LoadVertexArray();
        depthFrame = Rlgl.LoadFramebuffer();
        Depths = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(depthFrame, Depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        groundFrame = Rlgl.LoadFramebuffer();
        Ground = Rlgl.LoadTexture(null, size / 2, size / 2, PixelFormat.UncompressedR8G8B8A8, 1);
        Raylib.SetTextureFilter(new() { Id = Ground, Mipmaps = 1 }, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(new() { Id = Ground, Mipmaps = 1 }, TextureWrap.Clamp);
        Rlgl.FramebufferAttach(groundFrame, Ground, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    public int Size { get; }
    public uint Depths { get; }

    /// <summary>In red the share of sunlight that reaches each place on the ground; then what is left there of red, green and blue.</summary>
    public uint Ground { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(depthFrame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Makes the shadows on the ground. What is drawn next is drawn over them.</summary>
    /// <param name="view">From the world to the map, with which it was drawn.</param>
    public void Soften(Matrix4x4 view)
    {
        Rlgl.EnableFramebuffer(groundFrame);
        Rlgl.Viewport(0, 0, Size / 2, Size / 2);
        Rlgl.DisableDepthTest();
        soften.Use();
        soften.Set("depths", 1, Depths);
        soften.Set("level", DepthOfGround(view));
        soften.Set("reach", 1f / Size);
        Rlgl.EnableVertexArray(corners);
        Rlgl.DrawVertexArray(0, 3);
    }

    public static void End()
    {
        Rlgl.EnableDepthTest();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Screen.Size.X, (int)Screen.Size.Y);
    }

    public void Dispose()
    {
        soften.Dispose();
        Rlgl.UnloadVertexArray(corners);
        Rlgl.UnloadFramebuffer(depthFrame);
        Rlgl.UnloadFramebuffer(groundFrame);
        Rlgl.UnloadTexture(Depths);
        Rlgl.UnloadTexture(Ground);
    }

    /// <summary>What to multiply x, y and 1 with for the depth at which the sunlight meets the height 0.</summary>
    static Vector3 DepthOfGround(Matrix4x4 view)
    {
        Matrix4x4.Invert(view, out var back);
        return new Vector3(back.M12, back.M22, back.M42) / -back.M32;
    }
}
