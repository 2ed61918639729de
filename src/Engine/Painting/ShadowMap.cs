using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>A picture of how far the sunlight gets.</summary>
sealed class ShadowMap : IDisposable
{
    readonly uint frame;

    public ShadowMap(int resolution)
    {
        Resolution = resolution;
        frame = Rlgl.LoadFramebuffer();
        Depths = Rlgl.LoadTextureDepth(resolution, resolution, false);
        Rlgl.FramebufferAttach(frame, Depths, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public int Resolution { get; }
    public uint Depths { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Resolution, Resolution);
        Rlgl.ClearScreenBuffers();
    }

    public static void End() => Rlgl.DisableFramebuffer();

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(Depths);
    }
}
