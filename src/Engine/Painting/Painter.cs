using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Puts a whole frame on the screen: the world of every camera, and the interface over it.</summary>
sealed class Painter : IDisposable
{
    /// <summary>The graphics card counts depth from -1, the camera from 0.</summary>
    public static readonly Matrix4x4 ToCard = Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);

    readonly Picture picture = new();
    readonly TextureStore textures = new();

    /// <summary>The loading screen does without it.</summary>
    readonly Lazy<WorldPainter> world;
    readonly FlatPainter flats;
    readonly DioramaPainter dioramas;

    public Painter()
    {
        flats = new(textures);
        world = new(() => new(textures));
        dioramas = new(textures, world, flats);
    }

    public void Paint()
    {
        Clear(Camera.Main?.Background ?? Geometry.Color.Black);
        if (!Curtain.IsClosed)
            PaintWorlds();
        DrawList.Refresh();
        dioramas.Paint();
        flats.PaintInterface();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    void PaintWorlds()
    {
        for (var i = 0; i < Camera.Active.Count; i++)
        {
            var camera = Camera.Active[i];
            if (!Picture.HasSubject(camera))
                continue;
            if (i > 0)
                ForgetDepth();
            picture.Gather(camera);
            var view = camera.View * camera.Projection * ToCard;
            world.Value.Paint(picture, camera, view);
            flats.PaintWorld(picture.Flats, view);
        }
    }

    /// <summary>What the next camera sees lies over everything so far.</summary>
    static void ForgetDepth()
    {
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    static void Clear(Geometry.Color color)
    {
        var bytes = color.ToBytes();
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), 255);
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose()
    {
        dioramas.Dispose();
        if (world.IsValueCreated)
            world.Value.Dispose();
        flats.Dispose();
        textures.Dispose();
    }
}
