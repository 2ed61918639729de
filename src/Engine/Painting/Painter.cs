using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Puts a whole frame on the screen: the world of every camera, and the interface over it.</summary>
sealed class Painter : IDisposable
{
    readonly Picture picture = new();
    readonly WorldPainter world = new();

    public void Paint()
    {
        Clear(Camera.Main?.Background ?? Geometry.Color.Black);
        foreach (var camera in Camera.Active)
        {
            picture.Gather(camera);
            world.Paint(picture, camera);
        }
    }

    static void Clear(Geometry.Color color)
    {
        var bytes = color.ToBytes();
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), 255);
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => world.Dispose();
}
