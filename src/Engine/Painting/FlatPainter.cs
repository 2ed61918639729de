using Raylib_cs;

namespace Tervik.Engine.Painting;

/// <summary>Draws what has a picture and no light: marks and sprites in the world, and the interface.</summary>
sealed unsafe class FlatPainter(TextureStore textures) : IDisposable
{
    readonly Shader shader = new("flat.vert", "flat.frag");
    readonly StreamBuffer<FlatVertex> world = new();
    readonly StreamBuffer<DrawVertex> screen = new();
    int screenVersion = -1;

    public void PaintWorld(Flats flats, Matrix4x4 view)
    {
        if (flats.Batches.Count == 0)
            return;
        world.Fill(flats.Vertices, flats.Indices);
        Begin();
        Rlgl.EnableDepthTest();
        Rlgl.DisableDepthMask();
        Draw(world, flats.Batches, view, 3);
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
    }

    public void PaintInterface()
    {
        if (DrawList.Batches.Count == 0)
            return;
        if (screenVersion != DrawList.Version)
            screen.Fill(DrawList.Vertices, DrawList.Indices);
        screenVersion = DrawList.Version;
        Begin();
        var toCard = Matrix4x4.CreateScale(2 / Screen.Size.X, 2 / Screen.Size.Y, 1) * Matrix4x4.CreateTranslation(-1, -1, 0);
        Draw(screen, DrawList.Batches, toCard, 2);
    }

    public void Dispose()
    {
        shader.Dispose();
        world.Dispose();
        screen.Dispose();
    }

    /// <summary>Before the buffers are made current, because a new blend mode lets go of them.</summary>
    static void Begin()
    {
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    void Draw<TVertex>(StreamBuffer<TVertex> buffer, IReadOnlyList<DrawBatch> batches, Matrix4x4 view, int dimensions) where TVertex : unmanaged
    {
        buffer.Use();
        shader.Use();
        shader.Set("view", view);
        for (var i = 0; i < batches.Count; i++)
        {
            var batch = batches[i];
            Clip(batch.Clip);
            Use(batch.Material);
            shader.Set("picture", 0, textures.Find(batch.Texture));
            StreamBuffer<TVertex>.BeginAt(batch.FirstVertex, dimensions);
            Rlgl.DrawVertexArrayElements(batch.FirstIndex, batch.IndexCount, null);
        }
        Rlgl.DisableScissorTest();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    void Use(Drawing.Material material)
    {
        shader.Set("tint", new Vector4(material.Tint.R, material.Tint.G, material.Tint.B, material.Tint.A));
        shader.Set("gray", material.Tone == Tone.Gray ? 1 : 0);
        shader.Set("silhouette", material.Tone == Tone.Silhouette ? 1 : 0);
        shader.Set("lit", material.Tone == Tone.Lit ? 1 : 0);
        shader.Set("cover", material.Blend == Blend.Additive ? 0 : 1);
    }

    static void Clip(Rect? clip)
    {
        if (clip is not { } rect)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        var (left, bottom) = ((int)MathF.Round(rect.X), (int)MathF.Round(rect.Y));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, Math.Max(0, (int)MathF.Round(rect.Max.X) - left), Math.Max(0, (int)MathF.Round(rect.Max.Y) - bottom));
    }
}
